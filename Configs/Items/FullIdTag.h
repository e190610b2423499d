#pragma once

#include <compare>
#include <string>

#include "Engine/Records/Enum.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

DESCRIBED_ENUM(ObjectType, Hex = 0, ResourceDeposit = 1, Decor = 2, Obstacle = 3, NPC = 4,
               ContractProvider = 5, LockableObject = 6, InteractiveObject = 7, Monster = 8, QuestPointer = 9,
               SpawnPoint = 10, Chest = 11, Teleport = 12, HexQuestPointer = 13, OfferObject = 14,
               InteractionButton = 15, StateableObstacle = 16);

// The name by which quests, scenarios, messages and saves know an object of a map.
struct FullIdTag {
  static const Engine::Record& Description();

  // Empty in a map's own file, which fills it in.
  std::string MapId;
  Common::ObjectType ObjectType = Common::ObjectType::Hex;
  std::string Id;

  // "map_01/Obstacle/sign_03"
  std::string ToString() const;

  friend auto operator<=>(const FullIdTag&, const FullIdTag&) = default;
};

}  // namespace Varnholt::Common
