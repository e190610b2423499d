#include "App/Common/Quests/QuestUtils.h"

#include <fmt/core.h>

#include "App/Common/Components/Quests.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/EntityBuilder.h"
#include "Configs/Lookup.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Quests/QuestTreeConfig.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

const ParallelSubQuestPhaseConfig* FindSubQuests(const QuestConfigBase& config,
                                                 const QuestSerializable* saved) {
  const size_t phase = saved ? saved->Phase.Idx : config.Phases.size();
  return phase < config.Phases.size()
             ? dynamic_cast<const ParallelSubQuestPhaseConfig*>(config.Phases[phase].get())
             : nullptr;
}

std::vector<CS_SubQuest> CreateSubQuests(Engine::World& world, const ParallelSubQuestPhaseConfig& phase,
                                         QuestLocator locator, const GameSerializable& save,
                                         const QuestSerializable& parent) {
  std::vector<CS_SubQuest> quests;
  const size_t count = std::min(parent.SubQuests.size(), phase.Quests.size());
  for (size_t i = 0; i < count; ++i) {
    const QuestSerializable* const saved =
        FindFirst(save.AllQuests, &QuestSerializable::ObjectId, parent.SubQuests[i]);
    if (!saved) {
      EngineLoggerUtils::Error("Create quest entity", "can not find sub quest in storage with object id {}",
                               ToText(parent.SubQuests[i]));
      continue;
    }
    locator.SubQuestIdx = static_cast<int>(i);
    quests.push_back(
        {CreateQuestEntity(world, fmt::format("SubQuest_{}", i), phase.Quests[i], locator, save, saved)});
  }
  return quests;
}

// The index of the last entry with this name. Without one it is 0.
template <class T>
int IndexOf(const std::vector<T>& list, const std::string& name) {
  const T* const found = FindLast(list, &T::Name, name);
  return found ? static_cast<int>(found - list.data()) : 0;
}

std::optional<QuestLocator> FindQuest(const QuestTreeConfig& tree, const std::string& key) {
  if (key.empty()) return std::nullopt;
  for (int line = 0; line < static_cast<int>(tree.QuestLines.size()); ++line) {
    QuestLocator place{.LineIdx = line, .GroupIdx = 0, .BlockIdx = 0};
    while (const QuestConfig* const quest = tree.GetNextQuest(place)) {
      if (quest->DescriptionKey == key) return place;
    }
  }
  return std::nullopt;
}

}  // namespace

Engine::Entity CreateQuestEntity(Engine::World& world, std::string name, const QuestConfigBase& config,
                                 const QuestLocator& locator, const GameSerializable& save,
                                 const QuestSerializable* saved) {
  EntityBuilder quest(world, std::move(name));
  quest.AddObjectId(saved ? saved->ObjectId : Engine::ObjectId());
  quest.Add(C_QuestTag{}, C_QuestConfig{&config}, C_QuestLocator{locator},
            C_QuestState{saved ? saved->State : QuestState::InProgress},
            C_QuestProgressPoints{saved ? saved->ProgressPoints : 0},
            saved ? C_QuestTime{saved->StartTime, saved->Duration} : C_QuestTime{world.GetClock().UtcNow()});
  C_ActiveQuestPhase phase;
  if (saved) {
    phase.Idx = saved->Phase.Idx;
    phase.ProgressPoints = saved->Phase.ProgressPoints;
    phase.IsFinished = saved->Phase.IsFinished;
  }
  quest.Add(std::move(phase));
  const ParallelSubQuestPhaseConfig* const subQuests = FindSubQuests(config, saved);
  const bool hasBegun = subQuests && !saved->SubQuests.empty();
  quest.Add(hasBegun ? CreateSubQuests(world, *subQuests, locator, save, *saved)
                     : std::vector<CS_SubQuest>());
  world.Enable<CS_SubQuest>(quest, hasBegun);
  return quest;
}

QuestLocator ResolveQuestLocator(const QuestTreeConfig& tree, const QuestLocatorSerializable& names) {
  if (std::optional<QuestLocator> found = FindQuest(tree, names.Key)) {
    found->SubQuestIdx = names.SubQuestIdx;
    return *found;
  }
  QuestLocator locator{0, 0, 0, names.QuestIdx, names.SubQuestIdx, 0, 0};
  if (tree.QuestLines.empty()) return {};
  locator.LineIdx = IndexOf(tree.QuestLines, names.LineName);
  const std::vector<QuestGroupConfig>& groups = tree.QuestLines[locator.LineIdx].QuestGroups;
  if (groups.empty()) return {};
  locator.GroupIdx = IndexOf(groups, names.GroupName);
  const std::vector<QuestBlockConfig>& blocks = groups[locator.GroupIdx].QuestBlocks;
  if (blocks.empty()) return {};
  locator.BlockIdx = IndexOf(blocks, names.BlockName);
  const std::vector<QuestConfig>& quests = blocks[locator.BlockIdx].Quests;
  if (quests.empty()) return {};
  locator.QuestIdx = std::min(locator.QuestIdx, static_cast<int>(quests.size()) - 1);
  locator.GlobalIdx = quests[locator.QuestIdx].GlobalIdx;
  return locator;
}

QuestLocator GetActiveQuestLocator(Engine::World& world) {
  return world.At<C_QuestLocator>(world.SingleEntity<C_ActiveQuestTag>()).Locator;
}

int GetQuestIdForAnalytics(int restartAmount, int questId) {
  return questId + restartAmount * 10000 + 100000;
}

QuestGroupProgress CalculateActiveQuestGroup(const QuestGroupConfig& group, const QuestLocator& locator) {
  QuestGroupProgress progress{.CompletedAmount = locator.QuestIdx};
  for (int i = 0; i < static_cast<int>(group.QuestBlocks.size()); ++i) {
    const int quests = static_cast<int>(group.QuestBlocks[i].Quests.size());
    progress.QuestAmount += quests;
    if (i < locator.BlockIdx) progress.CompletedAmount += quests;
  }
  return progress;
}

}  // namespace Varnholt::Common
