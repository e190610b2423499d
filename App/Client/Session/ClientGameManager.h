#pragma once

#include <optional>
#include <string>

#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Items/FullIdTag.h"

namespace Varnholt::Client {

class ClientGameFSM;

// What windows remember until the program ends.
struct ClientGameState {
  bool IsStartSequenceFinished = false;
  bool WasDoubleGatherUsedAtSession = false;
  bool WasShopOpenedAtSession = false;
  // A developer's tool runs ahead of the player: what only takes time or taps ends at once.
  bool ForcedGameplay = false;
};

// Takes requests to go to another map, save or language. Before there is a session, requests are ignored;
// while a map loads, they wait until it is played.
class ClientGameManager final : public Common::IManager {
 public:
  void SetSession(ClientGameFSM* session) { _session = session; }

  // An empty map id stands for the player's current map, no point for the map's own.
  void RequestToMoveToAnotherMap(const std::string& mapId, std::optional<Common::FullIdTag> targetPoint);
  // Another save has taken the place of the old one: goes at once to the map that the new one names.
  void RequestToLoadSave();
  // Loads the map again, in the language with this number.
  void RequestChangeLocale(int locale);
  void RequestPrepareToTimeRift();
  // True from a request until the loading screen comes.
  bool IsMoveRequested() const;

  ClientGameState State;

 private:
  ClientGameFSM* _session = nullptr;
};

}  // namespace Varnholt::Client
