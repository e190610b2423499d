#include "App/Client/Scene/MapView.h"

#include "Engine/Render/World/Surroundings.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(MapView, _background);

Engine::SceneObject& MapView::ParentOf(MapViewKind kind) {
  const std::string name = Engine::EnumName(kind);
  Engine::SceneObject* const parent = Object().FindByPath(name);
  return parent ? *parent : Object().AddChild(name);
}

}  // namespace Varnholt::Client
