/*
 * Measures the entity system of the engine: walking over components, single changes to entities,
 * recorded commands and many small systems. FilledWorld provides 10,000 entities to visit, either
 * fresh, worn by an hour of changes or mixed with switched-off ones. Change times one operation
 * and undoes it off the clock. Worlds are filled before the timed loops, and the functions that do
 * the work, Regenerate and Move, are shared with the plain versions, so that the difference lies
 * in how the data is reached.
 */
#include <benchmark/benchmark.h>

#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"
#include "Engine/Ecs/CommandBuffer.h"

// What entities, components and systems cost. "Plain" is the same work on plain arrays: compare the two
// within one run.

namespace Engine {
namespace {

constexpr int EntityCount = 10000;

// Enableable lets a thing keep the component while it is switched off, which PartlyOff and the
// Switch benchmark rely on.
struct C_Health {
  static constexpr auto Kind = Enableable;
  float Current = 0, Max = 100, Regeneration = 0.1f;
};
struct C_Position {
  float X = 0, Y = 0, Z = 0;
};
struct C_Speed {
  static constexpr auto Kind = Enableable;
  float X = 1, Y = 1, Z = 1;
};

// Health grows from 0 to 100 in about a thousand rounds. After that the sum is still computed and
// capped, so the work stays the same however long the benchmark runs.
void Regenerate(C_Health& health) {
  health.Current = std::min(health.Current + health.Regeneration, health.Max);
}
void Move(C_Position& position, const C_Speed& speed) {
  position.X += speed.X;
  position.Y += speed.Y;
  position.Z += speed.Z;
}

void OneComponent_Plain(benchmark::State& state) {
  std::vector<C_Health> healths(EntityCount);
  for (auto _ : state) {
    for (C_Health& health : healths) Regenerate(health);
    // Makes the compiler treat the memory as used, or it could drop writes that nobody reads.
    benchmark::ClobberMemory();
  }
}
BENCHMARK(OneComponent_Plain);

void TwoComponents_Plain(benchmark::State& state) {
  std::vector<C_Position> positions(EntityCount);
  std::vector<C_Speed> speeds(EntityCount);
  for (auto _ : state) {
    for (size_t i = 0; i < positions.size(); ++i) Move(positions[i], speeds[i]);
    benchmark::ClobberMemory();
  }
}
BENCHMARK(TwoComponents_Plain);

Entity CreateThing(World& world) {
  const Entity thing = world.Create("Thing");
  world.Add<C_Health>(thing);
  world.Add<C_Position>(thing);
  world.Add<C_Speed>(thing);
  return thing;
}

// States in which a world may be; the number of entities to visit is the same in all.
enum class Past { New, Hour, PartlyOff };

struct FilledWorld {
  Clock Time;
  World Itself{"Benchmark", Time};
  std::vector<Entity> Things;
  Random Chance;

  // With PartlyOff about three things in ten are switched off and not counted, so the loop goes on
  // until 10,000 are left on. Things then holds some 14,300 entities. In the other two states it
  // holds exactly EntityCount.
  explicit FilledWorld(Past past) {
    for (int visited = 0; visited < EntityCount; ++visited) {
      Things.push_back(CreateThing(Itself));
      if (past != Past::PartlyOff || !Chance.Percent(30)) continue;
      // Both components go off together, so that a query for either of them visits the same 10,000
      // things.
      Itself.Enable<C_Health>(Things.back(), false);
      Itself.Enable<C_Speed>(Things.back(), false);
      --visited;
    }
    if (past == Past::Hour) PassAnHour();
  }

  // Each second thirty things lose a component and get it back, one passes by, and another is replaced.
  void PassAnHour() {
    // Gives a reference into Things, so that a replaced entity can be overwritten in its place.
    const auto pick = [this]() -> Entity& { return Things[Chance.Range(0, EntityCount)]; };
    // Makes 108,000 removals with as many additions, and replaces 3,600 things. The number of
    // entities ends as it began, but their components have been moved in and out of storage many
    // times.
    for (int second = 0; second < 3600; ++second) {
      for (int i = 0; i < 30; ++i) {
        const Entity thing = pick();
        Itself.Remove<C_Speed>(thing);
        Itself.Add<C_Speed>(thing);
      }
      Itself.Destroy(CreateThing(Itself));
      Entity& replaced = pick();
      Itself.Destroy(replaced);
      // Puts the new entity into the slot of the destroyed one, or later rounds could pick an
      // entity that no longer exists.
      replaced = CreateThing(Itself);
    }
  }
};

void OneComponent(benchmark::State& state, Past past) {
  FilledWorld world(past);
  for (auto _ : state) {
    for (auto [entity, health] : world.Itself.Query<C_Health>()) Regenerate(health);
    benchmark::ClobberMemory();
  }
}
BENCHMARK_CAPTURE(OneComponent, New, Past::New);
BENCHMARK_CAPTURE(OneComponent, AfterAnHour, Past::Hour);
BENCHMARK_CAPTURE(OneComponent, PartlyOff, Past::PartlyOff);

void TwoComponents(benchmark::State& state, Past past) {
  FilledWorld world(past);
  for (auto _ : state) {
    for (auto [entity, position, speed] : world.Itself.Query<C_Position, const C_Speed>()) {
      Move(position, speed);
    }
    benchmark::ClobberMemory();
  }
}
BENCHMARK_CAPTURE(TwoComponents, New, Past::New);
BENCHMARK_CAPTURE(TwoComponents, AfterAnHour, Past::Hour);
BENCHMARK_CAPTURE(TwoComponents, PartlyOff, Past::PartlyOff);

// "each" is the time of one change; what prepares it is not counted.
using Action = void (*)(World&, Entity&);
// `prepare` has to bring each thing into the state that `change` expects, in every round: before
// Add, for example, C_Speed is removed, since CreateThing has given it to all. Both get the entity
// by reference, because creating writes a new one into the list.
void Change(benchmark::State& state, Action change, Action prepare) {
  FilledWorld world(Past::New);
  for (auto _ : state) {
    state.PauseTiming();
    for (Entity& thing : world.Things) prepare(world.Itself, thing);
    state.ResumeTiming();
    for (Entity& thing : world.Things) change(world.Itself, thing);
  }
  // Turns the rate of changes upside down into the time of one: a round of 1 ms for 10,000 things
  // gives 100 ns.
  state.counters["each"] = benchmark::Counter(
      EntityCount, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}

// Things of their own on the heap, with a name and the same three components.
void DestroyWithThreeComponents_Plain(benchmark::State& state) {
  struct Thing {
    std::string Name = "Thing";
    std::unique_ptr<C_Health> Health = std::make_unique<C_Health>();
    std::unique_ptr<C_Position> Position = std::make_unique<C_Position>();
    std::unique_ptr<C_Speed> Speed = std::make_unique<C_Speed>();
  };
  std::vector<std::unique_ptr<Thing>> things(EntityCount);
  for (auto _ : state) {
    state.PauseTiming();
    // The pointers are empty again after each timed round, so nothing is freed here.
    for (std::unique_ptr<Thing>& thing : things) thing = std::make_unique<Thing>();
    state.ResumeTiming();
    for (std::unique_ptr<Thing>& thing : things) thing.reset();
  }
}
BENCHMARK(DestroyWithThreeComponents_Plain);

void Create(World& world, Entity& thing) {
  thing = world.Create("Thing");
}
void CreateFull(World& world, Entity& thing) {
  thing = CreateThing(world);
}
void Destroy(World& world, Entity& thing) {
  world.Destroy(thing);
}
void Add(World& world, Entity& thing) {
  world.Add<C_Speed>(thing, {1, 2, 3});
}
void Remove(World& world, Entity& thing) {
  world.Remove<C_Speed>(thing);
}
void Get(World& world, Entity& thing) {
  // Keeps the compiler from dropping a lookup whose result is not used.
  benchmark::DoNotOptimize(world.Get<C_Speed>(thing));
}
void SwitchOff(World& world, Entity& thing) {
  world.Enable<C_Speed>(thing, false);
}
void SwitchOn(World& world, Entity& thing) {
  world.Enable<C_Speed>(thing);
}

BENCHMARK_CAPTURE(Change, Create, &Create, &Destroy);
BENCHMARK_CAPTURE(Change, DestroyWithThreeComponents, &Destroy, &CreateFull);
BENCHMARK_CAPTURE(Change, Add, &Add, &Remove);
BENCHMARK_CAPTURE(Change, Remove, &Remove, &Add);
// Shows what the loop and the call through a pointer cost together with a mere lookup, as a
// measure for the other changes.
BENCHMARK_CAPTURE(Change, NothingButGet, &Get, &Add);
BENCHMARK_CAPTURE(Change, Switch, &SwitchOff, &SwitchOn);

void RecordAndPlay(benchmark::State& state) {
  FilledWorld world(Past::New);
  for (auto _ : state) {
    // A new buffer for each round, so creating, filling, playing and destroying it are all timed.
    // The things already have C_Speed, so no thing gains a component it lacked.
    CommandBuffer commands(world.Itself);
    for (const Entity thing : world.Things) commands.Add<C_Speed>(thing, {1, 2, 3});
    commands.Play();
  }
  state.counters["each"] = benchmark::Counter(
      EntityCount, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(RecordAndPlay);

struct C_Rare {
  int Value = 1;
};
void OneOfAThousand(benchmark::State& state) {
  const Clock clock;
  World world("Benchmark", clock);
  for (int i = 0; i < 1000; ++i) {
    const Entity thing = CreateThing(world);
    // One thing in the middle has the rare component, so the query has a single match among a
    // thousand entities with a position.
    if (i == 500) world.Add<C_Rare>(thing);
  }
  for (auto _ : state) {
    for (auto [entity, position, rare] : world.Query<C_Position, C_Rare>()) position.X += rare.Value;
    benchmark::ClobberMemory();
  }
}
BENCHMARK(OneOfAThousand);

constexpr int SystemCount = 200;

void TwoHundredSystems_Plain(benchmark::State& state) {
  std::vector<C_Position> positions(SystemCount * 10);
  const std::vector<float> owns(10, 1.0f);
  for (auto _ : state) {
    for (size_t kind = 0; kind < SystemCount; ++kind) {
      // Spreads the ten positions of a kind over the whole array: kind 3 uses 3, 203, 403 and so
      // on up to 1803. That resembles the Mixed order below.
      for (size_t i = 0; i < owns.size(); ++i) positions[i * SystemCount + kind].X += owns[i];
    }
    benchmark::ClobberMemory();
  }
}
BENCHMARK(TwoHundredSystems_Plain);

// The number serves only to make a separate component type for each kind.
template <int>
struct C_Own {
  float Value = 1;
};

// Works on the few entities of its kind among thousands.
template <int Kind>
class S_Small final : public System {
  void OnCreate() override { Require<C_Own<Kind>>(); }
  void OnUpdate() override {
    for (auto [entity, position, own] : GetWorld().Query<C_Position, const C_Own<Kind>>()) {
      position.X += own.Value;
    }
  }
};

template <int... Kinds>
void Fill(World& world, int ofEachKind, bool kindByKind, std::integer_sequence<int, Kinds...>) {
  using Add = void (*)(World&, Entity);
  // A table of functions, one for each kind, because a type cannot be chosen by an index at run
  // time.
  constexpr Add add[] = {[](World& world, Entity entity) { world.Add<C_Own<Kinds>>(entity); }...};
  for (int i = 0; i < SystemCount * ofEachKind; ++i) {
    // With ten of each kind, thing 225 gets kind 22 when they are created kind by kind, and kind
    // 25 when they are mixed. The first order keeps a kind together, the second puts 200 things
    // between two of the same kind.
    add[kindByKind ? i / ofEachKind : i % SystemCount](world, CreateThing(world));
  }
  // Expands to 200 systems, one for each component type.
  world.Root().Create<S_Small<Kinds>...>();
}

void TwoHundredSystems(benchmark::State& state, int ofEachKind, bool kindByKind) {
  const Clock clock;
  World world("Benchmark", clock);
  Fill(world, ofEachKind, kindByKind, std::make_integer_sequence<int, SystemCount>());
  // An update touches 2,000 entities with ten of each kind, as many as the plain version, and
  // 8,000 with forty.
  for (auto _ : state) world.Update();
}
BENCHMARK_CAPTURE(TwoHundredSystems, KindByKind, 10, true);
BENCHMARK_CAPTURE(TwoHundredSystems, Mixed, 10, false);
BENCHMARK_CAPTURE(TwoHundredSystems, FortyEachKindByKind, 40, true);
BENCHMARK_CAPTURE(TwoHundredSystems, FortyEachMixed, 40, false);

}  // namespace
}  // namespace Engine
