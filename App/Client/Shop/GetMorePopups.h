#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Vocabulary/ItemAmount.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

class ShopPackView;

struct GetMoreSomeCurrencyData {
  // How much of the currency the player wanted to pay.
  int Count = 1;
};

// Offers one pack of the currency that the player lacks, and leads to the others in the shop.
class GetMoreCurrencyPopup : public WindowWith<GetMoreSomeCurrencyData> {
 public:
  static const Engine::Record& Description();

 protected:
  explicit GetMoreCurrencyPopup(Common::ItemType currency) : _currency(currency) {}

 private:
  void OnOpened() override;

  Common::ItemType _currency;
  Engine::Ref<ShopPackView> _pack;
  Engine::Ref<Engine::Button> _shopButton;
};

class GetMoreHardCurrencyPopup final : public GetMoreCurrencyPopup {
 public:
  static const Engine::Record& Description();
  GetMoreHardCurrencyPopup() : GetMoreCurrencyPopup(Common::ItemType::HardCurrency) {}
};
class GetMoreSkipitsPopup final : public GetMoreCurrencyPopup {
 public:
  static const Engine::Record& Description();
  GetMoreSkipitsPopup() : GetMoreCurrencyPopup(Common::ItemType::Skipit) {}
};
class GetMoreStyleTokensPopup final : public GetMoreCurrencyPopup {
 public:
  static const Engine::Record& Description();
  GetMoreStyleTokensPopup() : GetMoreCurrencyPopup(Common::ItemType::StyleToken) {}
};

// To be asked before the hero pays: whether he has the price. If not, a popup offers more of the currency, or
// a notice tells him so when the shop does not sell it.
bool CanPayOrGetMore(Engine::World& world, const Common::ItemAmount& price);

}  // namespace Varnholt::Client
