#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "App/Common/Saves/FeatureSaves.h"
#include "App/Common/Saves/MapObjectSaves.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Common/Saves/QuestSaves.h"
#include "App/Common/Saves/ShopSaves.h"
#include "Configs/Items/FullIdTag.h"

namespace Varnholt::Common {

// The part of a save that belongs to one map.
struct WorldSerializable {
  static const Engine::Record& Description();

  MapSerializable Map;
  HeroSerializable Hero;
  std::map<int, HexSerializable> HexesByHexId;
  // Unlockers by the number of the entity that they open.
  std::map<int, UnlockerSerializable> UnlockersByEntityId;
  std::map<int, ConverterSerializable> ConvertersById;
  std::map<int, ContractProviderSerializable> ContractProvidersById;
  std::map<std::string, ChestSerializable> ChestsById;
  std::map<std::string, WorkbenchSerializable> WorkbenchesById;
  std::map<std::string, ObstacleSerializable> ObstaclesById;
  std::map<std::string, StateableObstacleSerializable> StateableObstaclesById;
  std::map<std::string, LockableObjectSerializable> LockableObjectsById;
  std::map<int, DepositSerializable> DepositsById;
  std::map<int, NonRecoverableDepositSerializable> NonRecoverableDepositsById;
  std::map<std::string, TeleportSerializable> TeleportById;
  std::map<int, MonsterSerializable> MonsterById;
  std::map<std::string, InteractionButtonSerializable> InteractionButtonById;
  // Where the hero begins this time.
  FullIdTag HeroSpawnPointOnStart;

  // Finds deposits that grow back as well as those that do not. Null when there is none.
  const DepositSerializable* GetDepositsById(int id) const;
};

// All that the worlds of one map are built from. Both are built from the same object.
struct GameSerializable {
  static const Engine::Record& Description();

  WorldSerializable GameWorld;
  PlayerSerializable Player;
  AdsSerializable Ads;
  std::vector<BonusSerializable> Bonuses;
  DoubleGatherSerializable DoubleGather;
  std::optional<QuestSerializable> ActiveQuest;
  std::vector<QuestSerializable> AllQuests;
  TimerRewardSerializable TimerReward;
  StatisticSerializable Statistics;
  Common::DailyRewardSerializable DailyRewardSerializable;
  std::vector<DayRewardSerializable> DayRewardsSerializable;
  std::vector<OfferSerializable> OffersSerializable;
  Common::HardCurrencyShopSerializable HardCurrencyShopSerializable;
  std::vector<GearChestShopSerializable> GearChestsSerializable;
  Common::StyleTokensShopSerializable StyleTokensShopSerializable;
  Common::ShopDailyDealsSerializable ShopDailyDealsSerializable;
  Common::SkinsSerializable SkinsSerializable;
  Common::PurchasesSerializable PurchasesSerializable;
  Common::StartedScenariosSerializable StartedScenariosSerializable;
  Common::RaidsSerializable RaidsSerializable;
  Common::TimeRiftSerializable TimeRiftSerializable;
  Common::InterstitialSerializable InterstitialSerializable;
  std::vector<TutorialSerializable> TutorialSerializables;
  Common::GearGeneralSerializable GearGeneralSerializable;
  Common::SubscriptionSerializable SubscriptionSerializable;
};

}  // namespace Varnholt::Common
