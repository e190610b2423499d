#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Configs/Items/FullIdTag.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Assets/AssetRef.h"
#include "Vocabulary/QuestLocator.h"

namespace Engine {
struct Sprite;
}

namespace Varnholt::Common {

struct IQuestPhaseConfig;

// What a quest asks for, phase by phase.
struct QuestConfigBase {
  static const Engine::Record& Description();

  // The number by which the client names the quest. Unless stated, it is that within the line.
  int Id = -1;
  // The running number within the line.
  int GlobalIdx = -1;
  std::vector<std::shared_ptr<IQuestPhaseConfig>> Phases;

  // The points of all phases together.
  int FullQuestProgress() const;
  // The type of a phase as the data name it: "Kills". Empty when there is no such phase.
  std::string PhaseType(int index) const;
};

struct QuestConfig : QuestConfigBase {
  static const Engine::Record& Description();

  Engine::AssetRef<Engine::Sprite> Icon;
  std::string DescriptionKey;
  ItemAmounts Rewards;
  // Where arrows point as long as the quest is open.
  std::vector<FullIdTag> Pointers;
};

// The oldest saves know a quest only by the names of its line, group and block.
struct QuestBlockConfig {
  static const Engine::Record& Description();

  std::string Name;
  std::vector<QuestConfig> Quests;
};
struct QuestGroupConfig {
  static const Engine::Record& Description();

  std::string Name;
  // The planet whose progress the group is.
  std::string EventOrPlanetName;
  std::vector<QuestBlockConfig> QuestBlocks;
};
struct QuestLineConfig {
  static const Engine::Record& Description();

  std::string Name;
  std::vector<QuestGroupConfig> QuestGroups;
};

struct QuestTreeConfig {
  static constexpr std::string_view MainLine = "MainLine";
  static const Engine::Record& Description();

  std::vector<QuestLineConfig> QuestLines;

  // Numbers the quests of each line. Loading does it; who builds a tree in code calls it at the end.
  void UpdateIndices();

  // Null when there is none.
  const QuestLineConfig* GetLine(std::string_view name) const;
  // Null for a locator that leads nowhere. That of a sub-quest leads to the quest that it belongs to.
  const QuestConfig* GetQuestConfig(const QuestLocator& locator) const;
  // "MainLine--7//shore//landing//2", with "//1" behind it for a sub-quest. The locator must lead to a quest.
  std::string ToString(const QuestLocator& locator) const;
  // Moves the locator on within its line. Null at the end, where the locator becomes invalid.
  const QuestConfig* GetNextQuest(QuestLocator& locator) const;
};

}  // namespace Varnholt::Common
