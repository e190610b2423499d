#include "App/Server/Saves/SaveCollections.h"

#include <fmt/core.h>

#include "App/Common/Saves/GameSerializable.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

// The names must stay as they are, because existing saves hold them.
const std::vector<std::pair<const Engine::Record*, std::string>>& Collections() {
  static const std::vector<std::pair<const Engine::Record*, std::string>> collections{
      {&PlayerSerializable::Description(), "Players"},
      {&HeroSerializable::Description(), "Hero"},
      {&MapSerializable::Description(), "Maps"},
      {&HexSerializable::Description(), "Hexes"},
      {&UnlockerSerializable::Description(), "Unlockers"},
      {&AdsSerializable::Description(), "Ads"},
      {&BonusSerializable::Description(), "Bonuses"},
      {&DoubleGatherSerializable::Description(), "DoubleGather"},
      {&TimerRewardSerializable::Description(), "TimerReward"},
      {&ConverterSerializable::Description(), "Converters"},
      {&WorkbenchSerializable::Description(), "Workbenches"},
      {&ObstacleSerializable::Description(), "Obstacles"},
      {&DepositSerializable::Description(), "Deposits"},
      {&NonRecoverableDepositSerializable::Description(), "NonRecoverableDeposits"},
      {&LockableObjectSerializable::Description(), "LockableObjects"},
      {&TeleportSerializable::Description(), "Teleports"},
      {&QuestSerializable::Description(), "Quests"},
      {&MonsterSerializable::Description(), "Monsters"},
      {&DailyRewardSerializable::Description(), "DailyReward"},
      {&DayRewardSerializable::Description(), "DayRewards"},
      {&HardCurrencyShopSerializable::Description(), "HardCurrencyShop"},
      {&StyleTokensShopSerializable::Description(), "StyleTokensShop"},
      {&ShopDailyDealsSerializable::Description(), "ShopDailyDeals"},
      {&GearChestShopSerializable::Description(), "GearChestShop"},
      {&TutorialSerializable::Description(), "TutorialSerializables"},
      {&SubscriptionSerializable::Description(), "SubscriptionSerializable"},
      {&SkinsSerializable::Description(), "Skins"},
      {&ChestSerializable::Description(), "Chests"},
      {&StatisticSerializable::Description(), "Statistics"},
      {&OfferSerializable::Description(), "Offers"},
      {&PurchasesSerializable::Description(), "Purchases"},
      {&InteractionButtonSerializable::Description(), "InteractionButtons"},
      {&StartedScenariosSerializable::Description(), "StartedScenarios"},
      {&RaidsSerializable::Description(), "Raids"},
      {&TimeRiftSerializable::Description(), "TimeRift"},
      {&StateableObstacleSerializable::Description(), "StateableObstacles"},
      {&InterstitialSerializable::Description(), "InterstitialSaveKey"},
      {&ContractProviderSerializable::Description(), "ContractProviderss"},
      {&GearGeneralSerializable::Description(), "GearGeneralSaveKey"},
      {&GameTimeSerializable::Description(), "GameTimes"},
  };
  return collections;
}

}  // namespace

const std::string& CollectionOf(const Engine::Record& kind) {
  for (const auto& [description, name] : Collections()) {
    if (description == &kind) return name;
  }
  throw std::logic_error(fmt::format("CollectionNames do not contains key for type {}", kind.Name()));
}

std::vector<std::string> AllCollections() {
  std::vector<std::string> names;
  for (const auto& [description, name] : Collections()) names.push_back(name);
  return names;
}

bool TellsOfPlay(const std::string& collection) {
  return collection == CollectionOf(PlayerSerializable::Description()) ||
         collection == CollectionOf(GameTimeSerializable::Description());
}

}  // namespace Varnholt::Server
