/*
 * Builds the "Shop" page, where each configured product can be bought or asked for its price. The
 * same products appear in two folded panels, one labelled by product id and one by internal id.
 * Outcomes go to the log only: Buy hands the purchase manager one callback for success and one for
 * failure, and TellPrice writes what the store answered.
 */
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/DebugPages/DebugPages.h"
#include "Configs/Shop/IAPConfig.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {

using namespace Common;
using Client::ProductPurchaseManager;
using Client::PurchaseFailure;

namespace {

void Buy(const std::string& internalId) {
  ManagerFactory::Get<ProductPurchaseManager>().Buy(
      internalId,
      [](const std::string& id) {
        EngineLoggerUtils::Info("Debug purchase", "Purchase completed, productId: {}", id);
      },
      [](const PurchaseFailure& failure) {
        EngineLoggerUtils::Info("Debug purchase", "Purchase failed, productId: {}, reason: {}",
                                failure.InternalId, failure.Message);
      });
}

// A price the store does not know arrives as an empty optional and is logged as "unknown".
void TellPrice(const char* kind, const std::string& id, const std::optional<std::string>& price) {
  EngineLoggerUtils::Info("Debug Purchase", "Product price with {} id {} is {}", kind, id,
                          price.value_or("unknown"));
}

}  // namespace

void AddShopPage(const KW::DebugElementsHandler& tabs) {
  const KW::DebugElementsHandler page = tabs.AddPage("Shop");
  const KW::DebugElementsHandler byProduct =
      page.AddPanelVertical("Products purchasing by product Id").SetFolded(true);
  const KW::DebugElementsHandler byInternal =
      page.AddPanelVertical("Products purchasing by internal Id").SetFolded(true);
  const auto* const config = ManagerFactory::Get<ConfigManager>().GetFillableConfig<IAPProductConfig>();
  // Without a product config the page stays, with its two panels empty.
  if (!config) return;
  const auto& store = ManagerFactory::Get<ProductPurchaseManager>();
  for (const ProductDataExtended& product : config->Products) {
    // A reference into the config, but the handlers below capture it by value and so keep their
    // own copy of the text.
    const std::string& id = product.InternalId;
    // Only the label and the price lookup use the product id here. Buying goes by the internal id
    // in both panels, because that is what Buy expects.
    byProduct.AddPanelHorizontal()
        .AddButton("Buy " + product.ProductId, [id] { Buy(id); })
        .AddButton("Display price for " + product.ProductId,
                   [&store, id = product.ProductId] { TellPrice("product", id, store.PriceInStoreOf(id)); });
    byInternal.AddPanelHorizontal()
        .AddButton("Buy " + id, [id] { Buy(id); })
        .AddButton("Display price for " + id, [&store, id] { TellPrice("internal", id, store.PriceOf(id)); });
  }
}

}  // namespace Varnholt
