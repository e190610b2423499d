#pragma once

#include <vector>

#include "Engine/Core/Ref.h"

namespace Engine {
class Clock;
class SceneObject;
class World;
}  // namespace Engine
namespace Varnholt::Common {
struct ItemAmount;
}

namespace Varnholt::Client {

class WorldPopupsManager;

// What the hero has got rises over him, one after the other: together they would hide each other.
class GiftPopups {
 public:
  GiftPopups(Engine::World& world, Engine::SceneObject& place);

  // Nobody sees a token.
  void Show(const Common::ItemAmount& item);

 private:
  const Engine::Clock& _clock;
  WorldPopupsManager& _popups;
  Engine::Ref<Engine::SceneObject> _place;
  // When the next popup may rise, in game time.
  double _free = 0;
};

// What the hero finds flies to him from there. What has no piece that could fly rises over him.
void ShowFind(Engine::World& world, Engine::SceneObject& from, const std::vector<Common::ItemAmount>& find);

}  // namespace Varnholt::Client
