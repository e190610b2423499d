#include "App/Client/InteractionAreas/InteractionAreaView.h"

#include <algorithm>

#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Scene/ComponentClass.h"
#include "KW/Pooling/PrefabPool.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(InteractionAreaView, _areaTransform);

void InteractionAreaView::SetData(const InteractionAreaConfig& config) {
  Object().GetTransform().SetLocalAngles({0, config.Angle, 0});
  _areaTransform->GetTransform().SetLocalPosition({0, 0, config.DistanceFromObjectCenter});
  // It may be a little wider than the area, but never narrower.
  if (const auto* const ring = _areaTransform->Find<Engine::GroundRing>())
    _areaTransform->GetTransform().SetLocalScale(std::max(1.0f, config.Radius / ring->Radius));
}

void InteractionAreaMark::Bind(Engine::World& world, Engine::Entity object, Engine::SceneObject& parent,
                               const InteractionAreaConfig& config) {
  Clear();
  const DiContext& services = ServicesOf(world);
  const auto& prefabs = services.Need<SettingsManager>().GetGameSettings().MapSettings.InteractionAreaPrefabs;
  const auto prefab = prefabs.find(config.AreaType);
  if (!config.Visibility || prefab == prefabs.end()) return;
  const auto showOrHide = [this, &world, object, &parent, &config, &prefab = *prefab->second] {
    if (!world.IsEnabled<CS_InteractableColliders>(object)) {
      KW::PrefabPool::InstanceGlobal().Despawn(std::exchange(_view, {}));
    } else if (!_view) {
      _view = KW::PrefabPool::InstanceGlobal().Spawn<InteractionAreaView>(prefab, &parent);
      _view->SetData(config);
    }
  };
  _areaChanged = services.Need<ChangesManager>().Subscribe<CS_InteractableColliders>(object, showOrHide);
}

void InteractionAreaMark::Clear() {
  _areaChanged = {};
  KW::PrefabPool::InstanceGlobal().Despawn(std::exchange(_view, {}));
}

}  // namespace Varnholt::Client
