#pragma once

#include <optional>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class Record;
class SceneObject;
class Slider;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// How far the running contract is, and how many wait.
class ContractProgressView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const Engine::AssetRef<Engine::Sprite>& product, float duration);
  // How long the contract has been running, in seconds. Empty while nobody works.
  void ShowProgress(std::optional<double> elapsed);
  // How many orders there are, the running one included.
  void SetQueuedContractsAmount(int count);
  // Shows that the hero already has the best that this workshop makes.
  void ShowMaxText(bool isShown);

 private:
  Engine::Ref<Engine::Image> _productIcon;
  Engine::Ref<Engine::Slider> _progress;
  Engine::Ref<Engine::SceneObject> _queue, _maxText;
  Engine::Ref<Engine::Text> _queuedContractsAmount;
};

}  // namespace Varnholt::Client
