#include <gmock/gmock.h>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/TimeRift/TimeRiftInfoWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/ContractMessages.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Server/Quests/ActiveQuest.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Scenarios/ScenarioStates.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Quests/QuestTreeConfig.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Tests/Game/GameRun.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

Engine::World& ServerOf(GameRun& game) {
  return *game.App.GetWorlds().Find("ServerWorld");
}

void OpenAllChests(GameRun& game) {
  for (auto [chest, id, offer] :
       ServerOf(game).Query<const C_EntityId, const C_ResourcePurchasing>().With<C_ChestTag>())
    SendToOtherSide(*game.Client(),
                    RequestResourcePurchaseNetworkMessage{.EntityId = id.EntityId,
                                                          .Source = PurchasedResourceSource::Chest,
                                                          .PromisedByAd = offer.PurchaseByAds});
  game.Wait(1);
}

void Begin(Engine::World& server, const std::string& quest) {
  const QuestTreeConfig& tree = *server.Single<C_QuestTreeConfig>().Config;
  QuestLocator place = QuestLocator::ZeroLocator();
  while (tree.GetQuestConfig(place)->DescriptionKey != quest) ASSERT_TRUE(tree.GetNextQuest(place)) << quest;
  Server::SetActiveQuest(server, place);
}

// Its saw brings planks meanwhile.
bool IsDone(Engine::World& server) {
  ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(
      Server::Transaction::Gain({ItemType::Plank, 1}));
  return server.At<C_QuestState>(server.SingleEntity<C_ActiveQuestTag>()).State == QuestState::Completed;
}

// Four planks were there before the quest, and have been spent since. The saw makes the others.
TEST(Story, CountsWhatWasMadeWhileThePlayerWasAway) {
  const Engine::TemporaryFolder folder;
  {
    GameRun game(folder.Path());
    ASSERT_TRUE(game.Play());
    Engine::World& server = ServerOf(game);
    auto& transactions = ManagerFactory::Get<Server::ServerTransactionManager>();
    for (const ItemAmount& item : {ItemAmount{ItemType::Wood, 1000}, ItemAmount{ItemType::Plank, 4}})
      transactions.ApplyTransactionImmediate(Server::Transaction::Gain(item));
    Begin(server, "saw_planks");
    const int wanted =
        server.At<C_QuestConfig>(server.SingleEntity<C_ActiveQuestTag>()).Config->FullQuestProgress();
    ASSERT_TRUE(transactions.Take({{ItemType::Plank, 4}}));
    for (auto [saw, id] : server.Query<const C_EntityId>().With<C_ConverterTag>()) {
      server.Add<C_ContractProcessAvailableTag>(saw);
      SendToOtherSide(*game.Client(), ContractStartRequestNetworkMessage{id.EntityId, 0, wanted - 4});
    }
    game.Wait(0.1);
  }
  GameRun game(folder.Path(), 1);
  ASSERT_TRUE(game.Play());
  game.Wait(0.1);
  Engine::World& server = ServerOf(game);
  EXPECT_EQ(server.At<C_QuestState>(server.SingleEntity<C_ActiveQuestTag>()).State, QuestState::Completed);
}

TEST(Story, GoesOnWhateverTheHeroHasOpenedBefore) {
  const Engine::TemporaryFolder folder;
  {
    GameRun game(folder.Path());
    ASSERT_TRUE(game.Play());
    ASSERT_TRUE(game.Travel("planet03", "start"));
    OpenAllChests(game);
  }
  GameRun game(folder.Path(), 1);
  ASSERT_TRUE(game.Play());
  for (const char* const quest : {"saw_rose_planks", "find_bridge_chest"}) {
    Begin(ServerOf(game), quest);
    EXPECT_TRUE(game.Until([&] { return IsDone(ServerOf(game)); }, 10)) << quest;
  }
}

// The player leaves while two scenes still wait for another one: that of a switch, and one that brings
// planks.
TEST(Story, GivesOnceWhatScenesOwe) {
  const Engine::TemporaryFolder folder;
  constexpr int Planks = 6;
  std::vector<int> tokens;
  const auto play = [](GameRun& game) {
    auto gift = std::make_shared<GiveResourceFromObject_ScenarioPhaseConfig>();
    gift->Resources = {{ItemType::Plank, Planks}};
    for (const auto& scene : game.Design().ScenariosConfig.Scenarios) {
      if (scene->Id == "SunTreeInSight") scene->Phases = {gift};
    }
    return game.Play();
  };
  const auto tokensOf = [](GameRun& game) {
    const std::vector<int>* const owned = GetHeroInventory(ServerOf(game)).GetDataItems(ItemType::Token);
    return owned ? *owned : std::vector<int>();
  };
  {
    GameRun game(folder.Path());
    ASSERT_TRUE(play(game));
    tokens = tokensOf(game);
    tokens.push_back(TokenRegistry::GetIntToken("cave_gate"));
    ASSERT_TRUE(game.Travel("cave01", "entrance"));
    Engine::World& server = ServerOf(game);
    const int gate = server.At<C_EntityId>(server.SingleEntity<C_InteractionButtonTag>()).EntityId;
    SendToOtherSide(*game.Client(), RequestInteractionWithButtonNetworkMessage{gate});
    Server::ListStartedScenario(server, "SunTreeInSight");
    game.Wait(0.1);
  }
  for (const int hour : {1, 2}) {
    GameRun game(folder.Path(), hour);
    ASSERT_TRUE(play(game));
    game.Wait(0.1);
    EXPECT_THAT(tokensOf(game), testing::UnorderedElementsAreArray(tokens));
    EXPECT_EQ(GetHeroInventory(ServerOf(game)).GetItemAmount(ItemType::Plank), Planks);
  }
}

TEST(Story, OpensTheLastDoorOnceAllIsSaid) {
  const Engine::TemporaryFolder folder;
  std::string lastMap;
  {
    GameRun game(folder.Path());
    lastMap = game.Design().PlanetsConfig.Planets.back().MainLocation;
    ASSERT_TRUE(game.Play());
    ASSERT_TRUE(game.Travel(lastMap, "start"));
    Begin(ServerOf(game), "calm_rift_thing");
    game.Wait(1);
  }
  GameRun game(folder.Path(), 1);
  ASSERT_TRUE(game.Play());
  game.Wait(1);
  ManagerFactory::Get<Client::ClientGameManager>().State.ForcedGameplay = false;

  // The hero has run into the ring before the door.
  Engine::World& world = *game.Client();
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  const Engine::Entity door = FindObjectByFullIdTag(world, {lastMap, ObjectType::Obstacle, "time_portal"});
  world.At<C_Transform>(hero).Position =
      world.At<CS_InteractableColliders>(door).at(0).Collider.Transform.Position;
  Client::UpdateHeroColliders(world, hero);
  Begin(ServerOf(game), "reach_time_door");
  const auto& ui = ManagerFactory::Get<Client::UIManager>();
  ASSERT_TRUE(game.Until([&] { return ui.Find<Client::DialogViewController>()->IsTalking(); }, 5));
  game.Wait(1);
  EXPECT_FALSE(ui.Windows.IsOpened<Client::TimeRiftInfoWindow>());
}

TEST(Story, LeavesNoPlanetUnfinished) {
  const Engine::TemporaryFolder folder;
  const auto expectWhole = [](GameRun& game) {
    for (auto [planet, progress] : game.Client()->Query<const C_PlanetProgress>())
      EXPECT_EQ(progress.CurrentProgress, 1) << game.Client()->NameOf(planet);
  };
  {
    GameRun game(folder.Path());
    ASSERT_TRUE(game.Play());
    Engine::World& server = ServerOf(game);
    const QuestTreeConfig& tree = *server.Single<C_QuestTreeConfig>().Config;
    QuestLocator last = QuestLocator::ZeroLocator();
    for (QuestLocator next = last; tree.GetNextQuest(next);) last = next;
    Server::SetActiveQuest(server, last);
    Server::SetQuestState(server, server.SingleEntity<C_ActiveQuestTag>(), QuestState::Completed);
    SendToOtherSide(*game.Client(), CollectQuestRewardRequestNetworkMessage{});
    game.Wait(1);
    expectWhole(game);
  }
  GameRun game(folder.Path());
  ASSERT_TRUE(game.Play());
  expectWhole(game);
}

}  // namespace
}  // namespace Varnholt
