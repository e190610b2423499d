#include <gtest/gtest.h>

#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Services/ProductStore.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

TEST(PurchaseNews, TellOfWhatWasPaidForElsewhere) {
  Engine::TemporaryFolder folder;
  GameRun game(folder.Path());
  ASSERT_TRUE(game.Play());
  game.Wait(2);
  Engine::ProductStore& store = *game.App.GetServices().ProductStore;
  store.Buy("varnholt.offer_no_ads", "");
  game.Wait(2);
  store.PaymentArrived.Publish();
  const Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  EXPECT_TRUE(game.Until([&] { return windows.IsOpened<Client::TextInfoPopup>(); }))
      << "when the first scene is over";
  EXPECT_TRUE(store.OpenPayments().empty());
  const ItemAmountSerializable& reward =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.NoAdsOfferConfig.Rewards[0];
  EXPECT_TRUE(
      GetHeroInventory(*game.Client()).HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(reward.Data)));
}

}  // namespace
}  // namespace Varnholt
