#pragma once

#include <string>

#include "Engine/Core/Signal.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Record;
class SceneObject;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// A button with the price of a product in the player's money. While the store tells no price, nothing can be
// bought: it asks again by itself. The window that shows the button does the buying.
class PurchaseRealMoneyButton final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  Engine::Signal<> Clicked{"Purchase for money"};

  // Where the product may bring more at times, the goods are named.
  void Setup(const std::string& internalProductId, const std::string& goods = {});
  // False until the store has told the price.
  bool HasPrice() const { return _hasPrice; }
  void SetInteractable(bool isInteractable);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void Press();
  void ShowPrice();

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Text> _price, _originalPrice;
  Engine::Ref<Engine::SceneObject> _offlineIcon;

  std::string _productId, _goods;
  bool _hasPrice = false;
  int _framesSinceAsked = 0;
  Engine::Subscriptions _clicks;
};

}  // namespace Varnholt::Client
