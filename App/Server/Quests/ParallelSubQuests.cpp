#include "App/Common/Components/Identity.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Server/Quests/AQuestPhaseHandler.h"
#include "App/Server/Quests/QuestPhaseHandlers.h"
#include "App/Server/Quests/QuestRules.h"
#include "Configs/Quests/QuestPhaseConfigs.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

class ParallelSubQuestPhaseHandler final : public AQuestPhaseHandler<ParallelSubQuestPhaseConfig> {
  void OnStartPhase(bool isFromSave) override {
    // The save may come from a moment before the sub-quests were made.
    const bool hasBegun = World().IsEnabled<CS_SubQuest>(Quest());
    if (!hasBegun) CreateSubQuests();
    for (const CS_SubQuest& quest : SubQuests()) {
      StartQuestPhase(World(), quest.SubQuest, isFromSave && hasBegun);
    }
  }

  void CreateSubQuests() {
    QuestLocator locator = World().At<C_QuestLocator>(Quest()).Locator;
    std::vector<CS_SubQuest> quests;
    for (const QuestConfigBase& config : Phase().Quests) {
      locator.SubQuestIdx = static_cast<int>(quests.size());
      quests.push_back({CreateQuestEntity(World(), fmt::format("SubQuest_{}", locator.SubQuestIdx), config,
                                          locator, GameSerializable(), nullptr)});
    }
    World().Enable<CS_SubQuest>(Quest());
    SubQuests() = std::move(quests);
  }

  void ProcessPhase() override {
    int points = 0;
    for (const CS_SubQuest& quest : SubQuests()) {
      ProcessQuest(World(), quest.SubQuest);
      points += World().At<C_QuestProgressPoints>(quest.SubQuest).ProgressPoints;
    }
    const int known = World().At<C_ActiveQuestPhase>(Quest()).ProgressPoints;
    if (points > known || IsDone()) AddPoints(points - known);
  }

  // What was completed stays completed, also when it takes more points by now.
  bool IsDone() const override {
    return std::all_of(SubQuests().begin(), SubQuests().end(), [this](const CS_SubQuest& quest) {
      return World().At<C_QuestState>(quest.SubQuest).State >= QuestState::Completed;
    });
  }

  void OnFinishPhase() override {
    for (const CS_SubQuest& quest : SubQuests()) {
      Need<IStorageManager>().DeleteEntity(quest.SubQuest);
      World().Add<C_RemoveTag>(quest.SubQuest);
    }
    SubQuests().clear();
    World().Enable<CS_SubQuest>(Quest(), false);
  }

  std::vector<CS_SubQuest>& SubQuests() const { return World().At<CS_SubQuest>(Quest()); }
};

}  // namespace

void RegisterSubQuestPhase(QuestPhaseHandlerRegistry& registry) {
  registry.Register<ParallelSubQuestPhaseHandler>();
}

}  // namespace Varnholt::Server
