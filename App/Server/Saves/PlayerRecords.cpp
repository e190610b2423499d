#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Statistics.h"
#include "App/Common/Components/Units.h"
#include "App/Server/Saves/EntityRecords.h"

namespace Varnholt::Server {

using namespace Common;

void Fill(HeroSerializable& record, const SavedEntity& entity) {
  record.Inventory = SerializeInventory(*entity.At<C_Inventory>().Inventory);
  record.EquipmentInventory = SerializeInventory(*entity.At<C_EquipmentInventory>().EquipmentInventory);
  record.Health = entity.At<C_HealthPoints>().HealthPoints;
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
