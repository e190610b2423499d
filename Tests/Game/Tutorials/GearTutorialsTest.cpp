#include <gtest/gtest.h>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Gears/GearChestOpenWindow.h"
#include "App/Client/Gears/GearInfoPopup.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Tutorials/TutorialFingerView.h"
#include "App/Client/Tutorials/TutorialScenario.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Gears/GearType.h"
#include "Engine/Ui/Rect.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;
using Client::TutorialFingerView;

// What a player taps who does as he is told, if there is anything.
Engine::SceneObject* FindWhatToTap() {
  const Client::UIManager& ui = ManagerFactory::Get<Client::UIManager>();
  if (const auto* const chest = ui.Windows.Find<Client::GearChestOpenWindow>()) return &chest->Object();
  Engine::SceneObject* meant = nullptr;
  ui.Find<Client::SceneObjectsRegistry>()->Object().VisitTree<TutorialFingerView>(
      [&](TutorialFingerView& finger) {
        if (finger.Object().FindByPath("Handler/Turning")->IsActiveInTree()) meant = finger.Object().Parent();
      });
  return meant;
}

void GiveKey() {
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      TransactionRequestNetworkMessage{
          {ItemType::RareChestKey, 1}, EntityRegistry::GodEntityId, EntityRegistry::HeroEntityId});
}

TEST(GearTutorials, LeadWhoeverFollowsTheFingerFromHisFirstKeyToHisFirstGear) {
  Engine::TemporaryFolder folder;
  GameRun run(folder.Path());
  ASSERT_TRUE(run.Play());
  GiveKey();
  const auto isLearnt = [&] {
    return Client::FindTutorialState(*run.Client(), TutorialType::ApplyGear)->IsComplete;
  };
  for (int tap = 0; tap < 100 && !isLearnt(); ++tap) {
    run.Wait(0.7);
    // The player has seen enough of the shop.
    if (Client::FindTutorialState(*run.Client(), TutorialType::OpenGearChest)->IsComplete)
      ManagerFactory::Get<Client::UIManager>().Windows.Close<Client::ShopWindow>();
    Engine::SceneObject* const meant = FindWhatToTap();
    if (!meant) continue;
    const glm::vec2 place = Engine::Rect::Of(*meant).OnScreen().Center();
    run.App.GetTouches().Press(0, place);
    run.Frame();
    run.App.GetTouches().Release(0, place);
  }
  EXPECT_TRUE(isLearnt());
  const Engine::Entity hero = run.Client()->SingleEntity<C_HeroTag>();
  EXPECT_EQ(run.Client()->At<C_EquipmentInventory>(hero).EquipmentInventory->Items().size(), 1);
}

TEST(GearTutorials, PointAtTheShopOnceADayAndAlwaysInIt) {
  Engine::TemporaryFolder folder;
  for (const auto& [hour, isDue] : {std::pair(0, true), {22, false}, {23, true}, {24, false}}) {
    GameRun run(folder.Path(), hour);
    ASSERT_TRUE(run.Play());
    GiveKey();
    EXPECT_EQ(run.Until(FindWhatToTap, 30), isDue) << hour;
    auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    windows.Open<Client::ShopWindow>({});
    run.Wait(2);
    EXPECT_TRUE(FindWhatToTap()) << hour;
    // Who leaves the shop without opening the chest begins the lesson anew.
    windows.Close<Client::ShopWindow>();
    run.Wait(1);
    EXPECT_FALSE(run.Until(FindWhatToTap, 5)) << hour;
  }
}

TEST(GearTutorials, EndWhenOtherGearIsWornInstead) {
  Engine::TemporaryFolder folder;
  GameRun run(folder.Path());
  ASSERT_TRUE(run.Play());
  auto& trades = ManagerFactory::Get<Server::ServerTransactionManager>();
  trades.AddTransaction(Server::Transaction::Gain({ItemType::PotatoChips, 1, 0}));
  trades.AddTransaction(Server::Transaction::Gain({ItemType::Gum, 1, static_cast<int>(RarityType::Epic)}));
  run.Wait(0.5);
  C_TutorialState& chest = *Client::FindTutorialState(*run.Client(), TutorialType::OpenGearChest);
  chest.Data = fmt::format(R"({{"ItemType":{},"RarityType":0}})", static_cast<int>(ItemType::PotatoChips));
  chest.IsComplete = true;
  run.Wait(0.5);
  const C_TutorialState& lesson = *Client::FindTutorialState(*run.Client(), TutorialType::ApplyGear);
  EXPECT_FALSE(lesson.IsComplete);

  ManagerFactory::Get<Client::UIManager>().Windows.Open<Client::GearInfoPopup>(
      {.Gear = {GearType::Gum, RarityType::Epic}});
  run.Wait(1);
  run.Tap("GearInfoPopup/Panel/Buttons/Equip");
  run.Wait(0.5);
  EXPECT_TRUE(lesson.IsComplete);
}

}  // namespace
}  // namespace Varnholt
