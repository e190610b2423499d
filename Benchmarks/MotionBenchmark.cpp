#include <benchmark/benchmark.h>

#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"

// A thousand things on their way. "Plain" eases the same way in an array.

namespace Engine {
namespace {

constexpr int TweenCount = 1000;
constexpr double FrameTime = 1.0 / 60;

void Tweens_Plain(benchmark::State& state) {
  std::vector<glm::vec3> places(TweenCount);
  float time = 0;
  for (auto _ : state) {
    time += 1e-5f;
    for (glm::vec3& place : places) {
      const float share = time * (2 - time);
      place = glm::vec3(1, 2, 3) * share;
    }
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Tweens_Plain);

void RunningTweens(benchmark::State& state) {
  Application game;
  Scene& scene = game.GetScene();
  Tweens& tweens = game.GetTweens();
  for (int i = 0; i < TweenCount; ++i) MoveTo(scene.Root().AddChild("Object"), glm::vec3(1, 2, 3), 1e9);
  for (auto _ : state) tweens.RunFrame(FrameTime);
}
BENCHMARK(RunningTweens);

void StartAndEnd(benchmark::State& state) {
  Application game;
  Tweens& tweens = game.GetTweens();
  SceneObject& object = game.GetScene().Root().AddChild("Object");
  for (auto _ : state) {
    for (int i = 0; i < TweenCount; ++i) MoveTo(object, glm::vec3(1, 2, 3), FrameTime / 2);
    tweens.RunFrame(FrameTime);
    tweens.RunFrame(FrameTime);
  }
  state.counters["each"] = benchmark::Counter(
      TweenCount, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(StartAndEnd);

}  // namespace
}  // namespace Engine
