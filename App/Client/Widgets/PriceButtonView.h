#pragma once

#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Signal.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class Button;
class Image;
class Record;
class Slab;
class Text;
struct TimeSpan;
}  // namespace Engine

namespace Varnholt::Client {

// A button that says what something costs: items, an ad, or nothing. Prefab: `PriceButton`.
class PriceButtonView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The button can also be pressed when the price is too high: then the player is offered more of the
  // currency. Where the goods may change, they are named.
  void ShowPrice(const Common::ItemAmount& price, bool isAffordable, const std::string& goods = {});
  // "3/1": the hero has three of what it takes one of.
  void ShowOwnedAndPrice(const Common::ItemAmount& price, int owned);
  void ShowAd();
  // Shows a countdown. Until its end the button cannot be pressed.
  void ShowTimeLeft(Engine::TimeSpan left);
  // Shows a text without a picture.
  void ShowText(const std::string& text, bool isInteractable);

  Engine::Signal<>& Clicked() const;
  void SetInteractable(bool isInteractable);

 private:
  void Show(const Engine::AssetRef<Engine::Sprite>& icon, const std::string& text, bool isInteractable);

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Slab> _slab;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _text;
  Engine::AssetRef<Engine::Sprite> _adIcon, _waitIcon;
  Engine::Color _color, _tooExpensiveColor;
};

}  // namespace Varnholt::Client
