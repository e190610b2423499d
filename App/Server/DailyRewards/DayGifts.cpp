#include "App/Server/DailyRewards/DayGifts.h"

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Server/Bonuses/BonusClocks.h"
#include "App/Server/Skins/ServerSkins.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

void Give(Engine::World& world, const ItemAmount& item) {
  ServicesOf(world).Need<ServerTransactionManager>().ApplyTransactionImmediate(Transaction::Gain(item));
}

void GiveSkin(Engine::World& world, int id) {
  const SkinConfig* const skin = world.Single<C_SkinsConfig>().Config->GetSkinConfig(id);
  if (!skin) return EngineLoggerUtils::Error("Server skin purchase", "Cannot find skin config for {}", id);
  if (!IsSkinOwned(world, id)) GrantSkin(world, *skin);
}

void GiveDoubleGathering(Engine::World& world) {
  const DoubleGatherFeatureConfig& config =
      ServicesOf(world).Need<ConfigManager>().GetGameConfig().FeaturesConfig.DoubleGatherFeatureConfig;
  const int producer = world.At<C_EntityId>(world.SingleEntity<C_DoubleGatherFeature>()).EntityId;
  const Engine::DateTime now = world.GetClock().UtcNow();
  const BonusCreationData bonus = config.GenerateBonusData(producer, now);
  auto& bonuses = ServicesOf(world).Need<BonusManager>();
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  const Engine::Entity running =
      bonuses.TryGetFeaturedBonusActivated(bonus.BonusFeatureType, bonus.BonusType, hero);
  if (!running) {
    bonuses.AddBonusToEntity(hero, bonus);
  } else if (const Engine::DateTime end = world.At<C_TargetTime>(running).TargetTime; end.IsSet()) {
    MoveBonusEnd(world, running, end + (bonus.BonusTargetTime - now));
  }
}

// Double gathering is the only feature that gives a bonus.
void GiveFeature(Engine::World& world, int token) {
  const std::string& doubleGather = ServicesOf(world)
                                        .Need<ConfigManager>()
                                        .GetGameConfig()
                                        .FeaturesConfig.DoubleGatherFeatureConfig.EnableToken;
  if (!GetHeroInventory(world).HasDataItem(ItemType::Token, token)) Give(world, {ItemType::Token, token});
  if (token == TokenRegistry::GetIntToken(doubleGather)) GiveDoubleGathering(world);
}

}  // namespace

void GiveDayGift(Engine::World& world, const ItemAmount& promised) {
  const ItemAmount gift = ExchangeOwnedSkin(world, promised);
  if (gift.ItemType == ItemType::Skin) return GiveSkin(world, gift.Amount);
  if (gift.ItemType == ItemType::BonusFeature) return GiveFeature(world, gift.Amount);
  if (StaticCaches::IsItem(StaticCaches::ChestKeysItems, gift.ItemType)) {
    ServicesOf(world).Need<AnalyticsController>().SendEvent(
        GearKeyClaimedParamContainer{.KeySource = "daily_reward", .KeyType = gift.ItemType});
  }
  Give(world, gift);
}

}  // namespace Varnholt::Server
