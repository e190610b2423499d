#include <gmock/gmock.h>

#include "App/Client/Hexes/BuildHexes.h"
#include "App/Client/InteractionAreas/InteractionAreaView.h"
#include "App/Client/Inventory/InventorySync.h"
#include "App/Client/Lockables/BuildUnlockers.h"
#include "App/Client/Lockables/LockableSystems.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Engine/Records/Json.h"
#include "Engine/Ui/Text.h"
#include "Tests/Client/Map/MapViewsTest.h"
#include "Tests/ProjectFile.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Hex 0_1 is for sale from 0_0, and 0_2 from 0_1.
struct Unlockers : MapViewsTest {
  Unlockers() {
    HexConfig next = SmallContent::Hex({0, 2});
    next.UnlockerPlatformParentHex = {0, 1};
    next.UnlockPrice = {{ItemType::Wood, 3}};
    Content.Map.HexField.push_back(next);
    Content.Map.CompleteTags();
    Content.Tiles.Biomes[0].Tiles[0].MaterialName = "Grass";
    Content.Config.HexViewConfig.HexAppearingAnimationDuration = 0.7f;
    Engine::ReadJsonFile(ProjectFile("Content/config/StandardAnimationTypesConfig.json"),
                         Content.Config.StandardAnimationTypesConfig);
    ManagerFactory::Get<StandardAnimationManager>().Init(Content.Config.StandardAnimationTypesConfig);
    Game.Client.Services.Add(Analytics);
    AddHexViewBuilder(World);
    AddUnlockerViewBuilder(World);
    AddUnlockerViewCleanup(World);
    AddInventorySync(World);
    AddLockableSystems(World);
    Play(0.3);
  }

  Engine::SceneObject& Panels() { return Registry.MapView->ParentOf(MapViewKind::UnlockerPanels); }
  std::string ShownPrice() {
    return Panels().FindByPath("UnlockerView/Tag/Prices/Wood/Paid")->Find<Engine::Text>()->GetText();
  }
  int IdOf(const char* name) { return Game.Client.At<C_EntityId>(name).EntityId; }

  AnalyticsController Analytics;
  Engine::World& World = Game.Client.World;
};

TEST_F(Unlockers, CountWhatHasLandedAndLeaveWhenTheLandRises) {
  EXPECT_EQ(ShownPrice(), "0/5");
  Game.SendToClient(SetInventoryValueNetworkMessage{-77, ItemType::Wood, 9});
  Game.SendToClient(SetInventoryValueNetworkMessage{IdOf("UnlockerForHex_0_1"), ItemType::Wood, 4});
  Play(0.1);
  EXPECT_EQ(ShownPrice(), "0/5");
  Settle();
  EXPECT_EQ(ShownPrice(), "4/5");

  // The server has opened a hex and shown what waited for it, all at once.
  Game.SendToClient(LockableUnlockNetworkMessage{IdOf("Hex_0_1")});
  Game.SendToClient(LockableShowNetworkMessage{IdOf("UnlockerForHex_0_2")});
  Play(0.5);
  EXPECT_FALSE(IsOpen(World, Game.Client.Find("Hex_0_1")));
  EXPECT_TRUE(World.Has<C_LockableShowState_Hidden>(Game.Client.Find("UnlockerForHex_0_2")));
  Settle();
  EXPECT_TRUE(IsOpen(World, Game.Client.Find("Hex_0_1")));
  EXPECT_TRUE(World.IsEnabled<CS_InteractableColliders>(Game.Client.Find("UnlockerForHex_0_2")));
  EXPECT_EQ(Panels().ChildCount(), 1u);
  EXPECT_EQ(ShownPrice(), "0/3");
}

TEST_F(Unlockers, AreMarkedWhereTheHeroUsesThem) {
  const Engine::Entity object = Game.Client.Find("UnlockerForHex_0_1");
  Engine::SceneObject& parent = App.GetScene().Root().AddChild("Parent");
  InteractionAreaMark mark;
  InteractionAreaConfig area{.Visibility = true, .AreaType = InteractionAreaType::Yellow};
  mark.Bind(World, object, parent, area);
  EXPECT_EQ(parent.ChildCount(), 1u);
  World.Enable<CS_InteractableColliders>(object, false);
  Game.Changes.FireChanges<CS_InteractableColliders>(object);
  EXPECT_EQ(parent.ChildCount(), 0u);
  area.Visibility = false;
  mark.Bind(World, object, parent, area);
  World.Enable<CS_InteractableColliders>(object);
  Game.Changes.FireChanges<CS_InteractableColliders>(object);
  EXPECT_EQ(parent.ChildCount(), 0u);
}

TEST_F(Unlockers, ArePaidOnlyWhileTheHeroCouldStepDown) {
  PauseStatusManager pauses;
  VibrationManager vibration;
  Game.Client.Services.Add(pauses);
  Game.Client.Services.Add(vibration);
  Game.Client.Services.Add(UI);
  AddUnlockerPayments(World);
  int paid = 0;
  const Engine::Subscription payments =
      Game.Network.ServerDispatcher().Subscribe<LockableTransactionRequestNetworkMessage>(
          [&](const auto& payment) { paid += payment->ItemAmount.Amount; });
  Game.Client.At<CS_UnlockRequirements>("Hex_0_1").at(0).Requirement.Amount = 1000;
  Game.Client.HeroInventory().AddItem(ItemType::Wood, 1000);
  const Engine::Entity platform = Game.Client.Find("UnlockerForHex_0_1");
  World.Enable<C_Interaction>(platform);
  Play(0.3);
  EXPECT_GT(paid, 0);
  pauses.OnAdsStart();
  Play(10);
  pauses.OnAdsFinish();
  // A picture that stands still for a second.
  Game.Step(1);
  Play(0.1);
  EXPECT_LT(paid, 10);
  World.At<C_Interaction>(platform).State = ProcessState::JustFinished;
  Play(3);
  EXPECT_LT(paid, 10) << "He has stepped down";
}

}  // namespace
}  // namespace Varnholt::Client
