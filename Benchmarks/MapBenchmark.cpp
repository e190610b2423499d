#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Common/Components/Map.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/Records/Json.h"
#include "Tests/Game/GameRun.h"

// The whole game without a screen, on a first island that has 10, 100 and 1,000 hexes more. "Plain" stands
// the same land, trees and rocks into an empty scene and takes them away.

namespace Varnholt {
namespace {

using Engine::JsonValue;

constexpr int Width = 40;

// Every third hex is still to be bought.
JsonValue MakeHex(int x, int y) {
  JsonValue hex =
      JsonValue::Object{{"Coords", fmt::format("{}_{}", x, y)}, {"BiomeId", "Meadow"}, {"TileId", "Grass"}};
  if (y % 3 == 2) {
    hex["UnlockerPlatformParentHex"] = fmt::format("{}_{}", x, y - 1);
    hex["UnlockPrice"].Append(JsonValue::Object{{"ItemType", "Wood"}, {"Amount", 5}});
  }
  return hex;
}

JsonValue MakeDeposit(const std::string& hex, const char* type, int id, double x) {
  return JsonValue::Object{{"Id", id}, {"Type", type}, {"Coords", hex}, {"Offset", JsonValue::List{x, 0, 1}}};
}

void Enlarge(const std::filesystem::path& file, int hexes) {
  JsonValue map = Engine::ParseJsonFile(file);
  for (int i = 0; i < hexes; ++i) {
    const JsonValue hex = map["HexField"].Append(MakeHex(10 + i % Width, 10 + i / Width));
    const std::string& coords = *hex.Find("Coords")->As<std::string>();
    const int id = 1000 + i * 2;
    map["ResourceDeposits"].Append(MakeDeposit(coords, "Tree_01_01", id, 1.5));
    map["ResourceDeposits"].Append(MakeDeposit(coords, "Ore_01_01", id + 1, -1.5));
    map["Decors"].Append(JsonValue::Object{{"Type", "Flower"}, {"Coords", coords}});
  }
  std::ofstream(file) << Engine::PrintJson(map);
}

struct Player {
  explicit Player(benchmark::State& state) {
    std::filesystem::copy(ProjectFile("Content"), Content(), std::filesystem::copy_options::recursive);
    Enlarge(Content() / "maps/planet02.json", static_cast<int>(state.range(0)));
  }

  std::filesystem::path Content() const { return Folder.Path() / "Content"; }
  void Begin() {
    std::filesystem::remove_all(Folder.Path() / "Save");
    std::filesystem::create_directory(Folder.Path() / "Save");
    Game.emplace(Folder.Path() / "Save", 0, Content());
    if (!Game->Play()) throw std::runtime_error("The game does not begin");
    Game->Wait(1);
  }
  void GoTo(const Common::FullIdTag& place) {
    Common::ManagerFactory::Get<Client::TeleportationManager>().Teleport(place);
    Game->Until([this] { return !Game->Client(); });
    Game->Play();
  }

  Engine::TemporaryFolder Folder;
  std::optional<GameRun> Game;
};

void Sizes(benchmark::internal::Benchmark* benchmark) {
  benchmark->Arg(10)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();
}

void ComeAndGo_Plain(benchmark::State& state) {
  Engine::Application game({ProjectFile("Content")});
  std::vector<Engine::AssetRef<Engine::Prefab>> things;
  for (const char* const name : {"Hex", "Tree", "Rock", "Decor_Flower"})
    things.push_back(game.GetAssets().Get<Engine::Prefab>(name));
  for (auto _ : state) {
    Engine::SceneObject& land = game.GetScene().Root().AddChild("Land");
    for (int i = 0; i < state.range(0); ++i) {
      for (const Engine::AssetRef<Engine::Prefab>& thing : things) thing->Instantiate(land);
    }
    land.Destroy();
    game.RunFrame(1.0 / 60);
  }
}
BENCHMARK(ComeAndGo_Plain)->Apply(Sizes);

// A new game, a second of play, and the end.
void BeginAndQuit(benchmark::State& state) {
  Player player(state);
  for (auto _ : state) {
    player.Begin();
    player.Game.reset();
  }
}
BENCHMARK(BeginAndQuit)->Apply(Sizes);

void TravelAway(benchmark::State& state) {
  Player player(state);
  player.Begin();
  const auto leave = [&] { player.GoTo({"cave01", Common::ObjectType::SpawnPoint, "entrance"}); };
  const auto comeBack = [&] {
    player.GoTo({"planet02", Common::ObjectType::SpawnPoint, "cave"});
    player.Game->Wait(1);
  };
  // The first time the opening scene has to end before.
  leave();
  comeBack();
  for (auto _ : state) {
    leave();
    state.PauseTiming();
    comeBack();
    state.ResumeTiming();
  }
}
BENCHMARK(TravelAway)->Apply(Sizes);

// As many rules as both worlds have; each looks whether there is anything for it.
void Frame_Plain(benchmark::State& state) {
  struct Rule {
    virtual ~Rule() = default;
    virtual void Run() {
      for (int& thing : Things) ++thing;
    }
    std::vector<int> Things;
  };
  std::vector<std::unique_ptr<Rule>> rules(200);
  for (std::unique_ptr<Rule>& rule : rules) rule = std::make_unique<Rule>();
  for (auto _ : state) {
    for (const std::unique_ptr<Rule>& rule : rules) rule->Run();
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Frame_Plain)->Unit(benchmark::kMicrosecond);

// All systems of both worlds, and all that is seen.
void Frame(benchmark::State& state) {
  Player player(state);
  player.Begin();
  for (auto _ : state) player.Game->Frame();
}
BENCHMARK(Frame)->Apply(Sizes)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Varnholt
