#include "App/Client/Chests/ChestSystems.h"

#include "App/Client/Chests/ChestUIController.h"
#include "App/Client/Chests/ChestView.h"
#include "App/Client/Hexes/BuildHexes.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Monsters/BuildMonsters.h"
#include "App/Client/ResourcePurchases/PurchaseAnswers.h"
#include "App/Client/Widgets/PurchaseButtonsView.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "Configs/Chests/MapChestConfig.h"
#include "Engine/Records/Json.h"
#include "Engine/Render/Models/Model.h"
#include "Tests/Client/Map/MapViewsTest.h"
#include "Tests/ProjectFile.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// One chest on hex 0_0.
struct Chests : MapViewsTest {
  void Start(bool isRepeatable) {
    Content.Tiles.Biomes[0].Tiles[0].MaterialName = "Grass";
    Engine::ReadJsonFile(ProjectFile("Content/config/StandardAnimationTypesConfig.json"),
                         Content.Config.StandardAnimationTypesConfig);
    ManagerFactory::Get<StandardAnimationManager>().Init(Content.Config.StandardAnimationTypesConfig);
    Content.Config.GameObjectConfigs.Chest.Colliders = {{.Radius = 0.7f}};
    MapChestConfig chest;
    chest.Offset = {2, 0, 0};
    chest.Reward = {ItemType::Wood, 20};
    chest.IsRepeatable = isRepeatable;
    chest.CooldownInSeconds = 60;
    Content.Map.Chests = {chest};
    Content.Map.CompleteTags();
    Game.Client.Services.Add(ManagerFactory::Get<LocalizationManager>());
    Game.Client.Services.Add(ManagerFactory::Get<StandardAnimationManager>());
    Game.Client.Services.AddInject(Popups);
    AddHexViewBuilder(World);
    AddChestViewBuilder(World);
    AddSystems<CoreLogicGroup, S_CooldownUpdate>(World);
    AddChestSystems(World);
    AddPurchaseAnswers(World);
    Play(0.3);
    Chest = World.SingleEntity<C_ChestTag>();
  }

  // Opens the chest, as the server does after an ad that was watched.
  void Open() {
    const int id = World.At<C_EntityId>(Chest).EntityId;
    const bool isRepeatable = Content.Map.Chests[0].IsRepeatable;
    Game.SendToClient(ChestEntityChangeNetworkMessage{id, Game.Clock.UtcNow(), !isRepeatable});
    Game.SendToClient(ResponseResourcesPurchaseNetworkMessage{.EntityId = id,
                                                              .Source = PurchasedResourceSource::Chest,
                                                              .PurchasedResource = ItemType::Wood,
                                                              .Amount = 20});
  }
  bool IsShown(const std::string& panel) {
    return Registry.MapView->ParentOf(MapViewKind::Chests).FindByPath("ChestView/Ui/" + panel)->IsActive();
  }
  bool CanBeUsed() { return World.IsEnabled<CS_InteractableColliders>(Chest); }

  WorldPopupsManager Popups;
  Engine::World& World = Game.Client.World;
  Engine::Entity Chest;
};

TEST_F(Chests, StandOpenUntilTheyAreFullAgain) {
  Start(true);
  EXPECT_TRUE(CanBeUsed());
  EXPECT_TRUE(IsShown("Reward"));
  Open();
  EXPECT_TRUE(Until([this] { return !IsShown("Reward"); }));
  EXPECT_FALSE(CanBeUsed());
  EXPECT_FALSE(IsShown("Cooldown")) << "while the lid moves";
  Settle();
  EXPECT_TRUE(IsShown("Cooldown"));
  Play(60);
  EXPECT_TRUE(CanBeUsed());
  EXPECT_TRUE(IsShown("Reward"));
}

TEST_F(Chests, AreNotPaidTwice) {
  Start(true);
  ChestUIController& ui = *World.At<C_ChestView>(Chest).View->Object().FindInTree<ChestUIController>();
  Game.Client.HeroInventory().AddItem(ItemType::Skipit, 9);
  int paid = 0;
  const Engine::Subscription counting = ui.OnTookReward.Subscribe([&](bool) { ++paid; });
  ui.Show(ChestUIController::Panel::Purchase);
  Play(1);
  const auto tap = [&] { ui.Object().FindInTree<PurchaseButtonsView>()->OnPurchase.Publish(true); };
  tap();
  ui.Show({});
  tap();
  EXPECT_EQ(paid, 1);
}

TEST_F(Chests, OfferNothingWhileAMonsterHuntsTheHero) {
  Start(true);
  AddRoomForFights(World);
  World.At<C_Transform>(World.SingleEntity<C_HeroTag>()).Position = World.At<C_Transform>(Chest).Position;
  World.At<C_Interaction>(Chest).State = ProcessState::InProcess;
  World.Enable<C_Interaction>(Chest);
  Game.Changes.AppendChanges<C_Interaction>(Chest);
  Play(1);
  EXPECT_TRUE(IsShown("Place/Purchase"));
  const Engine::Entity monster = World.Create("Monster");
  World.Add<C_MonsterTag>(monster);
  World.Add<C_IsAlive>(monster);
  World.Add<C_Transform>(monster);
  World.Add<C_UnitState>(monster, {UnitState::Attack});
  Play(1);
  EXPECT_FALSE(IsShown("Place/Purchase"));
  World.Enable<C_IsAlive>(monster, false);
  Play(1);
  EXPECT_TRUE(IsShown("Place/Purchase"));
}

// The map is left in the middle of a movement, and the pool hands out the same view again.
TEST_F(Chests, ShowNothingOfTheChestBefore) {
  Start(true);
  Open();
  Play(0.1);
  ManagerFactory::Get<StandardAnimationManager>().Reset();
  KW::PrefabPool::InstanceGlobal().Despawn(World.At<C_ChestView>(Chest).View);
  World.Remove<C_ChestView>(Chest);
  Play(1);
  EXPECT_TRUE(IsShown("Cooldown"));
  EXPECT_FALSE(IsShown("Reward"));
}

TEST_F(Chests, VanishWhenTheyWereFullOnlyOnce) {
  Start(false);
  Open();
  const auto& model = *World.At<C_ChestView>(Chest).View->Object().FindInTree<Engine::Model>();
  EXPECT_TRUE(Until([&] { return model.VisibleShare() < 0.5f; }));
  EXPECT_TRUE(World.IsAlive(Chest));
  Settle();
  EXPECT_FALSE(World.IsAlive(Chest));
  EXPECT_EQ(Registry.MapView->ParentOf(MapViewKind::Chests).ChildCount(), 0u);
}

}  // namespace
}  // namespace Varnholt::Client
