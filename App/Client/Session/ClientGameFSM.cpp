/*
 * Wires up the states of a client session and the triggers that lead from one to the next. A load
 * runs from UpdatingData to GameProcess, and both ways out of the game lead back to UpdatingData,
 * so the machine goes round once for each map.
 */
#include "App/Client/Session/ClientGameFSM.h"

#include "App/Client/Session/ClientGameStates.h"

namespace Varnholt::Client {

ClientGameFSM::ClientGameFSM() {
  using State = ClientGameFSMStateTypes;
  using On = ClientGameFSMTriggerTypes;

  // The state objects are made once and entered again on later loads, so a state has to reset its
  // own fields on entry.
  AddState(State::UpdatingData, MakeUpdateWorldDataState());
  AddState(State::PrepareLocalization, MakePrepareLocalizationState());
  AddState(State::PrepareMapResources, MakePrepareMapResourcesState());
  AddState(State::BuildGameData, MakeBuildGameDataState());
  AddState(State::BuildMap, MakeBuildMapState());
  AddState(State::InitializeWorkState, MakeInitializeWorkState());
  AddState(State::GameProcess, std::make_unique<ClientPlayGameState>());
  AddState(State::ResetCurrentGameSession, MakeResetCurrentGameSessionState());
  AddState(State::PrepareForTimeRift, MakePrepareForTimeRiftState());

  AddTriggerTransition(On::DataUpdated, State::UpdatingData, State::PrepareLocalization);
  AddTriggerTransition(On::LocalizationPrepared, State::PrepareLocalization, State::PrepareMapResources);
  AddTriggerTransition(On::MapResourcesPrepared, State::PrepareMapResources, State::BuildGameData);
  AddTriggerTransition(On::GameDataBuilt, State::BuildGameData, State::BuildMap);
  AddTriggerTransition(On::MapBuilt, State::BuildMap, State::InitializeWorkState);
  AddTriggerTransition(On::WorkStateInitialized, State::InitializeWorkState, State::GameProcess);
  // The two steps before these have no way to fail: a language that does not load is replaced
  // within its own state.
  for (const State step :
       {State::PrepareMapResources, State::BuildGameData, State::BuildMap, State::InitializeWorkState})
    AddTriggerTransition(On::MapLoadFailed, step, State::ResetCurrentGameSession);
  AddTriggerTransition(On::ResetRequested, State::GameProcess, State::ResetCurrentGameSession);
  AddTriggerTransition(On::ResetCompleted, State::ResetCurrentGameSession, State::UpdatingData);
  AddTriggerTransition(On::ResetCompleted, State::PrepareForTimeRift, State::UpdatingData);
  // Only the game itself leads to the time rift. During a load the request finds no transition.
  AddTriggerTransition(On::PrepareForTimeRiftRequested, State::GameProcess, State::PrepareForTimeRift);
}

}  // namespace Varnholt::Client
