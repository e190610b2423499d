#pragma once

#include "Engine/Records/Enum.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Model;
class Record;
class SceneObject;
class ScreenEffects;
class Surroundings;
}  // namespace Engine
namespace Varnholt::Common {
struct MapBackGroundConfig;
}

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
  void SetBackground(const Common::MapBackGroundConfig& config);

 private:
  Engine::Ref<Engine::Surroundings> _background;
  Engine::Ref<Engine::Model> _backgroundShadow;
  // The first effect makes a map look as if it lay under water.
  Engine::Ref<Engine::ScreenEffects> _screenEffects;
};

}  // namespace Varnholt::Client
