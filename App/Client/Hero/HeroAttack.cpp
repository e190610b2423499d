#include "App/Client/Hero/HeroAttack.h"

#include <cmath>

#include "App/Adapter/IClientAdapter.h"
#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Hero/IHeroInteractionEffects.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

struct Attack {
  Engine::World& World;
  IClientAdapter& Adapter;
  IHeroInteractionEffects& Effects;
  Engine::Random& Chance;
  const C_HeroInteractionHandlersContainer& Rules;
  int ToolDamage;
  std::vector<Engine::Entity> Struck;

  void Strike(Engine::Entity monster, float damage) {
    Struck.push_back(monster);
    Adapter.ClientSendMessage(UnitDamageNetworkMessage{World.At<C_EntityId>(monster).EntityId,
                                                       EntityRegistry::HeroEntityId, damage});
    float& health = World.At<C_HealthPoints>(monster).HealthPoints;
    health = std::max(health - damage, 0.0f);
  }
};

bool HitShield(Attack& attack, Engine::Entity monster) {
  if (!attack.World.IsEnabled<C_Shield>(monster)) return false;
  attack.Effects.ShowShielded(monster);
  return true;
}

bool KillByGear(Attack& attack, Engine::Entity monster) {
  const InteractionChance& chance = attack.Rules.DeathBonus;
  if (!attack.Chance.Percent(chance.Percent)) return false;
  attack.Strike(monster, attack.World.At<C_HealthPoints>(monster).HealthPoints);
  attack.Effects.ShowKilledByGear(monster, chance.GearType);
  return true;
}

bool DealDamage(Attack& attack, Engine::Entity monster) {
  int damage = attack.ToolDamage;
  for (const HeroAttackPreProcessorType type : attack.Rules.HeroAttackPreProcessorTypesList) {
    switch (type) {
      case HeroAttackPreProcessorType::DoubleDamage:
        if (attack.Chance.Percent(attack.Rules.DoubleDamage.Percent)) damage *= 2;
        break;
    }
  }
  attack.Strike(monster, static_cast<float>(damage));
  attack.Effects.ShowDamage(monster, damage);
  return true;
}

// Applies one attack rule. Returns whether it has dealt with the monster.
bool Handle(HeroAttackHandlerType type, Attack& attack, Engine::Entity monster) {
  switch (type) {
    case HeroAttackHandlerType::FullShield: return HitShield(attack, monster);
    case HeroAttackHandlerType::DeathBonus: return KillByGear(attack, monster);
    case HeroAttackHandlerType::Default: return DealDamage(attack, monster);
  }
  return false;
}

}  // namespace

bool IsFightPaused(Engine::World& world) {
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  if (!world.IsEnabled<C_IsBusy>(hero)) return false;
  const bool isRevived = ServicesOf(world).Need<BonusManager>().IsFeaturedBonusActivated(
      BonusFeatureType::Respawn, BonusType::BusyTime, hero);
  return !isRevived || world.At<C_IsBusy>(hero).Reasons > 1;
}

void AttackMonsters(Engine::World& world, Engine::Entity tool, const std::vector<Engine::Entity>& monsters) {
  const DiContext& services = ServicesOf(world);
  Attack attack{world,
                services.Need<IClientAdapter>(),
                services.Need<IHeroInteractionEffects>(),
                services.Need<Engine::Random>(),
                world.Single<C_HeroInteractionHandlersContainer>(),
                world.At<C_ToolDamage>(tool).Value,
                {}};
  for (const Engine::Entity monster : monsters) {
    for (const HeroAttackHandlerType type : attack.Rules.PrioritizedListOfHeroAttackTypes.SortedTypes()) {
      if (Handle(type, attack, monster)) break;
    }
  }
  attack.Effects.PlayImpacts(SoundType::AttackWithAttackTool, attack.Struck);
}

void DamageHero(Engine::World& world, int damagerId, const glm::vec3& position, float damage,
                DamageSourceType source) {
  if (IsFightPaused(world)) return;
  const DiContext& services = ServicesOf(world);
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  world.At<C_LastTakenDamage>(hero).Time = world.GetClock().UtcNow();
  world.At<C_HealthPoints>(hero).HealthPoints -= damage;
  world.At<C_LastDamageSourceType>(hero).LastDamageSourceType = source;
  SendToOtherSide(world, UnitDamageNetworkMessage{EntityRegistry::HeroEntityId, damagerId, damage});
  services.Need<IHeroInteractionEffects>().ShowHeroDamage(position, static_cast<int>(std::ceil(damage)));
  ChangesManager& changes = services.Need<ChangesManager>();
  changes.AppendChanges<C_LastTakenDamage>(hero);
  changes.AppendChanges<C_HealthPoints>(hero);
}

}  // namespace Varnholt::Client
