#pragma once

#include "Engine/Core/Signal.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Button;
class Image;
class Record;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// The choice between a price and an ad. Both rest while an ad is on its way, so that nobody also pays for
// what it brings.
class AdsButtonsView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Without a currency, it cannot be paid for.
  void SetData(Common::ItemType currency, const std::string& price, bool hasAds = true);

  Engine::Signal<>& PriceClicked() const;
  Engine::Signal<>& AdsClicked() const;

 private:
  void OnFrame() override;

  Engine::Ref<Engine::Button> _hardCurrencyButton;
  Engine::Ref<Engine::Button> _adsButton;
  Engine::Ref<Engine::Image> _hardCurrencyPriceIcon;
  Engine::Ref<Engine::Text> _hardCurrencyPriceText;
};

}  // namespace Varnholt::Client
