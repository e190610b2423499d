#include "Engine/Ecs/System.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Engine/Core/Clock.h"
#include "Engine/Core/Log.h"
#include "Engine/Ecs/World.h"

namespace Engine {
namespace {

using testing::ElementsAre;

struct C_Fuel {
  int Amount = 1;
};

using Diary = std::vector<std::string>;

class TestSystem : public System {
 protected:
  void Write(const std::string& what) { GetWorld().Service<Diary*>()->push_back(Name() + " " + what); }
};

class S_Engine final : public TestSystem {
 public:
  std::string FailsIn, SwitchesOffIn;

 private:
  void OnCreate() override {
    Require<C_Fuel>();
    Tell("created");
  }
  void OnStartRunning() override { Tell("starts"); }
  void OnUpdate() override { Tell("runs"); }
  void OnStopRunning() override { Tell("stops"); }
  void OnDestroy() override { Tell("ends with " + std::to_string(GetWorld().Query<C_Fuel>().Count())); }

  void Tell(const std::string& what) {
    Write(what);
    if (what == SwitchesOffIn) SwitchOn(false);
    if (what == FailsIn) throw std::runtime_error("broken");
  }
};

class S_Broken final : public System {
  void OnCreate() override { throw std::runtime_error("not made"); }
  void OnUpdate() override { GetWorld().Service<Diary*>()->push_back("a broken system runs"); }
};

class SystemTest : public testing::Test {
 protected:
  SystemTest() { _world->Service<Diary*>() = &_diary; }

  Diary TakeDiary() { return std::exchange(_diary, {}); }

  Diary _diary, _log;
  Clock _clock;
  std::unique_ptr<World> _world = std::make_unique<World>("Test", _clock);
  Subscription _listening = Log::Listen([this](const LogEntry& entry) { _log.push_back(entry.Text); });
};

TEST_F(SystemTest, StartsAndStopsWithWhatItRequires) {
  _world->Root().Create<S_Engine>();
  _world->Update();
  const Entity tank = _world->Create("Tank");
  _world->Add<C_Fuel>(tank);
  _world->Update();
  _world->Update();
  _world->Destroy(tank);
  _world->Update();
  _world->Update();
  EXPECT_THAT(TakeDiary(), ElementsAre("S_Engine created", "S_Engine starts", "S_Engine runs",
                                       "S_Engine runs", "S_Engine stops"));
}

TEST_F(SystemTest, MaySwitchItselfOffInAnyHook) {
  _world->Add<C_Fuel>(_world->Create("Tank"));
  _world->Root().Create<S_Engine>();
  S_Engine& engine = *_world->FindSystem<S_Engine>();
  engine.SwitchesOffIn = "starts";
  _world->Update();
  _world->Update();
  EXPECT_THAT(TakeDiary(), ElementsAre("S_Engine created", "S_Engine starts", "S_Engine stops"));
}

TEST_F(SystemTest, AFaultEndsOnlyTheHookThatThrewIt) {
  _world->Add<C_Fuel>(_world->Create("Tank"));
  _world->Root().Create<S_Engine, S_Engine>();
  _world->FindSystem<S_Engine>()->FailsIn = "runs";
  EXPECT_FALSE(_world->Update());
  _world->FindSystem<S_Engine>()->FailsIn.clear();
  EXPECT_TRUE(_world->Update());
  EXPECT_EQ(std::ranges::count(TakeDiary(), "S_Engine runs"), 4);
  EXPECT_THAT(_log, ElementsAre("[S_Engine] broken"));
}

TEST_F(SystemTest, ASystemThatCouldNotBeCreatedNeverRuns) {
  _world->Root().Create<S_Broken>();
  EXPECT_FALSE(_world->Update());
  EXPECT_TRUE(TakeDiary().empty());
  EXPECT_THAT(_log, ElementsAre("[S_Broken] not made"));
}

TEST_F(SystemTest, TheLastHooksFindEveryEntity) {
  _world->Add<C_Fuel>(_world->Create("Tank"));
  _world->Root().Create<S_Engine>();
  _world->CreateSystem<S_Engine>();
  _world->Update();
  TakeDiary();
  const Ref<World> world = _world.get();
  _world.reset();
  EXPECT_FALSE(world);
  EXPECT_THAT(TakeDiary(), ElementsAre("S_Engine stops", "S_Engine ends with 1", "S_Engine ends with 1"));
}

class S_First : public TestSystem {
  void OnUpdate() override { Write("runs"); }
};
class S_Last;
class S_Absent;
class S_Middle final : public S_First {
 public:
  using After = Systems<S_First, S_Absent>;
  using Before = Systems<S_Last>;
};
class S_Last final : public S_First {};
class S_Free final : public S_First {};

TEST_F(SystemTest, RunsInOrderOfAddingWhereNothingElseIsSaid) {
  _world->Root().Create<S_Last, S_Middle, S_Free, S_First, S_First>();
  _world->Update();
  EXPECT_THAT(TakeDiary(),
              ElementsAre("S_Free runs", "S_First runs", "S_First runs", "S_Middle runs", "S_Last runs"));
}

class S_Hen;
class S_Egg final : public S_First {
 public:
  using After = Systems<S_Hen>;
};
class S_Hen final : public S_First {
 public:
  using After = Systems<S_Egg>;
};
class S_Omelette final : public S_First {
 public:
  using After = Systems<S_Egg>;
};

TEST_F(SystemTest, ACycleIsReportedAndRunsAllTheSame) {
  _world->Root().Create<S_Omelette, S_Egg, S_Hen>();
  _world->Update();
  EXPECT_THAT(TakeDiary(), ElementsAre("S_Egg runs", "S_Omelette runs", "S_Hen runs"));
  EXPECT_THAT(_log, ElementsAre(testing::EndsWith("S_Egg, S_Hen, S_Egg")));
}

}  // namespace
}  // namespace Engine
