/*
 * Fills the session's world with systems in separate loading steps, each of them a state of the
 * client's state machine. A state adds its systems in Begin, moves the loading bar, and reports
 * that it is done by firing its trigger; it never names the state that follows. The composition
 * and view steps share BuildState and also run one world update before they fire, while the step
 * for play fires straight from Begin. Each state sends its analytics event on leaving.
 */
#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Session/ClientGameStates.h"
#include "App/Client/Session/MapLoadState.h"
#include "App/Client/World/ClientSystems.h"

namespace Varnholt::Client {
namespace {

using Common::ManagerFactory;

// One step of the building: adds systems to the world, lets them all have a turn, and goes on.
class BuildState final : public MapLoadState {
 public:
  using AddSystems = void (*)(ClientSession& session);

  // One name gives both texts: "BuildMap" becomes the state "BuildMapState" and the event
  // "Loading_BuildMapState", so a rename also changes what analytics receives.
  BuildState(std::string name, AddSystems addSystems, ClientGameFSMTriggerTypes built)
      : MapLoadState(name + "State", "Build"),
        _addSystems(addSystems),
        _built(built),
        _loadingEvent("Loading_" + name + "State") {}

 private:
  void Begin() override { _addSystems(Machine().GetData()); }
  void Continue() override {
    // A false update ends the step here, before progress is added and before the trigger can move
    // the machine on.
    if (!Machine().GetData().World->Update()) return Fail("The lines before tell what is wrong");
    ManagerFactory::Get<LoadingScreenManager>().AddProgress(0.1f, 0.1f);
    Machine().Trigger(_built);
  }
  void OnExit() override { ManagerFactory::Get<LoadingAnalyticsManager>().SendAnalyticsEvent(_loadingEvent); }

  // A plain function pointer, so the lambdas passed in cannot capture and take what they need from
  // the session.
  AddSystems _addSystems;
  ClientGameFSMTriggerTypes _built;
  std::string _loadingEvent;
};

// The systems of play come last. They begin with the world's turn in the frame loop.
class InitializeWorkState final : public MapLoadState {
 public:
  InitializeWorkState() : MapLoadState("InitializeWorkState", "Build") {}

 private:
  void Begin() override {
    AddPlaySystems(*Machine().GetData().World);
    ManagerFactory::Get<LoadingScreenManager>().AddProgress(0.1f, 0.1f);
    Machine().Trigger(ClientGameFSMTriggerTypes::WorkStateInitialized);
  }
  void OnExit() override {
    ManagerFactory::Get<LoadingAnalyticsManager>().SendAnalyticsEvent("Loading_InitializeWorkStateState");
  }
};

}  // namespace

std::unique_ptr<ClientGameFSM::State> MakeBuildGameDataState() {
  return std::make_unique<BuildState>(
      "BuildGameData",
      [](ClientSession& session) {
        AddCompositionSystems(*session.World, session.Save, session.PreviousMapId);
      },
      ClientGameFSMTriggerTypes::GameDataBuilt);
}
std::unique_ptr<ClientGameFSM::State> MakeBuildMapState() {
  return std::make_unique<BuildState>(
      "BuildMap", [](ClientSession& session) { AddViewBuilders(*session.World); },
      ClientGameFSMTriggerTypes::MapBuilt);
}
std::unique_ptr<ClientGameFSM::State> MakeInitializeWorkState() {
  return std::make_unique<InitializeWorkState>();
}

}  // namespace Varnholt::Client
