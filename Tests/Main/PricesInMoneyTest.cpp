#include <gmock/gmock.h>

#include "App/Client/DailyRewards/DailyRewardPurchasePopUp.h"
#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Shop/Offers.h"
#include "Configs/GameConfig.h"
#include "Configs/Shop/Products.h"
#include "Engine/Ui/LayoutFlaws.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Text.h"
#include "Tests/Game/GameRun.h"
#include "Tests/Screens.h"

namespace Varnholt {
namespace {

using namespace Client;
using Common::ManagerFactory;

class PricesInMoney : public testing::TestWithParam<Engine::Screen> {
 protected:
  PricesInMoney() {
    _game.App.GetScreen() = GetParam();
    _game.App.GetAssets().Get<Engine::Prefab>("ServicePanels")->Instantiate(_game.App.GetScene().Root());
    _game.Set("ProductStore.Buy", Engine::ServiceEnding::Kind::Asking);
  }

  template <class T>
  void TapPricesIn() {
    _windows.Open<T>();
    TapPrices();
  }
  // Asks for all that the open window sells, one after the other.
  void TapPrices() {
    _game.Wait(1);
    std::vector<Engine::SceneObject*> buttons;
    _game.App.GetScene().Root().VisitTree<PurchaseRealMoneyButton>([&](PurchaseRealMoneyButton& button) {
      if (button.IsActive()) buttons.push_back(&button.Object());
    });
    EXPECT_FALSE(buttons.empty());
    for (Engine::SceneObject* const button : buttons) {
      if (auto* const list = button->FindInParents<Engine::ScrollView>())
        list->FocusOnItem(Engine::Rect::Of(*button));
      _game.Wait(1);
      const std::string price = TextOf(button->Path() + "/Row/Price");
      _game.Tap(button->Path());
      _game.Wait(1);
      AnswerQuestion(price);
    }
    _windows.CloseAll(KW::Window::Leaving::AtOnce);
  }

  void AnswerQuestion(const std::string& price) {
    const std::string product = TextOf("Purchase/Panel/Product");
    SCOPED_TRACE(product);
    _asked.insert(product);
    EXPECT_EQ(TextOf("Purchase/Panel/Price"), price);
    EXPECT_THAT(FindLayoutFlaws(_game.App.GetScene().Root(), GetParam()), testing::IsEmpty());
    EXPECT_NO_THROW(_game.App.GetInterface().FindTapPoint("Purchase/Panel/Yes"));
    _game.Tap("Purchase/Panel/No");
    _game.Wait(1);
  }

  // The store may know more: whoever has paid for it still gets it.
  std::set<std::string> OnSale() {
    const Common::GameConfig& config = _game.Design();
    const Common::ShopConfig& shop = config.ShopConfig;
    std::set<std::string> products{std::string(Common::GoldenPassProductId),
                                   config.SubscriptionConfig.ProductId, shop.NoAdsOfferConfig.InternalId};
    for (const auto& offer : shop.Offers) products.insert(offer.InternalId);
    for (const auto& pack : shop.HardCurrencyShopBlockConfig.HardCurrencyPurchases)
      if (!pack.IsAds) products.insert(pack.IAPId);
    for (const auto& pack : shop.SkipitShopBlockConfig.Configs) products.insert(pack.IAPId);
    for (const auto& pack : shop.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs)
      products.insert(pack.RealPriceProductId);
    for (const auto& skin : config.SkinsConfig.Configs) products.insert(skin.RealPriceProductId);
    // Some cost coins.
    products.erase("");
    return products;
  }

  std::string TextOf(const std::string& path) {
    return _game.App.GetInterface().FindElement(path).Find<Engine::Text>()->GetText();
  }

  Engine::TemporaryFolder _folder;
  GameRun _game{_folder.Path()};
  WindowsManager& _windows = ManagerFactory::Get<UIManager>().Windows;
  std::set<std::string> _asked;
};

INSTANTIATE_TEST_SUITE_P(Screens, PricesInMoney, testing::ValuesIn(Screens), [](const auto& screen) {
  return fmt::format("{}x{}", screen.param.Size.x, screen.param.Size.y);
});

TEST_P(PricesInMoney, BringAQuestionThatIsSeenAndCanBeAnswered) {
  ASSERT_TRUE(_game.Play());
  _game.Wait(3);
  _windows.CloseAll(KW::Window::Leaving::AtOnce);
  TapPricesIn<ShopWindow>();
  TapPricesIn<GetMoreHardCurrencyPopup>();
  TapPricesIn<GetMoreSkipitsPopup>();
  TapPricesIn<GetMoreStyleTokensPopup>();
  TapPricesIn<DailyRewardPurchasePopUp>();
  TapPricesIn<SubscriptionWindow>();
  for (const Common::OfferConfig& offer : _game.Design().ShopConfig.Offers) {
    OpenOfferPopup(*_game.Client(), {.Offer = Common::FindOffer(*_game.Client(), offer.InternalId)});
    TapPrices();
  }

  for (const std::string& product : OnSale())
    EXPECT_THAT(_asked, testing::Contains(_game.StoreIdOf(product)))
        << product << " has no price, or is sold in a window that has not been opened above.";
}

}  // namespace
}  // namespace Varnholt
