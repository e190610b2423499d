#pragma once

#include <memory>
#include <string>

#include "Engine/Scene/Component.h"

namespace Engine {
class Camera;
class Record;
class World;
struct RenderTexture;
}  // namespace Engine
namespace Varnholt::Common {
struct SkinConfig;
}

namespace Varnholt::Client {

class HeroSkinView;
class ToolView;

// A stage beyond the map on which the hero tries on a skin, for windows that show him:
//
//   _hero->SetTexture(SkinStage().Show(*GetWorld(), skin));
class SkinRenderView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Shows the hero with the tool that he holds. He comes into the picture once his skin is loaded.
  const std::shared_ptr<Engine::RenderTexture>& Show(Engine::World& world, const Common::SkinConfig& skin);
  void Hide();
  // Celebrates a new skin.
  void ShowVFX();

 private:
  void OnCreated() override;
  void Spawn(const std::string& skinKey, const std::string& toolKey);

  Engine::Ref<Engine::Camera> _selfCamera;
  Engine::Ref<Engine::SceneObject> _vfxParticles;

  std::shared_ptr<Engine::RenderTexture> _renderTexture;
  // The skin that was asked for last. Loading it takes a while.
  std::string _key;
  Engine::Ref<HeroSkinView> _skin;
  Engine::Ref<ToolView> _tool;
};

// The stage in the game's scene.
SkinRenderView& SkinStage();

}  // namespace Varnholt::Client
