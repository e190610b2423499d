/*
 * Starts or prolongs the hero's additional gather bonus when a monster dies; S_UnitHealth calls it
 * after the loot is given. It does nothing unless the hero's C_HeroKillMonsterBonusValue is
 * enabled. A bonus that already runs gets a later end, and otherwise a new one is made from the
 * hero's bonus value and the data of the gear bonus.
 */
#include "App/Server/Units/KillBonus.h"

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Server/Bonuses/BonusClocks.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

void RewardKillByGear(Engine::World& world) {
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  if (!world.IsEnabled<C_HeroKillMonsterBonusValue>(hero)) return;
  const DiContext& services = ServicesOf(world);
  const std::vector<BonusConfig> configs =
      services.Need<ConfigManager>().GetGameConfig().BonusesConfig.GetBonusConfigsByType(
          BonusType::MonsterKillGatherAdditional);
  if (configs.empty()) {
    return EngineLoggerUtils::Error("S_UnitHealth",
                                    "BonusesConfig do not contain configs for MonsterKillGatherAdditional");
  }
  // Only the first config of this type counts, and here its BonusTime is read as seconds.
  const float seconds = configs.front().BonusTime;
  auto& bonuses = services.Need<BonusManager>();
  const auto find = [&](BonusType type) {
    return bonuses.TryGetFeaturedBonusActivated(BonusFeatureType::Equipment, type, hero);
  };
  // The time is added to the old end and not to the present moment, so quick kills add up. With 5
  // seconds per kill and 3 seconds left, the next kill leaves 8.
  if (const Engine::Entity running = find(BonusType::MonsterKillGatherAdditional)) {
    return MoveBonusEnd(world, running, world.At<C_TargetTime>(running).TargetTime.AddSeconds(seconds));
  }
  const auto* const gear = world.Get<C_BonusAdditionalData>(find(BonusType::MonsterKillGather));
  // The new bonus takes over the data of the MonsterKillGather bonus, so that one must be active
  // and its data must be of the gear kind.
  if (!gear || !dynamic_cast<const GearBonusAdditionalData*>(gear->AdditionalData.get())) {
    return EngineLoggerUtils::Error("S_UnitHealth",
                                    "e_monsterKillGatherBonus have incorrect additional data");
  }
  bonuses.AddBonusToEntity(hero, {.BonusType = BonusType::MonsterKillGatherAdditional,
                                  .BonusFeatureType = BonusFeatureType::Equipment,
                                  .BonusValue = world.At<C_HeroKillMonsterBonusValue>(hero).BonusValue,
                                  .BonusTargetTime = world.GetClock().UtcNow().AddSeconds(seconds),
                                  .BonusAdditionalData = gear->AdditionalData});
}

}  // namespace Varnholt::Server
