#pragma once

#include <functional>

#include "Engine/Motion/Tween.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Scene/SceneObject.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct StandardAnimationTypesConfig;
}

namespace Varnholt::Client {

class StandardAnimationManager;

// How a label moves: it pops up and stays a while, drifts off to the side, rises, or floats straight up.
enum class WorldPopupAnimationType { Prompt, Damage, GatherResource, Gear };

// A short label that floats over the map and always faces the camera.
class WorldPopupView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

  // Without an icon only the text is seen.
  void SetData(const Engine::AssetRef<Engine::Sprite>& icon, const std::string& text,
               const Engine::Color& color);
  // The gear that helped. Only some labels have room for its picture.
  void SetGear(const Engine::AssetRef<Engine::Sprite>& icon);
  void PlayAnimation(WorldPopupAnimationType type, const Common::StandardAnimationTypesConfig& config,
                     const StandardAnimationManager& animations, std::function<void()> completed);
  // Ends the animation at once.
  void Stop() { _sequence.CompleteAndKill(); }

 private:
  void OnFrame() override;

  // The part of the label that moves. It needs a CanvasGroup, because it fades.
  Engine::Ref<Engine::SceneObject> _moveAnimationTransform;
  Engine::Ref<Engine::Image> _icon, _gearIcon;
  Engine::Ref<Engine::Text> _text;
  Engine::Tween _sequence;
};

}  // namespace Varnholt::Client
