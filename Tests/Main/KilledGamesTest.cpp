#include <gmock/gmock.h>
#include <sys/mman.h>

#include <cstdlib>
#include <random>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Saves/FeatureSaves.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Main/Play/Errands.h"
#include "Tests/Disasters.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

constexpr ItemType GatheredTypes[] = {ItemType::Wood, ItemType::Coraluma};

// All that the hero ever gathered: it lies in his bag and on the platforms, or has become land.
int Gathered(Engine::World& server) {
  int sum = 0;
  const auto countIn = [&](Engine::Entity entity) {
    const Inventory& inventory = *server.At<C_Inventory>(entity).Inventory;
    for (const ItemType type : GatheredTypes) sum += inventory.GetItemAmount(type);
  };
  for (auto [hero] : server.Query<>().With<C_HeroTag>()) countIn(hero);
  const C_HexesCache& hexes = server.Single<C_HexesCache>();
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  for (const HexConfig& land : config.GetMapConfig("planet02").HexField) {
    if (!land.IsLocked()) continue;
    const Engine::Entity hex = hexes.Find(land.Coords.ToId());
    if (server.Has<C_LockableLockState_Locked>(hex)) {
      countIn(server.At<C_UnlockerLink>(hex).UnlockerEntity);
    } else {
      for (const ItemAmountSerializable& part : land.UnlockPrice) {
        if (std::ranges::count(GatheredTypes, part.ItemType) > 0) sum += part.Amount;
      }
    }
  }
  return sum;
}

// The numbers of all entities that have a place in the save.
std::map<std::string, int> EntityIds(Engine::World& server) {
  std::map<std::string, int> ids;
  std::set<int> taken;
  for (auto [entity, id] : server.Query<const C_EntityId>().None<C_DecorTag, C_OfferObjectTag>()) {
    EXPECT_TRUE(taken.insert(id.EntityId).second) << server.NameOf(entity);
    ids.emplace(server.NameOf(entity), id.EntityId);
  }
  return ids;
}

// Plays on, and tells what was gathered after each frame.
void PlayOn(const std::filesystem::path& data, double hour, const std::function<void()>& report,
            std::atomic<int>& gathered) {
  GameRun game(data, hour);
  game.Play();
  Engine::World& server = *game.App.GetWorlds().Find("ServerWorld");
  Worker worker(game.App);
  for (const char* const land : {"0_1", "1_1", "-1_1", "0_2", "1_2", "-2_1", "1_3", "2_1", "0_3"}) {
    while (!Open(worker, land)) {
      game.Frame();
      gathered = Gathered(server);
      report();
    }
  }
}

TEST(KilledGames, GoOnWithAllThatThePlayerHad) {
  const char* const wish = std::getenv("VARNHOLT_KILLS");
  const int kills = wish != nullptr ? std::atoi(wish) : 10;
  Engine::TemporaryFolder folder;
  auto& gathered = *new (mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE,
                              MAP_SHARED | MAP_ANONYMOUS, -1, 0)) std::atomic<int>(0);
  std::minstd_rand chance(7);
  std::filesystem::path data;
  std::map<std::string, int> ids;
  for (int kill = 0; kill < kills; ++kill) {
    SCOPED_TRACE(kill);
    // Later there would be no land left to work for.
    if (kill % 100 == 0) {
      data = folder.Path() / std::to_string(kill);
      std::filesystem::create_directory(data);
      gathered = 0;
      ids.clear();
    }
    const int frames = 1 + static_cast<int>(chance() % 400);
    Engine::RunAndKill(
        frames, [&](const auto& report) { PlayOn(data, kill, report, gathered); },
        static_cast<int>(chance() % 1000));

    GameRun game(data, kill + 0.5);
    ASSERT_TRUE(game.Play());
    Engine::World& server = *game.App.GetWorlds().Find("ServerWorld");
    // The last frame may have been cut off between saving and telling.
    constexpr int OneBlow = 4;
    EXPECT_THAT(Gathered(server),
                testing::AllOf(testing::Ge(gathered.load()), testing::Le(gathered + OneBlow)));
    if (ids.empty()) ids = EntityIds(server);
    // The platforms of open land are gone.
    EXPECT_THAT(EntityIds(server), testing::IsSubsetOf(ids));
  }
  EXPECT_GT(gathered, 0);
}

int CountRestarts() {
  return ManagerFactory::Get<Server::StorageManager>().Load<TimeRiftSerializable>().RestartAmount;
}

// The hero gets land and wood, which he loses again when he begins anew.
void BeginAnew(GameRun& game, const std::function<void()>& report) {
  game.Play();
  Worker worker(game.App);
  while (!Open(worker, "0_1")) game.Frame();
  ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(
      Server::Transaction::Gain({ItemType::Wood, 7}));
  game.Wait(0.1);
  ManagerFactory::Get<Client::ClientGameManager>().RequestPrepareToTimeRift();
  for (const int before = CountRestarts(); CountRestarts() == before;) {
    game.Frame();
    report();
  }
}

TEST(KilledGames, BeginAnewAsAWholeOrNotAtAll) {
  Engine::TemporaryFolder folder;
  {
    GameRun game(folder.Path());
    game.Play();
    ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(
        Server::Transaction::Gain({ItemType::RiftShard, 100}));
    game.Wait(0.1);
    ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
        RequestTimeRiftBonusUpgradeNetworkMessage{TieredBonusType::TimeRiftHP, 1});
    BeginAnew(game, [] {});
  }
  int restarts = 1;
  constexpr int Kills = 8;
  for (int kill = 0; kill < Kills; ++kill) {
    SCOPED_TRACE(kill);
    // The first kills come before the reset, the last after it.
    Engine::RunAndKill(
        1,
        [&](const auto& report) {
          GameRun game(folder.Path(), kill);
          BeginAnew(game, report);
          game.Wait(5);
        },
        kill * kill * 500);

    GameRun game(folder.Path(), kill + 0.5);
    ASSERT_TRUE(game.Play());
    Engine::World& server = *game.App.GetWorlds().Find("ServerWorld");
    const int before = std::exchange(restarts, CountRestarts());
    const bool isNew = restarts != before;
    EXPECT_EQ(
        server.Has<C_LockableLockState_Locked>(server.Single<C_HexesCache>().Find(HexCoords{0, 1}.ToId())),
        isNew);
    EXPECT_EQ(GetHeroInventory(server).GetItemAmount(ItemType::Wood) == 0, isNew);
    EXPECT_EQ(server.Single<C_TimeRiftFeatureData>().CurrentBonusTiers[TieredBonusType::TimeRiftHP], 1);
    const C_MaxHP& health = server.At<C_MaxHP>(server.SingleEntity<C_HeroTag>());
    const BonusesConfig& bonuses = game.Design().BonusesConfig;
    EXPECT_EQ(health.Value,
              health.Base + bonuses.GetTieredBonusForTier(TieredBonusType::TimeRiftHP, 1)->BonusValue);
    EntityIds(server);
  }
  EXPECT_GT(restarts, 1);
}

}  // namespace
}  // namespace Varnholt
