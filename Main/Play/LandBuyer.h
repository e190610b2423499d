#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "App/Common/Hexes/HexCoords.h"
#include "Engine/Ecs/Entity.h"
#include "Main/Play/StickHand.h"

namespace Engine {
class World;
}

namespace Varnholt {

// Opens land as a player would: he gathers what is missing of its price, goes to its platform and pays.
class LandBuyer {
 public:
  LandBuyer(Engine::Application& game, Common::HexCoords land) : _game(game), _stick(game), _land(land) {}

  // Once a frame. Gives whether the land is open and the stick free.
  bool Play();

 private:
  Engine::World& World() const;
  Engine::Entity FindWork(Engine::Entity land);
  bool IsMissing(Engine::Entity land, Engine::Entity deposit) const;
  // Around what stands in the way.
  void WalkTo(const glm::vec2& place);
  glm::vec2 NextPlaceTo(const glm::vec2& place) const;

  Engine::Application& _game;
  StickHand _stick;
  Common::HexCoords _land;
  Engine::Entity _deposit;

  // To notice that he is stuck, and to step aside then.
  glm::vec2 _lastPlace{0};
  double _lastMoveTime = 0;
  double _stepAsideUntil = 0;
  float _aside = 1;
};

}  // namespace Varnholt
