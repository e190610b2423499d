#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Statistics.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Saves/EntityRecords.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {

using namespace Common;

void Fill(HeroSerializable& record, const SavedEntity& entity) {
  record.Inventory = SerializeInventory(*entity.At<C_Inventory>().Inventory);
  record.EquipmentInventory = SerializeInventory(*entity.At<C_EquipmentInventory>().EquipmentInventory);
  record.Health = entity.At<C_HealthPoints>().HealthPoints;
}

QuestLocatorSerializable ToSavedLocator(const QuestTreeConfig& tree, const QuestLocator& locator) {
  const QuestLineConfig& line = tree.QuestLines.at(locator.LineIdx);
  const QuestGroupConfig& group = line.QuestGroups.at(locator.GroupIdx);
  const QuestBlockConfig& block = group.QuestBlocks.at(locator.BlockIdx);
  return {.LineName = line.Name,
          .GroupName = group.Name,
          .BlockName = block.Name,
          .QuestIdx = locator.QuestIdx,
          .SubQuestIdx = locator.SubQuestIdx,
          .Key = block.Quests.at(locator.QuestIdx).DescriptionKey};
}

void Fill(QuestSerializable& record, const SavedEntity& entity) {
  const QuestTreeConfig& tree =
      ServicesOf(entity.World).Need<ConfigManager>().GetGameConfig().QuestTreeConfig;
  const QuestLocator& locator = entity.At<C_QuestLocator>().Locator;
  const C_ActiveQuestPhase& phase = entity.At<C_ActiveQuestPhase>();
  record.Phase = {.IsFinished = phase.IsFinished,
                  .ProgressPoints = phase.ProgressPoints,
                  .Idx = phase.Idx,
                  .Type = entity.At<C_QuestConfig>().Config->PhaseType(phase.Idx)};
  record.State = entity.At<C_QuestState>().State;
  record.ProgressPoints = entity.At<C_QuestProgressPoints>().ProgressPoints;
  record.QuestLocator = ToSavedLocator(tree, locator);
  record.IsActiveQuest = entity.Has<C_ActiveQuestTag>();
  if (record.IsActiveQuest) {
    const C_DoneQuests& before = entity.At<C_DoneQuests>();
    const bool isDone = record.State == QuestState::Collected;
    record.Done = ListDoneQuests(tree, locator, isDone, before.Keys);
    record.Interrupted = ListInterruptedQuests(tree, locator, isDone, record.Done, before.Interrupted);
  }
  if (record.IsActiveQuest && record.State == QuestState::Completed)
    record.DueRewards = ToRewardItems(tree.GetQuestConfig(locator)->Rewards);
  if (const std::vector<CS_SubQuest>* const quests = entity.Get<CS_SubQuest>()) {
    for (const CS_SubQuest& quest : *quests)
      record.SubQuests.push_back(entity.World.At<C_ObjectId>(quest.SubQuest).ObjectId);
  }
  record.StartTime = entity.At<C_QuestTime>().StartAt;
  record.Duration = entity.At<C_QuestTime>().Duration;
}

void Fill(TutorialSerializable& record, const SavedEntity& entity) {
  const C_TutorialState& state = entity.At<C_TutorialState>();
  record.TutorialId = state.TutorialId;
  record.IsComplete = state.IsComplete;
  record.Phase = state.Phase;
  record.Data = state.Data;
}

void Fill(StartedScenariosSerializable& record, const SavedEntity& entity) {
  record.ScenarioIds = entity.At<C_StartedScenariosData>().ScenarioIds;
}

void Fill(StatisticSerializable& record, const SavedEntity& entity) {
  for (const CS_Statistic& total : entity.At<CS_Statistic>())
    record.Statistics.push_back({total.Type, total.Amount});
}

}  // namespace Varnholt::Server
