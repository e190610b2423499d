#include <gmock/gmock.h>
#include <sys/mman.h>

#include <cstdlib>
#include <random>

#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Main/Play/Errands.h"
#include "Tests/Disasters.h"
#include "Tests/Game/GameRun.h"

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

// Of all that has a place in the save.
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
  std::map<std::string, int> ids;
  for (int kill = 0; kill < kills; ++kill) {
    SCOPED_TRACE(kill);
    const int frames = 1 + static_cast<int>(chance() % 400);
    Engine::RunAndKill(
        frames, [&](const auto& report) { PlayOn(folder.Path(), kill, report, gathered); },
        static_cast<int>(chance() % 1000));

    GameRun game(folder.Path(), kill + 0.5);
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

}  // namespace
}  // namespace Varnholt
