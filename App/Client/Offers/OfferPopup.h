#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Engine/Ecs/Entity.h"

namespace Engine {
class Button;
}

namespace Varnholt::Client {

class CellList;
class OfferView;

struct OfferPopupData {
  Engine::Entity Offer;
  // One of the two is called: when all that was bought has arrived, or when the player has not bought it.
  std::function<void()> OnPurchaseAnimationEnded = {}, OnClosed = {};
};

// A popup for one limited offer.
class OfferPopup : public WindowWith<OfferPopupData> {
 public:
  static const Engine::Record& Description();
  bool KeepsHeroBusy() const override { return true; }

 protected:
  void OnOpened() override;
  bool HasOffer() const;

 private:
  void OnCloseClicked() override;
  void SetBuying(bool isBuying);
  void Buy();
  void OnBought();

  Engine::Ref<OfferView> _offer;
  Engine::Ref<Engine::Button> _closeButton;
  Engine::Subscription _closing;

  bool _isBuying = false;
  bool _wasBought = false;
};

// For an offer with a skin: also tells what the skin does, and leads to a closer look at it.
class OfferPopupWithSkin final : public OfferPopup {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  Engine::Ref<CellList> _bonuses;
  Engine::Ref<Engine::Button> _infoButton;
};

// Opens the kind of popup that fits what the offer brings.
void OpenOfferPopup(Engine::World& world, OfferPopupData data);

}  // namespace Varnholt::Client
