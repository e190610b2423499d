#include "App/Game/StartUp/GameFSM.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Game/StartUp/GameStates.h"

namespace Varnholt {

using Common::ManagerFactory;
using Common::NetworkAdapterFactory;

GameFSM::GameFSM() {
  using Is = GameFSMStateTypes;
  constexpr std::pair<Is, std::unique_ptr<State> (*)()> steps[] = {
      {Is::CheckLocalization, MakeCheckLocalizationState},
      {Is::CheckInternet, MakeCheckInternetState},
      {Is::WaitForAds, MakeWaitForAdsState},
      {Is::RemoteConfig, MakeRemoteConfigState},
      {Is::ApplicationVersion, MakeApplicationVersionState},
      {Is::RemoteStorage, MakeRemoteStorageState},
      {Is::ConnectToServer, MakeConnectToServerState},
      {Is::GameSession, MakeGameSessionState},
  };
  const auto* previous = steps;
  for (const auto& step : steps) {
    AddState(step.first, step.second());
    AddTriggerTransition(previous->first, previous->first, step.first);
    previous = &step;
  }
}

void GameFSM::OnLogic() {
  auto& road = ManagerFactory::Get<NetworkAdapterFactory>();
  road.ClientDispatcher().Dispatch();
  road.ServerDispatcher().Dispatch();
  TriggerMachine::OnLogic();
}

bool GameFSM::IsQuiet() const {
  const auto* const session = dynamic_cast<const GameSessionState*>(ActiveState());
  return session && session->IsQuiet();
}

void GameFSM::Pause() {
  if (auto* const session = dynamic_cast<GameSessionState*>(ActiveState())) session->Pause();
}
void GameFSM::Unpause() {
  if (auto* const session = dynamic_cast<GameSessionState*>(ActiveState())) session->Unpause();
}

void GameFSM::LoadOtherSave() {
  if (auto* const session = dynamic_cast<GameSessionState*>(ActiveState())) session->LoadOtherSave();
}

}  // namespace Varnholt
