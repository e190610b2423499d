#pragma once

#include <functional>
#include <string>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Image;
class Record;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class PriceTagView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const Engine::AssetRef<Engine::Sprite>& icon, const std::string& price);

 private:
  Engine::Ref<Engine::Image> _priceIcon;
  Engine::Ref<Engine::Text> _priceText;
};

// A button that says what it does and what that costs.
class ButtonWithPriceTag final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The new action takes the place of the old one.
  void SetData(const std::string& text, const Engine::AssetRef<Engine::Sprite>& priceIcon,
               const std::string& price, std::function<void()> onClick);

 private:
  Engine::Ref<PriceTagView> _priceTag;
  Engine::Ref<Engine::Text> _buttonText;
  Engine::Ref<Engine::Button> _button;
  Engine::Subscription _click;
};

}  // namespace Varnholt::Client
