#include "App/Client/Shop/ShopSync.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

template <class T>
void TellChange(Engine::World& world) {
  ServicesOf(world).Need<ChangesManager>().AppendChanges<T>(world.SingleEntity<T>());
}

class S_ClientHardCurrencyShop final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientHardCurrencyShop::TakeOver); }

  void TakeOver(const HardCurrencyShopDataChangeNetworkMessage& message) {
    GetWorld().Single<C_HardCurrencyShopData>() = {message.LastAdsViewTime, message.IsFirstPurchaseComplete};
    TellChange<C_HardCurrencyShopData>(GetWorld());
  }
};

class S_ClientStyleTokensShop final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientStyleTokensShop::TakeOver); }

  void TakeOver(const StyleTokensShopDataChangeNetworkMessage& message) {
    GetWorld().Single<C_StyleTokensShopData>() = {message.LastAdsViewTime};
    TellChange<C_StyleTokensShopData>(GetWorld());
  }
};

class S_ClientShopDailyDeals final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientShopDailyDeals::TakeOver);
    On(&S_ClientShopDailyDeals::MarkBought);
  }

  void TakeOver(const ShopDailyDealsUpdateNetworkMessage& message) {
    C_ShopDailyDeals& deals = GetWorld().Single<C_ShopDailyDeals>();
    deals.ItemContainers = message.Items;
    deals.RefreshTime = message.RefreshTime;
    deals.AdsViewTime = message.AdsTime;
    TellChange<C_ShopDailyDeals>(GetWorld());
  }

  void MarkBought(const ShopDailyDealsPurchaseCompleteNetworkMessage& message) {
    std::vector<DailyDealItemContainer>& deals = GetWorld().Single<C_ShopDailyDeals>().ItemContainers;
    if (message.ItemIndex < 0 || message.ItemIndex >= std::ssize(deals)) {
      return EngineLoggerUtils::Error("S_ClientShopDailyDeals ProcessPurchaseCompleteNetworkMessage",
                                      "Item index: {} in message more than item count: {} in entity",
                                      message.ItemIndex, deals.size());
    }
    deals[message.ItemIndex].IsBought = true;
    TellChange<C_ShopDailyDeals>(GetWorld());
  }
};

}  // namespace

void AddShopSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientHardCurrencyShop, S_ClientStyleTokensShop, S_ClientShopDailyDeals>(
      world);
}

}  // namespace Varnholt::Client
