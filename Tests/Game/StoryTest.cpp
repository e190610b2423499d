#include <gtest/gtest.h>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Server/Quests/ActiveQuest.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Quests/QuestTreeConfig.h"
#include "Tests/Game/GameRun.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

Engine::World& ServerOf(GameRun& game) {
  return *game.App.GetWorlds().Find("ServerWorld");
}

void OpenAllChests(GameRun& game) {
  for (auto [chest, id] : ServerOf(game).Query<const C_EntityId>().With<C_ChestTag>())
    SendToOtherSide(*game.Client(), RequestResourcePurchaseNetworkMessage{
                                        .EntityId = id.EntityId, .Source = PurchasedResourceSource::Chest});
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

TEST(Story, GoesOnWhateverTheHeroHasOpenedBefore) {
  const Engine::TemporaryFolder folder;
  {
    GameRun game(folder.Path());
    ASSERT_TRUE(game.Play());
    ManagerFactory::Get<Client::TeleportationManager>().Teleport(
        {"planet03", ObjectType::SpawnPoint, "start"});
    game.Until([&] { return !game.Client(); });
    ASSERT_TRUE(game.Play());
    OpenAllChests(game);
  }
  GameRun game(folder.Path(), 1);
  ASSERT_TRUE(game.Play());
  for (const char* const quest : {"saw_rose_planks", "find_bridge_chest"}) {
    Begin(ServerOf(game), quest);
    EXPECT_TRUE(game.Until([&] { return IsDone(ServerOf(game)); }, 10)) << quest;
  }
}

}  // namespace
}  // namespace Varnholt
