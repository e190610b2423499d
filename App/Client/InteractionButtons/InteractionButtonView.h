#pragma once

#include "App/Client/MapObjects/MapObjectView.h"
#include "Engine/Assets/AssetRef.h"

namespace Engine {
class Material;
class Model;
}  // namespace Engine
namespace Varnholt::Common {
struct InteractionButtonTypeConfig;
}

namespace Varnholt::Client {

class InteractionButtonUIController;

// A switch that the hero uses once, which begins a scene.
class InteractionButtonView final : public MapObjectView {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity button, const Common::InteractionButtonTypeConfig& type);

 private:
  void OnHeroCame() override;
  void OnHeroLeft() override;
  void Use();
  void ShowPlate(bool isUsed);

  Engine::Ref<InteractionButtonUIController> _uiController;
  Engine::Ref<Engine::Model> _plate;
  Engine::AssetRef<Engine::Material> _unusedMaterial, _usedMaterial;
};

struct C_InteractionButtonView {
  Engine::Ref<InteractionButtonView> View;
};

}  // namespace Varnholt::Client
