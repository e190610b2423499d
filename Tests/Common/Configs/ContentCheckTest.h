#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "Configs/Checks/ContentCheck.h"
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

inline LockableObjectConfig& AddDoor(SmallContent& content, std::string id) {
  content.Config.GameObjectConfigs.LockableObjects.resize(1);
  return content.Map.LockableObjects.emplace_back(On<LockableObjectConfig>({0, 0}, std::move(id)));
}

}  // namespace Varnholt::Common
