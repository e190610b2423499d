#include <gmock/gmock.h>

#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Services/ProductStore.h"
#include "Engine/Storage/Files.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;

TEST(PurchaseNews, TellOfWhatWasPaidForElsewhere) {
  for (const bool isRestored : {false, true}) {
    SCOPED_TRACE(isRestored);
    Engine::TemporaryFolder folder;
    Engine::ReplaceFile(
        folder.Path() / "Payments.json",
        fmt::format(R"([{{"Id": "a", "Product": "varnholt.offer_no_ads", "IsRestored": {}}}])", isRestored));
    GameRun game(folder.Path());
    ASSERT_TRUE(game.Play());
    const Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    EXPECT_TRUE(game.Until([&] { return windows.IsOpened<Client::TextInfoPopup>(); }))
        << "when the first scene is over";
    EXPECT_TRUE(game.App.GetServices().ProductStore->OpenPayments().empty());
    const ItemAmountSerializable& reward =
        ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.NoAdsOfferConfig.Rewards[0];
    EXPECT_TRUE(GetHeroInventory(*game.Client())
                    .HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(reward.Data)));
    for (const char* const service : {"ProductAnalytics.SendEvent", "Attribution.SendEvent"}) {
      const auto isTold = Contains(AllOf(HasSubstr(R"("amount":"5.99")"), HasSubstr(R"("currency":"USD")"),
                                         HasSubstr(R"("payment_id":"a")")));
      EXPECT_THAT(game.App.GetServiceCalls().Log()->Lines(service), isTold.Times(isRestored ? 0 : 1));
    }
  }
}

}  // namespace
}  // namespace Varnholt
