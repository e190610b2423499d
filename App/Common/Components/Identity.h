#pragma once

#include "Configs/Items/FullIdTag.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"
#include "Engine/Records/Enum.h"
#include "Engine/Records/ObjectId.h"

namespace Varnholt::Common {

// The phase of a state, a contract, a shield or a cooldown.
DESCRIBED_ENUM(ProcessState, JustStarted = 0, InProcess = 1, JustFinished = 2);

// The entity's number in the registry. An entity that has it without the tag below was destroyed, and gives
// the number back.
struct C_EntityId {
  static constexpr auto Kind = Engine::Cleanup;
  static const Engine::Record& Description();
  int EntityId = 0;
};
struct C_EntityIdCleanupTag {};

// Names the object in the design data.
struct C_FullIdTag {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
};

// The entity's save record keeps this id.
struct C_ObjectId {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
};

// The god entity: its inventory is the source of every gain and takes every cost.
struct C_GodTag {};

// The state of an obstacle that has several.
struct C_Index {
  static const Engine::Record& Description();
  int Idx = 0;
};
// The level of a monster, or the tier of a tool.
struct C_Level {
  static const Engine::Record& Description();
  int Level = 0;
};

// When a timer ends.
struct C_TargetTime {
  static const Engine::Record& Description();
  Engine::DateTime TargetTime;
};
// On while a timed effect waits, and since when.
struct C_Pause {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  Engine::DateTime StartTime;
};
struct C_Cooldown {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  Engine::DateTime StartTime;
  float DurationInSeconds = 0;
  float TimeLeftInSeconds = 0;
  ProcessState State = ProcessState::JustStarted;
};
struct C_RemoveAfterCooldown {};
// The entity is destroyed at the end of the update, once its last state was saved.
struct C_RemoveTag {};

// On while the object's interaction area can be seen.
struct C_InteractiveAreaShown {
  static constexpr auto Kind = Engine::Enableable;
};
// On while the hero stands in one of the object's interaction areas.
struct C_Interaction {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  ProcessState State = ProcessState::JustStarted;
  // Seconds since the start of the game.
  float StartTime = 0;
};
// The object stands on no hex, so the hero has to look for it wherever he is.
struct C_NonStaticInteractable {};

// Whether the view stands still.
struct C_StaticGOTag {};
struct C_MovableGOTag {};
// The client tells the server where the entity is, and the server keeps it.
struct C_SynchronizedPositionTag {};

}  // namespace Varnholt::Common
