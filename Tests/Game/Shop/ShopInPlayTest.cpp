#include <gtest/gtest.h>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Gears/GearChestOpenWindow.h"
#include "App/Client/Gears/GearChestRarityChancePopup.h"
#include "App/Client/Shop/PackShopBlocks.h"
#include "App/Client/Shop/ShopPackView.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/SkinMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Ui/Rect.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;
using Client::ShopPackView;

class ShopInPlay : public testing::Test {
 protected:
  ShopInPlay() : _game(_folder.Path()) {
    EXPECT_TRUE(_game.Play());
    _game.Wait(3);
    Give({ItemType::HardCurrency, 500});
    auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    windows.CloseAll(KW::Window::Leaving::AtOnce);
    windows.Open<Client::ShopWindow>({});
    _game.Wait(1);
    _shop = windows.Find<Client::ShopWindow>();
  }

  void Give(const ItemAmount& item) {
    ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(Server::Transaction::Gain(item));
    _game.Wait(0.1);
  }
  int Count(ItemType item) {
    return GetHeroInventory(*_game.App.GetWorlds().Find("ServerWorld")).GetItemAmount(item);
  }

  // Touches the picture on a card.
  void TouchPicture(ShopBlockType block, const std::string& card) {
    _shop->ScrollToBlock(block);
    _game.Wait(1.5);
    auto& picture = _game.App.GetInterface().FindElement("Blocks/" + card + "/Field");
    const glm::vec2 middle = Engine::Rect::Of(picture).OnScreen().Center();
    _game.App.GetTouches().Press(0, middle);
    _game.Frame();
    _game.App.GetTouches().Release(0, middle);
    _game.Wait(2);
  }

  std::vector<ShopPackView*> Packs() {
    std::vector<ShopPackView*> packs;
    _shop->Object().VisitTree<ShopPackView>([&](ShopPackView& pack) {
      if (pack.Object().IsActiveInTree()) packs.push_back(&pack);
    });
    return packs;
  }

  Engine::TemporaryFolder _folder;
  GameRun _game;
  Client::ShopWindow* _shop = nullptr;
};

TEST_F(ShopInPlay, GivesWhatACardShowsForThePriceOnIt) {
  ASSERT_GT(Packs().size(), 15u);
  for (int round = 0; round < 2; ++round) {
    for (ShopPackView* const view : Packs()) {
      const Client::ShopPack pack = view->Pack();
      const ItemAmount goods = pack.GoodsWithBonus();
      if (pack.IsSold) continue;
      const int owned = Count(goods.ItemType), money = Count(ItemType::HardCurrency);
      view->Chosen.Publish();
      EXPECT_TRUE(_game.Until([&] { return Count(goods.ItemType) != owned; }, 20)) << goods.ToString();
      _game.Wait(1);
      EXPECT_EQ(Count(goods.ItemType), owned + goods.Amount) << goods.ToString();
      if (goods.ItemType != ItemType::HardCurrency) {
        EXPECT_EQ(Count(ItemType::HardCurrency), money - pack.Price.Amount) << goods.ToString();
      }
    }
  }
}

TEST_F(ShopInPlay, SellsNothingToWhoTouchesAPicture) {
  TouchPicture(ShopBlockType::DailyDeals, "DailyDeals/Deals/2");
  TouchPicture(ShopBlockType::ToolUpgrades, "ToolUpgrades/Tools/1");
  TouchPicture(ShopBlockType::Skipits, "Skipits/Packs/2");
  TouchPicture(ShopBlockType::GearChests, "GearChests/Chests/3");
  EXPECT_TRUE(
      ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::GearChestRarityChancePopup>());
  EXPECT_EQ(Count(ItemType::HardCurrency), 500);
}

TEST_F(ShopInPlay, OpensAChestForFreeOnceADay) {
  const auto open = [this] {
    _shop->ScrollToBlock(ShopBlockType::GearChests);
    _game.Wait(3);
    _game.Tap("GearChests/Chests/1/Buy");
    _game.Wait(1);
    ManagerFactory::Get<Client::UIManager>().Windows.Close<Client::GearChestOpenWindow>();
    return Count(ItemType::HardCurrency);
  };
  const GearChestConfig& chest =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.GearChestsConfig.Chests.at(0);
  _game.App.GetClock().Pass(static_cast<double>(chest.FreeTimerSeconds));
  EXPECT_EQ(open(), 500);
  EXPECT_EQ(open(), 500 - chest.HardCurrencyPrice);
}

TEST_F(ShopInPlay, SellsStyleTokensAsLongAsAnOutfitCostsThem) {
  const auto& block = *_shop->Object().FindInTree<Client::StyleTokensShopBlockView>();
  for (const SkinConfig& skin : ManagerFactory::Get<ConfigManager>().GetGameConfig().SkinsConfig.Configs) {
    if (skin.InGamePriceUnlock.ItemType != ItemType::StyleToken) continue;
    EXPECT_TRUE(block.IsActive()) << skin.NameKey;
    Give(skin.InGamePriceUnlock.ToItemAmount());
    ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
        PurchaseSkinRequestNetworkMessage{skin.Id});
    _game.Wait(1);
  }
  EXPECT_FALSE(block.IsActive());
  EXPECT_EQ(Count(ItemType::StyleToken), 0);
}

}  // namespace
}  // namespace Varnholt
