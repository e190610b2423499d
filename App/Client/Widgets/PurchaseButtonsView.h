#pragma once

#include "Engine/Core/DateTime.h"
#include "Engine/Core/Signal.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Image;
class Record;
class SceneObject;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct C_ResourcePurchasing;
struct ItemAmount;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

class TimerPanelView;

// Two ways to have something at once: to pay for it, or to watch an ad. While no ad is left, or none may be
// watched yet, a clock tells when it may. The window around the buttons decides what is bought.
class PurchaseButtonsView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // True when the player wants to pay, false when he wants to watch an ad.
  Engine::Signal<bool> OnPurchase{"Purchase"};

  void SetData(const Common::C_ResourcePurchasing& offer);
  // For an offer whose goods are no item: its price, and a text for the goods.
  void SetPrice(const Common::ItemAmount& price);
  void SetReward(const std::string& text);
  // What was bought flies from the button that was pressed to its counter.
  void PlayRewardAnimation(bool isPaid, const Common::ItemAmount& bought);
  // In UTC. Until then no ad may be watched, even if some are left.
  void HoldAdsUntil(Engine::DateTime time) { _adsTime = time; }

  Engine::SceneObject& HardCurrencyButton() const;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void ShowWhetherAdsAreLeft();
  void Buy(Engine::Button& button, bool isPaid);

  Engine::Ref<Engine::Button> _hardCurrencyButton, _adsButton;
  Engine::Ref<TimerPanelView> _adsCooldown;
  Engine::Ref<Engine::Text> _hardCurrencyReward, _adsReward, _price;
  Engine::Ref<Engine::Image> _hardCurrencyRewardIcon, _adsRewardIcon, _priceIcon;
  bool _isForAds = true;
  Engine::DateTime _adsTime;
  Engine::Subscriptions _clicks;
};

}  // namespace Varnholt::Client
