/*
 * Writes requests from the rest of the client into the shared ClientSession. A move, a new save or
 * another language only sets fields there, and ClientPlayGameState looks at IsMoveRequested in its
 * OnLogic. The time rift fires its trigger at once instead.
 */
#include "App/Client/Session/ClientGameManager.h"

#include "App/Client/Session/ClientGameFSM.h"

namespace Varnholt::Client {

namespace {

// Before the first save has come there is no current map.
std::string CurrentMap(const ClientSession& session) {
  return session.Save ? session.Save->GameWorld.Map.MapName : std::string();
}

}  // namespace

void ClientGameManager::RequestToMoveToAnotherMap(const std::string& mapId,
                                                  std::optional<Common::FullIdTag> targetPoint) {
  if (!_session) return;
  ClientSession& session = _session->GetData();
  // Taken from the save and not from MapId, which may already hold the target of an earlier
  // request.
  session.PreviousMapId = CurrentMap(session);
  session.MapId = mapId;
  session.SpawnPoint = std::move(targetPoint);
  session.IsMoveRequested = true;
}

void ClientGameManager::RequestToLoadSave() {
  RequestToMoveToAnotherMap({}, std::nullopt);
  if (_session) _session->GetData().IsSaveReplaced = true;
}

void ClientGameManager::RequestChangeLocale(int locale) {
  if (!_session) return;
  ClientSession& session = _session->GetData();
  // Both ids name the map that is played, so a failed reload leads back to it as well.
  session.PreviousMapId = session.MapId = CurrentMap(session);
  session.RequestedLocale = locale;
  session.IsMoveRequested = true;
}

void ClientGameManager::RequestPrepareToTimeRift() {
  if (_session) _session->Trigger(ClientGameFSMTriggerTypes::PrepareForTimeRiftRequested);
}

bool ClientGameManager::IsMoveRequested() const {
  return _session && _session->GetData().IsMoveRequested;
}

}  // namespace Varnholt::Client
