#pragma once

#include "Engine/Records/Enum.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class SceneObject;
class Surroundings;
}  // namespace Engine

namespace Varnholt::Client {

DESCRIBED_ENUM(MapViewKind, Hexes, Hero, QuestPointers, ResourceDeposits, Decors, UnlockerPanels, Monsters,
               ContractProviders, Obstacles, OfferObjects, WorldPopups, LockableObjects, Chests, Teleports,
               InteractionButtons);

// What is seen of the map: the views of its objects, and what lies around them.
class MapView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The object below which all views of a kind live.
  Engine::SceneObject& ParentOf(MapViewKind kind);
  Engine::Surroundings& Background() const { return *_background; }

 private:
  Engine::Ref<Engine::Surroundings> _background;
};

}  // namespace Varnholt::Client
