#include "Engine/Core/StateMachine.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

enum class Place { Start, Passage, Goal };
enum class Sign { Go, Open };
using Journey = TriggerMachine<Place, Sign, std::string>;

class Stop final : public Journey::State {
 public:
  explicit Stop(std::function<void(Journey&)> enter = [](Journey&) {}) : _enter(std::move(enter)) {}

 private:
  void OnEnter() override {
    Machine().GetData() += "in" + std::to_string(static_cast<int>(Id())) + " ";
    _enter(Machine());
  }
  void OnLogic() override { Machine().GetData() += "tick "; }
  void OnExit() override { Machine().GetData() += "out "; }

  std::function<void(Journey&)> _enter;
};

TEST(TriggerMachines, MayPassThroughSeveralStatesInOneCall) {
  Journey journey;
  journey.AddState(Place::Start, std::make_unique<Stop>());
  journey.AddState(Place::Passage, std::make_unique<Stop>([](Journey& machine) {
                     machine.Trigger(Sign::Open);
                     machine.GetData() += "late ";
                   }));
  journey.AddState(Place::Goal, std::make_unique<Stop>([](Journey&) { throw std::runtime_error("lost"); }));
  journey.AddTriggerTransition(Sign::Go, Place::Start, Place::Passage);
  journey.AddTriggerTransition(Sign::Open, Place::Passage, Place::Goal);
  journey.Trigger(Sign::Go);
  journey.Init();
  journey.Trigger(Sign::Open);
  EXPECT_THROW(journey.Trigger(Sign::Go), std::runtime_error);
  journey.OnLogic();
  EXPECT_EQ(journey.GetData(), "in0 out in1 out in2 tick ");
}

TEST(LambdaStateMachines, LeaveAndEnterAgainWhateverStateIsSet) {
  std::vector<std::pair<char, Place>> said;
  const auto say = [&](char what) { return [&said, what](Place place) { said.emplace_back(what, place); }; };
  float seconds = 0;
  LambdaStateMachine<Place> machine;
  machine.AddState(Place::Start, {.Exit = say('x')});
  machine.AddState(Place::Goal,
                   {.Enter = say('e'), .Exit = say('x'), .Update = [&](float time) { seconds += time; }});
  EXPECT_THROW(machine.AddState(Place::Goal, {}), std::logic_error);
  for (const Place next : {Place::Goal, Place::Goal, Place::Passage}) {
    machine.SetState(next);
    machine.Update(0.5f);
  }
  EXPECT_EQ(said, (std::vector<std::pair<char, Place>>{{'x', Place::Start},
                                                       {'e', Place::Start},
                                                       {'x', Place::Goal},
                                                       {'e', Place::Goal},
                                                       {'x', Place::Goal}}));
  EXPECT_EQ(seconds, 1);
}

TEST(ConditionMachines, MakeOneTransitionATickInOrderOfAdding) {
  std::string said;
  bool isHit = false, isGrowing = false;
  ConditionMachine machine;
  const auto say = [&](const char* what) { return [&said, what] { said += what; }; };
  machine.AddState("Idle");
  machine.AddState("Hit", say("hit "), [&] {
    said += "calm ";
    isHit = false;
  });
  machine.AddState("Growing", say("grow "));
  machine.AddTransition("Idle", "Growing", [&] { return isGrowing; });
  machine.AddTransition("Idle", "Hit", [&] { return isHit; });
  machine.AddTransition("Hit", "Hit", [&] { return isHit; });
  machine.AddTransition("Hit", "Idle", [] { return true; });
  EXPECT_THROW(machine.AddTransition("Hit", "Nowhere", {}), std::logic_error);
  machine.OnLogic();
  machine.Init();
  isHit = true;
  machine.OnLogic();
  machine.OnLogic();
  machine.OnLogic();
  EXPECT_EQ(said, "hit calm hit calm ");
  EXPECT_EQ(machine.ActiveState(), "Idle");
  isHit = isGrowing = true;
  machine.OnLogic();
  machine.Init();
  EXPECT_EQ(said, "hit calm hit calm grow ");
}

}  // namespace
}  // namespace Engine
