#include "App/Client/Hero/FieldOfView.h"
#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Monsters/MonsterRules.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

using Engine::Entity;

// After an attack a monster rests. Death ends the rest, so a monster may strike as soon as it is back.
class S_AttackCooldown final : public Engine::System {
  void OnUpdate() override {
    const Engine::DateTime now = GetClock().UtcNow();
    for (auto [monster, cooldown] : GetWorld().Query<const C_AttackCooldown>()) {
      if (cooldown.TargetTime <= now || !GetWorld().IsEnabled<C_IsAlive>(monster))
        GetWorld().Enable<C_AttackCooldown>(monster, false);
    }
  }
};

// A blow lands in the update after the clip has called it.
class S_MonsterLive final : public Engine::System {
  void OnUpdate() override {
    for (auto [monster, type] :
         GetWorld().Query<const C_MonsterTypeConfig>().With<C_MonsterTag, C_HitTag, C_IsAlive>()) {
      const AttackConfig& attack = type.TypeConfig->AttackConfig;
      if (GetWorld().Has<C_Caster>(monster)) {
        Cast(monster, attack);
      } else {
        Strike(monster, attack);
      }
      GetWorld().Enable<C_HitTag>(monster, false);
    }
  }

  void Strike(Entity monster, const AttackConfig& attack) {
    Engine::World& world = GetWorld();
    const DiContext& services = ServicesOf(world);
    const Entity hero = world.SingleEntity<C_HeroTag>();
    const ColliderData body = world.At<CS_Collider>(hero).at(0).Collider;
    const glm::vec3& place = body.Transform.Position;
    if (!world.IsEnabled<C_IsAlive>(hero) ||
        !DoesCircleOverlapSector(place, body.WidthOrRadius, world.At<C_Transform>(monster), attack.HitAngle,
                                 attack.HitDistance))
      return;
    // With an evasion chance of 1 the hero never evades a blow, with 2 always.
    if (services.Need<Engine::Random>().Range(1.0f, 2.0f) <= world.At<C_EvasionChance>(hero).Value) {
      services.Need<WorldPopupsManager>().ShowWorldPopupWithCustomText(
          place + OverHisHead, services.Need<LocalizationManager>().GetUIText("miss"));
    } else {
      DamageHero(world, world.At<C_EntityId>(monster).EntityId, place, attack.Damage,
                 DamageSourceType::Monster);
    }
    services.Need<VibrationManager>().PlayVibration(VibrationPlacement::HitHero);
  }

  // Leaves an area around the caster that hurts whoever stands in it, until its time is over.
  void Cast(Entity caster, const AttackConfig& attack) {
    Engine::World& world = GetWorld();
    const C_Transform place = world.At<C_Transform>(caster);
    const Engine::DateTime now = GetClock().UtcNow();
    const MonsterType type = world.At<C_MonsterTypeConfig>(caster).TypeConfig->Type;
    const Entity area =
        world.Create(fmt::format("{}_{}", Engine::EnumName(type), Engine::EnumName(attack.CastedEffectType)));
    ServicesOf(world).Need<EntityRegistry>().RegisterOwnEntity(world, area);
    world.Add<C_CastedEffect>(area, {attack.CastedEffectType, attack.HitDistance});
    world.Add<C_Transform>(area, place);
    world.Add<CS_InteractableColliders>(area, {{{ColliderType::Circle, place, attack.HitDistance}}});
    world.Add<C_NonStaticInteractable>(area);
    world.Add<C_Cooldown>(area, {.StartTime = now, .DurationInSeconds = attack.AttackTime});
    world.Add<C_RemoveAfterCooldown>(area);
    world.Add<C_DamageDealer>(area);
    world.Add<C_DamageWithDelay>(
        area, {.NextDamageTime = now, .DelayInSeconds = attack.HitCooldown, .Damage = attack.Damage});
    AddOff<C_WaitViewTag, C_Interaction>(area);
    world.Enable<C_DamageWithDelay>(area, false);
  }

  template <class... T>
  void AddOff(Entity entity) {
    (GetWorld().Add<T>(entity), ...);
    (GetWorld().Enable<T>(entity, false), ...);
  }
};

}  // namespace

void AddMonsterHits(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_AttackCooldown, S_MonsterLive>(world);
}

}  // namespace Varnholt::Client
