/*
 * Adds a panel for looking at the subscription windows and for choosing how a renewal in the store
 * ends. The window buttons open their window at once, whether or not a subscription exists.
 */
#include "App/Client/Subscription/SubscriptionActivatedWindow.h"
#include "App/Client/Subscription/SubscriptionDailyRewardPopup.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/DebugPages/DebugPages.h"
#include "Engine/App/Application.h"

namespace Varnholt {
namespace {

template <class Window>
void OpenNow() {
  Common::ManagerFactory::Get<Client::UIManager>().Windows.Open<Window>();
}

void LetStoreRenew(bool isRenewed) {
  using Kind = Engine::ServiceEnding::Kind;
  // Sets the ending for the call of this name: success to renew, failure to cancel. Nothing else
  // is changed here, so the subscription's own state is not written by the press.
  Engine::Application::Current().GetServiceCalls().Set("ProductStore.Renew",
                                                       {.How = isRenewed ? Kind::Success : Kind::Failure});
}

}  // namespace

void AddSubscriptionPanel(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("SUBSCRIPTION")
      .AddButton("Show the offer", [] { OpenNow<Client::SubscriptionWindow>(); })
      .AddButton("Show the daily gifts", [] { OpenNow<Client::SubscriptionDailyRewardPopup>(); })
      .AddButton("Show the welcome", [] { OpenNow<Client::SubscriptionActivatedWindow>(); })
      .AddButton("Cancel in the store", [] { LetStoreRenew(false); })
      .AddButton("Renew in the store", [] { LetStoreRenew(true); });
}

}  // namespace Varnholt
