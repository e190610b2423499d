#include "App/Server/Scenarios/ScenarioStates.h"

#include "App/Common/Components/Quests.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

void Save(Engine::World& world, Engine::Entity entity) {
  ServicesOf(world).Need<IStorageManager>().SaveData(entity);
}

class S_ServerScenario final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ServerScenario::Start);
    On(&S_ServerScenario::Finish);
  }

  void Start(const StartScenarioNetworkMessage& message) {
    ListStartedScenario(GetWorld(), message.ScenarioId);
  }

  void Finish(const FinishScenarioNetworkMessage& message) {
    const Engine::Entity list = GetWorld().SingleEntity<C_StartedScenariosData>();
    if (std::erase(GetWorld().At<C_StartedScenariosData>(list).ScenarioIds, message.ScenarioId) == 0) {
      return EngineLoggerUtils::Error("S_ServerScenario", "Scenario with Id {} not started",
                                      message.ScenarioId);
    }
    Save(GetWorld(), list);
  }
};

class S_SaveUpdatedTutorialData final : public S_MessageBase {
  void OnCreate() override { On(&S_SaveUpdatedTutorialData::SaveState); }

  void SaveState(const TutorialStateNetworkMessage& message) {
    for (auto [tutorial, state] : GetWorld().Query<C_TutorialState>()) {
      if (state.TutorialId != message.TutorialId) continue;
      state.Phase = message.Phase;
      state.IsComplete = message.IsComplete;
      state.Data = message.Data;
      Save(GetWorld(), tutorial);
    }
  }
};

}  // namespace

void AddScenarioStates(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ServerScenario, S_SaveUpdatedTutorialData>(world);
}

void ListStartedScenario(Engine::World& world, const std::string& id) {
  const Engine::Entity list = world.SingleEntity<C_StartedScenariosData>();
  std::vector<std::string>& ids = world.At<C_StartedScenariosData>(list).ScenarioIds;
  if (std::find(ids.begin(), ids.end(), id) != ids.end()) return;
  ids.push_back(id);
  Save(world, list);
}

}  // namespace Varnholt::Server
