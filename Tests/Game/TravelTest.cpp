#include <gtest/gtest.h>

#include "App/Common/Components/Map.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/Core/Clock.h"
#include "Tests/Disasters.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

struct Traveller {
  // Two copies of a save that are of the same second could not be told apart.
  Traveller(const std::filesystem::path& data, int day) : Game(data) {
    Engine::Clock& clock = Game.App.GetClock();
    clock.SetUtc(clock.UtcNow() + Engine::TimeSpan::FromDays(day));
    Game.Play();
  }

  Engine::World& Server() { return *Game.App.GetWorlds().Find("ServerWorld"); }
  std::string Map() { return Server().Single<C_CurrentMapConfig>().MapConfig->Id; }
  int Wood() { return GetHeroInventory(Server()).GetItemAmount(ItemType::Wood); }

  void FindWood() {
    ManagerFactory::Get<Server::ServerTransactionManager>().ApplyTransactionImmediate(
        Server::Transaction::Gain({ItemType::Wood, 5}));
    Game.Wait(0.1);
  }

  GameRun Game;
};

struct Target {
  std::string Map, Place;
};

TEST(Travel, KeepsWhatTheHeroHasHoweverTheGameEnds) {
  Engine::TemporaryFolder folder;
  int wood = 0, day = 0;
  for (const bool isKilled : {false, true}) {
    for (const Target& target : {Target{"cave01", "entrance"}, {"planet02", "cave"}, {"planet03", "start"}}) {
      SCOPED_TRACE(target.Map + (isKilled ? ", killed" : ", closed"));
      const auto travel = [&](const std::function<void()>& report) {
        Traveller hero(folder.Path(), day);
        hero.FindWood();
        hero.Game.Travel(target.Map, target.Place);
        hero.FindWood();
        report();
        while (isKilled) hero.Game.Frame();
      };
      if (isKilled) {
        Engine::RunAndKill(1, travel);
      } else {
        travel([] {});
      }
      wood += 10;
      Traveller hero(folder.Path(), ++day);
      EXPECT_EQ(hero.Map(), target.Map);
      EXPECT_EQ(hero.Wood(), wood);
      ++day;
    }
  }
}

}  // namespace
}  // namespace Varnholt
