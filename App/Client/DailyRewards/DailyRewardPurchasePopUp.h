#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

class CellList;
class PurchaseRealMoneyButton;

// Sells the golden pass of the calendar, and shows all that it brings in this cycle.
class DailyRewardPurchasePopUp final : public WindowBase {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;
  void Buy();

  Engine::Ref<CellList> _rewards;
  Engine::Ref<PurchaseRealMoneyButton> _buyButton;
};

}  // namespace Varnholt::Client
