/*
 * Times two costs on a big map: the first step of a fresh game, which composes both worlds, and a
 * later update of the server's world alone. Both benchmarks build a TestGame from the same
 * content.
 */
#include <benchmark/benchmark.h>

#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "App/Common/Values/RecalculateValues.h"
#include "Configs/Deposits/ResourceDepositType.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

// A map of a thousand hexes and three thousand objects.
namespace Varnholt::Common {
namespace {

struct BigMap : SmallContent {
  BigMap() {
    Map.HexField.clear();
    Map.ResourceDeposits.clear();
    // Fills 25 rows of 40 hexes: number 85 lands on X 5, Y 2.
    for (int i = 0; i < 1000; ++i) AddHex({i % 40, i / 40});
    Map.CompleteTags();
  }

  void AddHex(HexCoords coords) {
    HexConfig hex = Hex(coords);
    // Rows 1, 4, 7 and so on up to 22 are locked, 320 hexes in all, each with the hex one row
    // before as its parent.
    if (coords.Y % 3 == 1) {
      hex.UnlockerPlatformParentHex = HexCoords(coords.X, coords.Y - 1);
      hex.UnlockPrice = {{ItemType::Wood, 5}};
    }
    Map.HexField.push_back(hex);
    for (int i = 0; i < 3; ++i) {
      ResourceDepositConfig deposit;
      // Ids start at 1, because the list was cleared: the first hex gets 1 to 3.
      deposit.Id = static_cast<int>(Map.ResourceDeposits.size()) + 1;
      deposit.Type = i == 0 ? ResourceDepositType::Ore_01_01 : ResourceDepositType::Tree_01_01;
      deposit.Coords = coords;
      deposit.Offset = {i - 1, 0, i - 1};
      Map.ResourceDeposits.push_back(deposit);
    }
  }
};

void ComposeBothWorlds(benchmark::State& state) {
  BigMap content;
  for (auto _ : state) {
    // Building and destroying the game is not timed, only the step between.
    state.PauseTiming();
    auto game = std::make_unique<TestGame>(content);
    state.ResumeTiming();
    game->Step();
    state.PauseTiming();
    game.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(ComposeBothWorlds)->Unit(benchmark::kMillisecond);

// A frame of one world, with the rules that both worlds share.
void Frame(benchmark::State& state) {
  BigMap content;
  TestGame game(content);
  AddSystems<CoreLogicGroup, S_CooldownUpdate>(game.Server.World);
  AddSystems<PostLogicGroup, S_RecalculateBonusedValueComponentsSystem>(game.Server.World);
  AddSystems<CleanupGroup, S_UnregisterEntity, S_RemoveUnits, S_StatisticChangesCleanUp,
             S_CleanUpOfferPurchasedTag, S_RecalculateDirtyEntitiesCleanup>(game.Server.World);
  // Composes the map before the timing starts.
  game.Step();
  for (auto _ : state) game.Server.World.Update();
}
BENCHMARK(Frame)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Varnholt::Common
