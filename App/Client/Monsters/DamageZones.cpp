#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Monsters/MonsterRules.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// Hurts the hero again and again while he stands in a zone: before a monster that attacks for a while, or
// where one has left something bad.
class S_DamageWithDelay final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Engine::DateTime now = GetClock().UtcNow();
    for (auto [zone] : world.Query<>().With<C_DamageDealer, C_Interaction>().Disabled<C_DamageWithDelay>()) {
      world.Enable<C_DamageWithDelay>(zone);
      world.At<C_DamageWithDelay>(zone).NextDamageTime = now;
    }
    for (auto [zone] : world.Query<>().With<C_DamageWithDelay>().None<C_Interaction>())
      world.Enable<C_DamageWithDelay>(zone, false);

    const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
    if (world.At<C_HealthPoints>(hero).HealthPoints <= 0) return;
    const glm::vec3 place = world.At<CS_Collider>(hero).at(0).Collider.Transform.Position;
    for (auto [zone, damage, id] : world.Query<C_DamageWithDelay, const C_EntityId>()) {
      if (damage.NextDamageTime > now) continue;
      // Damage that was missed in a long frame is not made up for.
      damage.NextDamageTime = now.AddSeconds(damage.DelayInSeconds);
      DamageHero(world, id.EntityId, place, damage.Damage,
                 world.Has<C_MonsterTag>(zone) ? DamageSourceType::Monster : DamageSourceType::Obstacle);
    }
  }
};

}  // namespace

void AddDamageZones(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_DamageWithDelay>(world);
}

}  // namespace Varnholt::Client
