#include "App/Client/Camera/CameraSystems.h"
#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_BuildHero final : public ViewBuilder {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
    if (!HasAssets(hero, {"HeroView"})) return;
    HeroView* const view =
        Resources().Spawn<HeroView>("HeroView", Map().ParentOf(MapViewKind::Hero), &Services());
    SwitchOn(false);
    if (!view) return MarkInvalid(hero, "HeroView");
    world.Add<C_HeroView>(hero, {view});
    world.Add<C_PlayerMoveInput>(hero);
    world.Add<C_IsMovingTag>(hero);
    world.Enable<C_IsMovingTag>(hero, false);
    // Until the player first moves, the camera rests on the hero himself.
    world.Add<C_CameraTarget>(hero);
    world.Add<C_CameraStaticTarget>(hero);
    UpdateHeroColliders(world, hero);
    view->SetData(world, hero);
  }
  void OnDestroy() override {
    for (auto [hero, holder] : GetWorld().Query<C_HeroView>()) Resources().Despawn(holder.View);
  }
};

class S_HeroView final : public Engine::System {
  void OnUpdate() override {
    for (auto [hero, holder] : GetWorld().Query<C_HeroView>()) holder.View->OnUpdate();
  }
};

}  // namespace

void AddHeroViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildHero>(world);
}
void AddHeroViewSystems(Engine::World& world) {
  AddSystems<ViewGroup, S_HeroView>(world);
}

}  // namespace Varnholt::Client
