#include <benchmark/benchmark.h>

#include "Engine/App/Application.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Text.h"
#include "Tests/ProjectFile.h"

// A list of two thousand elements. "Plain" places as many boxes below one another in an array.

namespace Engine {
namespace {

constexpr int RowCount = 500;

// Each row is a card with four elements.
struct Interface {
  Application Game{{ProjectFile("Content")}};
  SceneObject* List;
  std::vector<Rect*> Rects;

  Interface() {
    const std::filesystem::path file = std::filesystem::temp_directory_path() / "InterfaceBenchmark.json";
    std::ofstream(file) << R"({
      "name": "Screen", "Canvas": {},
      "children": [{"name": "List", "Rect": {"Top": 0, "FitsHeight": true}, "VerticalGroup": {"Spacing": 4}}]})";
    const AssetRef<Prefab> row = Game.GetAssets().Get<Prefab>("Button");
    List = Prefab(Game.GetAssets(), file).Instantiate(Game.GetScene().Root()).FindByPath("List");
    for (int i = 0; i < RowCount; ++i) row->Instantiate(*List).AddChild("Field").AddChild("Mark");
    std::filesystem::remove(file);
    for (SceneObject* const object : List->Subtree()) Rects.push_back(&Rect::Of(*object));
    Show();
  }
  void Show() {
    Game.GetInterface().RunFrame({});
    benchmark::DoNotOptimize(Game.GetInterface().Paint());
  }
  float ReadAll() const {
    float sum = 0;
    for (Rect* const rect : Rects) sum += rect->OnScreen().Min.y;
    return sum;
  }
};

void Layout_Plain(benchmark::State& state) {
  std::vector<Bounds> boxes(RowCount * 4);
  for (auto _ : state) {
    float top = 0;
    for (Bounds& box : boxes) {
      box = {{0, top - 88}, {276, top}};
      top -= 92;
    }
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Layout_Plain);

void Idle(benchmark::State& state) {
  Interface shown;
  for (auto _ : state) shown.Show();
}
BENCHMARK(Idle);

void OneTextChanges(benchmark::State& state) {
  Interface shown;
  Text& text = *shown.List->FindInTree<Text>();
  int count = 0;
  for (auto _ : state) {
    text.SetText(std::to_string(++count));
    benchmark::DoNotOptimize(text.PreferredWidth());
    shown.Show();
  }
}
BENCHMARK(OneTextChanges);

void AllMove(benchmark::State& state) {
  Interface shown;
  float height = 88;
  for (auto _ : state) {
    Rect::Of(shown.List->Child(0)).SetHeight(height = height == 88 ? 90 : 88);
    benchmark::DoNotOptimize(shown.ReadAll());
  }
}
BENCHMARK(AllMove);

}  // namespace
}  // namespace Engine
