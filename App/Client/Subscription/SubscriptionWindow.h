#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"

namespace Engine {
class Button;
class RawImage;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;
class PurchaseRealMoneyButton;

struct SubscriptionWindowData {
  Common::SubscriptionWindowOpenType OpenType = Common::SubscriptionWindowOpenType::None;
};

// Offers the subscription: all that it brings, what it costs, for how long, and how it goes on.
class SubscriptionWindow final : public WindowWith<SubscriptionWindowData> {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;
  void OnFrame() override;
  void OnClosed() override;
  void ShowOutfit();
  void ShowRewards();
  void ShowTerms();
  void ListenToButtons();
  void CountShow();

  // Not every club has an outfit.
  Engine::Ref<Engine::SceneObject> _outfitBlock;
  Engine::Ref<Engine::RawImage> _outfit;
  Engine::Ref<Engine::Text> _outfitName, _terms, _renewal;
  Engine::Ref<CellList> _bonuses, _dayRewards, _firstRewards;
  // Only new members get first rewards.
  Engine::Ref<Engine::SceneObject> _firstRewardsBlock;
  Engine::Ref<PurchaseRealMoneyButton> _activateButton;
  Engine::Ref<Engine::Button> _termsOfUseButton, _privacyPolicyButton;

  bool _hasPrice = false;
};

}  // namespace Varnholt::Client
