#include <benchmark/benchmark.h>

#include "Engine/App/Application.h"
#include "Engine/App/Display.h"
#include "Engine/Scene/Prefab.h"
#include "Tests/ProjectFile.h"

// Whole frames of the test island. "Empty" is the same loop with nothing in it.

namespace Engine {
namespace {

constexpr double FrameTime = 1.0 / 60;

void Frame(benchmark::State& state, const char* scene) {
  Application game({ProjectFile("Content")});
  if (scene) game.GetAssets().Get<Prefab>(scene)->Instantiate(game.GetScene().Root());
  for (auto _ : state) game.RunFrame(FrameTime);
}
BENCHMARK_CAPTURE(Frame, Empty, nullptr);
BENCHMARK_CAPTURE(Frame, Island, "TestIsland");

void DrawnFrame(benchmark::State& state, const char* scene) {
  Application game({ProjectFile("Content")});
  game.GetScreen().Resize({720, 1280});
  Display display("Benchmark", {720, 1280}, GraphicsWindow::Place::Offscreen);
  if (scene) game.GetAssets().Get<Prefab>(scene)->Instantiate(game.GetScene().Root());
  game.ShowOn(&display);
  for (auto _ : state) {
    game.RunFrame(FrameTime);
    display.Present();
  }
}
BENCHMARK_CAPTURE(DrawnFrame, Empty, nullptr)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(DrawnFrame, Island, "TestIsland")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace Engine
