#include "App/Client/Purchases/PurchaseNews.h"

#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_PurchaseNews final : public Engine::System {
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
};

}  // namespace

void AddPurchaseNews(Engine::World& world) {
  AddSystems<PostLogicGroup, S_PurchaseNews>(world);
}

}  // namespace Varnholt::Client
