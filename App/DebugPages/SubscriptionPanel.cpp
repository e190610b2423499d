#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/DebugPages/DebugPages.h"

namespace Varnholt {

void AddSubscriptionPanel(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("SUBSCRIPTION").AddButton("Show the offer", [] {
    Common::ManagerFactory::Get<Client::SubscriptionManager>().TryShowOffer(
        Common::SubscriptionWindowOpenType::None);
  });
}

}  // namespace Varnholt
