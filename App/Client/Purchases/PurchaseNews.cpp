#include "App/Client/Purchases/PurchaseNews.h"

#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/TintMessage.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// The text that says why a tap on a price has brought nothing. Empty where the player knows it.
std::string_view ReasonOf(const PurchaseFailure& failure) {
  using enum PurchaseFailureKind;
  if (failure.Reason == CancelledByPlayer) return "";
  if (failure.Reason == AlreadyBuying || failure.Reason == NoAnswer) return "purchase_pending";
  // Without a connection, a store tells no prices either.
  const bool isSold = ManagerFactory::Get<ProductPurchaseManager>().PriceOf(failure.InternalId).has_value();
  return isSold ? "purchase_refused" : "product_not_available";
}

class S_PurchaseNews final : public Engine::System {
  void OnCreate() override {
    _failures = ManagerFactory::Get<ProductPurchaseManager>().Failed.Subscribe(
        [](const PurchaseFailure& failure) { Explain(failure); });
  }

  // Lies over all windows, because the one with the price may be closed by now.
  static void Explain(const PurchaseFailure& failure) {
    if (const std::string_view reason = ReasonOf(failure); !reason.empty()) ShowNotice(reason);
  }

  void OnUpdate() override {
    if (!CanPlayerListen() || !ManagerFactory::Get<ProductPurchaseManager>().TakeNews()) return;
    const auto& texts = ManagerFactory::Get<LocalizationManager>();
    ManagerFactory::Get<UIManager>().Windows.Open<TextInfoPopup>(
        {.Title = texts.GetUIText("purchase_news_title"), .Text = texts.GetUIText("purchase_news")});
  }

  static bool CanPlayerListen() {
    const UIManager& ui = ManagerFactory::Get<UIManager>();
    const auto* const dialogs = ui.Find<DialogViewController>();
    return !ManagerFactory::Get<LoadingScreenManager>().IsShowed() && !(dialogs && dialogs->IsTalking()) &&
           !ManagerFactory::Get<ScenarioManager>().HasActiveScenarios() &&
           !ui.Windows.IsOpened<TextInfoPopup>();
  }

  Engine::Subscription _failures;
};

}  // namespace

void AddPurchaseNews(Engine::World& world) {
  AddSystems<PostLogicGroup, S_PurchaseNews>(world);
}

}  // namespace Varnholt::Client
