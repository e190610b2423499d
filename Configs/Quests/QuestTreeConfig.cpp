#include "Configs/Quests/QuestTreeConfig.h"

#include <fmt/core.h>

#include "Configs/Lookup.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Engine/Records/Record.h"
#include "Engine/Render/Ui/Sprite.h"

namespace Varnholt::Common {

DESCRIBE(QuestConfigBase, Id, GlobalIdx, Phases);
DESCRIBE_WITH(QuestConfig, .Inherits<QuestConfigBase>().TextKey("DescriptionKey", "Quests"), Icon,
              DescriptionKey, Rewards, Pointers);
DESCRIBE(QuestBlockConfig, Name, Quests);
DESCRIBE(QuestGroupConfig, Name, EventOrPlanetName, QuestBlocks);
DESCRIBE(QuestLineConfig, Name, QuestGroups);
DESCRIBE(QuestTreeConfig, QuestLines);

namespace {

template <class T>
const T* At(const std::vector<T>& list, int index) {
  return index >= 0 && index < static_cast<int>(list.size()) ? &list[index] : nullptr;
}

}  // namespace

int QuestConfigBase::FullQuestProgress() const {
  int progress = 0;
  for (const std::shared_ptr<IQuestPhaseConfig>& phase : Phases) progress += phase->FullProgress();
  return progress;
}

std::string QuestConfigBase::PhaseType(int index) const {
  const std::shared_ptr<IQuestPhaseConfig>* const phase = At(Phases, index);
  if (!phase) return {};
  const IQuestPhaseConfig& config = **phase;
  return IQuestPhaseConfig::Members().Find(typeid(config))->Description->FullName();
}

void QuestTreeConfig::UpdateIndices() {
  for (QuestLineConfig& line : QuestLines) {
    int next = 0;
    for (QuestGroupConfig& group : line.QuestGroups) {
      for (QuestBlockConfig& block : group.QuestBlocks) {
        for (QuestConfig& quest : block.Quests) {
          quest.GlobalIdx = next++;
          if (quest.Id < 0) quest.Id = quest.GlobalIdx;
        }
      }
    }
  }
}

const QuestLineConfig* QuestTreeConfig::GetLine(std::string_view name) const {
  return FindFirst(QuestLines, &QuestLineConfig::Name, name);
}

const QuestConfig* QuestTreeConfig::GetQuestConfig(const QuestLocator& locator) const {
  const QuestLineConfig* const line = locator.IsValid() ? At(QuestLines, locator.LineIdx) : nullptr;
  const QuestGroupConfig* const group = line ? At(line->QuestGroups, locator.GroupIdx) : nullptr;
  const QuestBlockConfig* const block = group ? At(group->QuestBlocks, locator.BlockIdx) : nullptr;
  return block ? At(block->Quests, locator.QuestIdx) : nullptr;
}

std::string QuestTreeConfig::ToString(const QuestLocator& locator) const {
  const QuestLineConfig& line = QuestLines.at(locator.LineIdx);
  const QuestGroupConfig& group = line.QuestGroups.at(locator.GroupIdx);
  const std::string quest = fmt::format("{}--{}//{}//{}//{}", line.Name, locator.GlobalIdx, group.Name,
                                        group.QuestBlocks.at(locator.BlockIdx).Name, locator.QuestIdx);
  return locator.SubQuestIdx == -1 ? quest : fmt::format("{}//{}", quest, locator.SubQuestIdx);
}

const QuestConfig* QuestTreeConfig::GetNextQuest(QuestLocator& locator) const {
  const std::vector<QuestGroupConfig>& groups = QuestLines.at(locator.LineIdx).QuestGroups;
  ++locator.QuestIdx;
  for (; locator.GroupIdx < static_cast<int>(groups.size()); ++locator.GroupIdx, locator.BlockIdx = 0) {
    const std::vector<QuestBlockConfig>& blocks = groups[locator.GroupIdx].QuestBlocks;
    for (; locator.BlockIdx < static_cast<int>(blocks.size()); ++locator.BlockIdx, locator.QuestIdx = 0) {
      const QuestConfig* const quest = At(blocks[locator.BlockIdx].Quests, locator.QuestIdx);
      if (!quest) continue;
      locator.GlobalIdx = quest->GlobalIdx;
      return quest;
    }
  }
  locator.GroupIdx = locator.BlockIdx = locator.QuestIdx = -1;
  return nullptr;
}

}  // namespace Varnholt::Common
