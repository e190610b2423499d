#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Engine/Motion/Tween.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/SceneObject.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Varnholt::Common {
struct HexViewConfig;
}

namespace Varnholt::Client {

// The ground of a hex. Each way to build one is a prefab.
class HexChildView : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

  void SetMaterial(const Engine::AssetRef<Engine::Material>& material);
  // All that is seen of the ground.
  Engine::SceneObject& ViewRoot() const { return *_viewRoot; }

  // For ground that has to be built before anybody can walk on it.
  virtual void TakeApart() {}
  virtual void MakeAvailable() {}
  virtual Engine::Tween PlayBridge(const Common::HexViewConfig& /*config*/) { return Engine::Sequence(); }

 private:
  Engine::Ref<Engine::SceneObject> _viewRoot;
  // Invisible ground has no model.
  Engine::Ref<Engine::Model> _model;
};

// A deck of blocks that come out of the water one after the other, each to where the prefab has it.
class BridgeHexChildView final : public HexChildView {
 public:
  static const Engine::Record& Description();

  void TakeApart() override;
  void MakeAvailable() override;
  Engine::Tween PlayBridge(const Common::HexViewConfig& config) override;

 private:
  void OnCreated() override;
  void Light(bool isOpen);

  std::vector<Engine::Ref<Engine::SceneObject>> _parts;
  std::vector<glm::vec3> _places;
  Engine::Ref<Engine::Model> _lightMesh;
  Engine::AssetRef<Engine::Material> _openMaterial;
  Engine::AssetRef<Engine::Material> _closedMaterial;
};

}  // namespace Varnholt::Client
