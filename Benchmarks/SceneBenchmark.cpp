#include <benchmark/benchmark.h>

#include "Engine/Scene/Scene.h"
#include "Engine/Scene/SceneObject.h"

// Ten thousand objects, a tenth of which move in each frame. "Plain" computes the same matrices in an array.

namespace Engine {
namespace {

constexpr int ObjectCount = 10000;
constexpr int MovingEach = 10;

void Move_Plain(benchmark::State& state) {
  std::vector<glm::vec3> places(ObjectCount);
  std::vector<glm::mat4> matrices(ObjectCount, glm::mat4(1));
  float sum = 0;
  for (auto _ : state) {
    for (size_t i = 0; i < places.size(); i += MovingEach) {
      places[i].x += 0.1f;
      matrices[i][3] = glm::vec4(places[i], 1);
    }
    for (const glm::mat4& matrix : matrices) sum += matrix[3].x;
  }
  benchmark::DoNotOptimize(sum);
}
BENCHMARK(Move_Plain);

// `depth` objects stand on one another, as the parts of a model do.
void Move(benchmark::State& state) {
  const int64_t depth = state.range(0);
  Scene scene;
  std::vector<SceneObject*> objects;
  SceneObject* parent = &scene.Root();
  for (int i = 0; i < ObjectCount; ++i) {
    if (i % depth == 0) parent = &scene.Root();
    objects.push_back(parent = &parent->AddChild("Object"));
  }
  float sum = 0;
  for (auto _ : state) {
    for (size_t i = 0; i < objects.size(); i += MovingEach) {
      Transform& transform = objects[i]->GetTransform();
      transform.SetLocalPosition(transform.LocalPosition() + glm::vec3(0.1f, 0, 0));
    }
    for (const SceneObject* const object : objects) sum += object->GetTransform().ToWorld()[3].x;
    scene.RunFrame();
    scene.DestroyMarked();
  }
  benchmark::DoNotOptimize(sum);
}
BENCHMARK(Move)->Arg(1)->Arg(5);

}  // namespace
}  // namespace Engine
