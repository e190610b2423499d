#include "App/Client/Monsters/CastedEffectView.h"

#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(CastedEffectView);

namespace {

// The effect works from the start, with or without its view.
class S_BuildCastedEffect final : public ViewBuilder {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    for (auto [effect, cast, place] :
         world.Query<const C_CastedEffect, const C_Transform>().None<C_CastedEffectView, C_InvalidViewTag>())
      Build(effect, cast, place.Position);
    for (auto [ended, holder] : world.Query<const C_CastedEffectView>().None<C_CastedEffect>()) {
      Resources().Despawn(holder.View);
      world.Remove<C_CastedEffectView>(ended);
    }
  }

  void Build(Engine::Entity effect, const C_CastedEffect& cast, const glm::vec3& place) {
    const std::string key(Engine::EnumName(cast.CastedEffectType));
    if (!HasAssets(effect, {key})) return;
    CastedEffectView* const view =
        Resources().Spawn<CastedEffectView>(key, Map().ParentOf(MapViewKind::Monsters));
    if (!view) return MarkInvalid(effect, key);
    view->Object().GetTransform().SetPosition(place);
    view->Object().GetTransform().SetLocalScale(cast.CastRadius);
    GetWorld().Add<C_CastedEffectView>(effect, {view});
  }

  void OnDestroy() override {
    for (auto [effect, holder] : GetWorld().Query<const C_CastedEffectView>())
      Resources().Despawn(holder.View);
  }
};

}  // namespace

void AddCastedEffectViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildCastedEffect>(world);
}

}  // namespace Varnholt::Client
