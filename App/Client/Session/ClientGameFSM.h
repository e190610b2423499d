#pragma once

#include <memory>
#include <optional>
#include <string>

#include "App/Common/Saves/GameSerializable.h"
#include "Configs/Items/FullIdTag.h"
#include "Engine/Core/StateMachine.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

// The states of a session, in the order of a map load.
enum class ClientGameFSMStateTypes {
  UpdatingData,
  PrepareLocalization,
  PrepareMapResources,
  BuildGameData,
  BuildMap,
  InitializeWorkState,
  GameProcess,
  ResetCurrentGameSession,
  PrepareForTimeRift,
};

enum class ClientGameFSMTriggerTypes {
  DataUpdated,
  GameDataBuilt,
  MapResourcesPrepared,
  MapLoadFailed,
  MapBuilt,
  WorkStateInitialized,
  ResetRequested,
  ResetCompleted,
  PrepareForTimeRiftRequested,
  LocalizationPrepared,
};

// What the states of a session share.
struct ClientSession {
  // The save of the map, which the server has built its own world from.
  std::shared_ptr<const Common::GameSerializable> Save;
  // The client's world, from the arrival of the save until the map is left.
  std::unique_ptr<Engine::World> World;

  // Where to go next. An empty map id stands for the player's current map, no spawn point for the map's own.
  std::string MapId;
  std::string PreviousMapId;
  std::optional<Common::FullIdTag> SpawnPoint;
  bool IsMoveRequested = false;
  // Another save has taken the place of the one that is played.
  bool IsSaveReplaced = false;
  // Index of a language; none until the first one was chosen.
  std::optional<int> RequestedLocale;

  bool IsFirstMapLoad = true;
  // These failures are remembered until the player has been told.
  bool IsTransitionFailed = false;
  bool IsLocalizationFailed = false;
};

// The client's half of a session. It asks the server for a map's save, prepares language and assets, builds
// the client's world in three steps, plays, and starts again with the next map, language or time-rift run.
class ClientGameFSM final
    : public Engine::TriggerMachine<ClientGameFSMStateTypes, ClientGameFSMTriggerTypes, ClientSession> {
 public:
  ClientGameFSM();
};

}  // namespace Varnholt::Client
