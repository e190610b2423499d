#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "Configs/Checks/ContentCheck.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Tests/Common/FullMap.h"

namespace Varnholt::Common {

// A change that breaks a rule, and what the check says of it.
struct Breach {
  std::string Finding;
  std::function<void(SmallContent&)> Break;
};
inline void PrintTo(const Breach& breach, std::ostream* out) {
  *out << breach.Finding;
}

class ContentCheckFinds : public testing::TestWithParam<Breach> {};

// The hex that costs wood.
inline HexConfig& ForSale(SmallContent& content) {
  return content.Map.HexField[1];
}

// The new phase is the only one of the second quest.
template <class T>
T& FirstPhase(SmallContent& content) {
  const auto phase = std::make_shared<T>();
  QuestGroupConfig& group = content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0];
  group.QuestBlocks[0].Quests[1].Phases = {phase};
  return *phase;
}

inline std::shared_ptr<ScenarioConfig> AddScene(SmallContent& content,
                                                std::vector<std::shared_ptr<IScenarioPhaseConfig>> phases) {
  return content.Config.ScenariosConfig.Scenarios.emplace_back(
      std::make_shared<ScenarioConfig>(ScenarioConfig{"scene", std::move(phases)}));
}

// Puts a button on the first hex, which begins the scene once.
inline void AddButton(SmallContent& content, std::shared_ptr<ScenarioConfig> scene) {
  content.Config.GameObjectConfigs.InteractionButtons.resize(1);
  content.Map.InteractionButtons.push_back(On<InteractionButtonConfig>({0, 0}));
  content.Map.InteractionButtons.back().Scenario.Asset = std::move(scene);
}

inline std::shared_ptr<IScenarioPhaseConfig> Say(std::string dialog) {
  const auto phase = std::make_shared<ShowDialog_ScenarioPhaseConfig>();
  phase->DialogId = std::move(dialog);
  return phase;
}
// Waits for the hex that costs wood.
inline std::shared_ptr<IScenarioPhaseConfig> WaitForLand() {
  const auto phase = std::make_shared<WaitingLockableUnlock_ScenarioPhaseConfig>();
  phase->LockableId = {"map", ObjectType::Hex, "0_1"};
  return phase;
}

inline LockableObjectConfig& AddDoor(SmallContent& content, std::string id) {
  content.Config.GameObjectConfigs.LockableObjects.resize(1);
  return content.Map.LockableObjects.emplace_back(On<LockableObjectConfig>({0, 0}, std::move(id)));
}

}  // namespace Varnholt::Common
