#include "App/Client/Monsters/BuildMonsters.h"

#include "App/Client/Monsters/MonsterViewController.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Configs/Monsters/MonsterType.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// A view is made for living monsters only. A dead one keeps its view for the next life.
class S_BuildMonsters final : public ViewBuilder {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    for (auto [monster] : world.Query<>()
                              .With<C_MonsterTag, C_IsAlive>()
                              .Any<C_LockableShowState_Shown, C_LockableShowState_Appearing>()
                              .None<C_MonsterViewController, C_InvalidViewTag>())
      Attempt(monster, [this, monster = monster] { Build(monster); });
    for (auto [destroyed] : world.Query<>().With<C_MonsterViewController>().None<C_MonsterTag>())
      world.Remove<C_MonsterViewController>(destroyed);
  }

  void Build(Engine::Entity monster) {
    Engine::World& world = GetWorld();
    const MonsterType type = world.At<C_MonsterConfig>(monster).Config->Type;
    const std::string key = "Monster_" + std::string(Engine::EnumName(type));
    if (!HasAssets(monster, {key}) || !IsTurnOf(monster)) return;
    MonsterView* const view = Resources().Spawn<MonsterView>(key, Map().ParentOf(MapViewKind::Monsters));
    if (!view) return MarkInvalid(monster, key);
    world.Add<C_MonsterViewController>(monster, {MonsterViewController::CreateFor(world, monster, *view)});
    view->Materialize();
  }

  void OnDestroy() override {
    for (auto [monster, holder] : GetWorld().Query<C_MonsterViewController>()) holder.ViewController.reset();
  }
};

class S_MonsterView final : public Engine::System {
  void OnUpdate() override {
    for (auto [monster, holder] : GetWorld().Query<C_MonsterViewController>().With<C_MonsterTag>())
      holder.ViewController->OnUpdate();
  }
};

}  // namespace

void AddMonsterViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildMonsters>(world);
}
void AddMonsterViewSystems(Engine::World& world) {
  AddSystems<ViewGroup, S_MonsterView>(world);
}

}  // namespace Varnholt::Client
