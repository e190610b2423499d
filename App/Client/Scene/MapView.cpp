/*
 * Keeps the views of the map sorted below one parent for each kind, and dresses the background,
 * its shadow and the screen effect from the map's config.
 */
#include "App/Client/Scene/MapView.h"

#include "Configs/Maps/MapBackGroundConfig.h"
#include "Engine/Render/World/ScreenEffects.h"
#include "Engine/Render/World/Surroundings.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(MapView, _background, _backgroundShadow, _screenEffects);

Engine::SceneObject& MapView::ParentOf(MapViewKind kind) {
  // The enum value's name is also the object's name: Hexes looks for a child "Hexes" and adds it
  // if there is none. Renaming a value therefore misses an existing object.
  const std::string name = Engine::EnumName(kind);
  Engine::SceneObject* const parent = Object().FindByPath(name);
  return parent ? *parent : Object().AddChild(name);
}

void MapView::SetBackground(const Common::MapBackGroundConfig& config) {
  const auto dress = [](Engine::Model& model, const glm::vec3& position, const glm::vec3& scale,
                        const Engine::AssetRef<Engine::Material>& material) {
    model.Object().GetTransform().SetPosition(position);
    model.Object().GetTransform().SetLocalScale(scale);
    model.SetMaterials({material});
  };
  dress(*_background, config.BackgroundPosition, config.BackgroundScale, config.BackgroundMaterial);
  _backgroundShadow->Object().SetActive(config.BackgroundShadowEnabled);
  if (config.BackgroundShadowEnabled) {
    dress(*_backgroundShadow, config.BackgroundShadowPosition, config.BackgroundShadowScale,
          config.BackgroundShadowMaterial);
  }
  // Set for both outcomes, so a map without the effect also switches it off.
  _screenEffects->SetActive(0, config.SpecialProperties.NeedShowUnderwaterShader);
}

}  // namespace Varnholt::Client
