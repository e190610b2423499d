#include <gmock/gmock.h>

#include "App/Adapter/IClientAdapter.h"
#include "App/Client/Revive/RevivePopup.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

class Revive : public testing::Test {
 protected:
  Engine::Entity Hero(Engine::World& world) { return world.SingleEntity<C_HeroTag>(); }
  void Send(auto message) { ServicesOf(*Run.Client()).Need<IClientAdapter>().ClientSendMessage(message); }
  bool IsAsking() { return ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::RevivePopup>(); }
  bool IsUp() {
    return Run.Client()->IsEnabled<C_IsAlive>(Hero(*Run.Client())) &&
           !Run.Client()->IsEnabled<C_Respawn>(Hero(*Run.Client()));
  }
  glm::vec3& Place() { return Run.Client()->At<C_Transform>(Hero(*Run.Client())).Position; }
  int Coins() {
    return Run.Client()
        ->At<C_Inventory>(Hero(*Run.Client()))
        .Inventory->GetItemAmount(ItemType::HardCurrency);
  }
  void Fall() {
    ASSERT_TRUE(Run.Until([this] { return IsUp(); }, 10));
    Send(UnitDamageNetworkMessage{.TargetEntityId = 1, .SourceEntityId = 0, .Value = 1000});
    ASSERT_TRUE(Run.Until([this] { return IsAsking(); }, 10));
    Run.Wait(1);
  }
  // He cannot pay, and is offered nothing.
  void ExpectNotice() {
    ASSERT_TRUE(Run.Play());
    Run.Wait(20);
    Fall();
    Run.Tap("RevivePopup/Panel/Here/Pay");
    EXPECT_NO_THROW(Run.App.GetInterface().FindElement("Notices/Place/TintMessage"));
    EXPECT_EQ(ManagerFactory::Get<Client::UIManager>().Windows.OpenedCount(), 1u);
    EXPECT_TRUE(IsAsking());
  }

  Engine::TemporaryFolder Folder;
  GameRun Run{Folder.Path()};
};

TEST_F(Revive, TheFallenHeroGoesOnWhereThePlayerWants) {
  ASSERT_TRUE(Run.Play());
  // The first scene is over.
  Run.Wait(20);
  const glm::vec3 battlefield = Place() + glm::vec3(0.3f, 0, 0);

  Place() = battlefield;
  Fall();
  Run.Tap("RevivePopup/Panel/Here/Pay");
  Run.Wait(1);
  EXPECT_TRUE(IsAsking()) << "He has no money";
  ManagerFactory::Get<Client::UIManager>().Windows.Close<Client::GetMoreHardCurrencyPopup>();
  Run.Wait(1);
  Run.Tap("RevivePopup/Panel/Base");
  ASSERT_TRUE(Run.Until([this] { return IsUp(); }, 10));
  EXPECT_NE(Place(), battlefield);
  EXPECT_FALSE(IsAsking());

  // Now he has just enough.
  Send(TransactionRequestNetworkMessage{Run.Design().RespawnConfig.RespawnPrice.ToItemAmount(), 0, 1});
  Place() = battlefield;
  Fall();
  Run.Tap("RevivePopup/Panel/Here/Pay");
  ASSERT_TRUE(Run.Until([this] { return IsUp(); }, 10));
  EXPECT_EQ(Place(), battlefield);
  EXPECT_EQ(Coins(), 0);

  Fall();
  Run.Tap("RevivePopup/Panel/Here/Watch");
  ASSERT_TRUE(Run.Until([this] { return IsUp(); }, 60));
  EXPECT_EQ(Place(), battlefield);
  EXPECT_EQ(Coins(), 0);
}

TEST_F(Revive, TellsWhoLacksWhatTheShopDoesNotSell) {
  Run.Design().RespawnConfig.RespawnPrice = {ItemType::Wood, 1'000'000};
  ExpectNotice();
}

TEST_F(Revive, TellsWhoLacksCoinsThatNobodySells) {
  Run.Design().RespawnConfig.RespawnPrice = {ItemType::HardCurrency, 1'000'000};
  Run.Design().ShopConfig.HardCurrencyShopBlockConfig.HardCurrencyPurchases.clear();
  ExpectNotice();
}

}  // namespace
}  // namespace Varnholt
