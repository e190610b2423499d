#pragma once

#include "Engine/Assets/AssetRef.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Image;
class Record;
class SceneObject;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// How much there is of something, beside its picture. The number counts to its new value and bounces; when
// there is more than before, the whole counter glows.
class ResourceItemView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // From now on the counter shows this item, of which there is so much.
  void SetupView(Common::ItemType itemType, const Engine::AssetRef<Engine::Sprite>& icon, int value);
  void SetValue(int value);
  // Lets the counter bounce and glow.
  void Celebrate();

  Common::ItemType ItemType() const { return _itemType; }
  int LastValue() const { return _lastValue; }
  // Where rewards fly to.
  Engine::SceneObject& Icon() const;

 private:
  void ShowNumber(int number);

  Engine::Ref<Engine::Text> _counter;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::SceneObject> _glow;
  float _countingTime = 0.3f;

  Common::ItemType _itemType{};
  int _lastValue = 0;
  // The number that is seen while it counts to the last value.
  int _shownNumber = 0;
};

}  // namespace Varnholt::Client
