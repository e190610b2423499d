/*
 * Answers the client's requests for currency packs and better tools, one system for each kind of
 * shop. A handler looks up the requested entry in the game config and logs an error if it is
 * missing or is not sold this way. Then it takes the price, if there is one, and hands over the
 * goods. Packs for real money are turned down here, because these messages carry no proof of
 * payment.
 */
#include "App/Server/Shop/CurrencyShops.h"

#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Shop/CurrencyPacks.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

const GameConfig& ConfigOf(Engine::World& world) {
  return ServicesOf(world).Need<ConfigManager>().GetGameConfig();
}

ServerTransactionManager& TradesOf(Engine::World& world) {
  return ServicesOf(world).Need<ServerTransactionManager>();
}

class S_HardCurrencyShop final : public S_MessageBase {
  void OnCreate() override { On(&S_HardCurrencyShop::GiveForAd); }

  // The client sends this once the ad is over. Nothing is charged here, so a pack without IsAds
  // has to be refused, or it would be free.
  void GiveForAd(const HardCurrencyAdsPurchaseCompleteNetworkMessage& request) {
    const HardCurrencyPurchaseConfig* const pack =
        ConfigOf(GetWorld())
            .ShopConfig.HardCurrencyShopBlockConfig.GetHardCurrencyPurchaseById(request.PurchaseId);
    if (!pack || !pack->IsAds) {
      return EngineLoggerUtils::Error("S_HardCurrencyShop", "No pack {} is given for an ad",
                                      request.PurchaseId);
    }
    GrantHardCurrencyPack(GetWorld(), *pack);
  }
};

class S_ServerStyleTokensShop final : public S_MessageBase {
  void OnCreate() override { On(&S_ServerStyleTokensShop::Sell); }

  void Sell(const ShopStyleTokensRequestPurchaseNetworkMessage& request) {
    const StyleTokenPurchaseConfig* const pack =
        ConfigOf(GetWorld()).ShopConfig.StyleTokensShopBlockConfig.GetById(request.ConfigId);
    // A pack that passes is either for an ad or for an in-game price.
    if (!pack || pack->IsReal) {
      return EngineLoggerUtils::Error("S_ServerStyleTokensShop", "No pack {} is sold without money",
                                      request.ConfigId);
    }
    // The order of the two conditions matters: for an ad pack Take is not called at all. For the
    // others the price is taken first, and if Take fails nothing is granted.
    if (pack->IsAds || TradesOf(GetWorld()).Take({pack->InGamePrice.ToItemAmount()}))
      GrantStyleTokenPack(GetWorld(), *pack);
  }
};

class S_SkipitShop final : public S_MessageBase {
  void OnCreate() override { On(&S_SkipitShop::Sell); }

  void Sell(const SkipitPurchaseRequestNetworkMessage& request) {
    const SkipitPurchaseConfig* const pack =
        ConfigOf(GetWorld()).ShopConfig.SkipitShopBlockConfig.GetById(request.PurchaseConfigId);
    // A price of 0 or less marks a pack that ProductGrants registers as a product for money.
    // Selling it here would cost the hero nothing.
    if (!pack || pack->HardCurrencyPrice <= 0) {
      return EngineLoggerUtils::Error("S_SkipitShop", "No pack {} is sold without money",
                                      request.PurchaseConfigId);
    }
    // Sell gets the goods first and the price second. It covers both sides of the trade, so
    // GrantSkipitPack is not needed here.
    TradesOf(GetWorld())
        .Sell({ItemType::Skipit, pack->SkipitCount}, {ItemType::HardCurrency, pack->HardCurrencyPrice});
  }
};

class S_ToolUpgradeShop final : public S_MessageBase {
  void OnCreate() override { On(&S_ToolUpgradeShop::Sell); }

  // In this request the amount of the item is a tier and not a number of pieces: an axe with
  // amount 3 is the axe of tier 3. The price comes from the server's config, and the client names
  // just the tool.
  void Sell(const ToolUpgradePurchaseRequestNetworkMessage& request) {
    const ItemAmount& tool = request.ToolTierUpgrade;
    const ToolTierConfig* const tier = FindTier(tool);
    if (!tier) return EngineLoggerUtils::Error("S_ToolUpgradeShop", "There is no {}", tool.ToString());
    // The hero already has this tool: a second tap must not cost anything.
    if (GetHeroInventory(GetWorld()).HasItemAmount(tool)) return;
    TradesOf(GetWorld()).Sell(tool, tier->ShopPrice.ToItemAmount());
  }

  // Finds the config of the tool by its item type, then the tier by the amount. The result is null
  // if there is no such tool, and the caller has to check it before it reads the price.
  const ToolTierConfig* FindTier(const ItemAmount& tool) {
    const auto itemOf = [](const ToolConfig& config) { return ToItemType(config.ToolType); };
    const ToolConfig* const config = FindFirst(ConfigOf(GetWorld()).ToolsConfig.Tools, itemOf, tool.ItemType);
    return config ? config->GetTierConfig(tool.Amount) : nullptr;
  }
};

}  // namespace

void AddCurrencyShops(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_HardCurrencyShop, S_ServerStyleTokensShop, S_SkipitShop, S_ToolUpgradeShop>(
      world);
}

}  // namespace Varnholt::Server
