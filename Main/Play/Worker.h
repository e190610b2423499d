#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "Configs/Monsters/MonsterType.h"
#include "Engine/Ecs/Entity.h"
#include "Main/Play/ButtonHand.h"
#include "Main/Play/StickHand.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct ContractConfig;
class Inventory;
}  // namespace Varnholt::Common

namespace Varnholt {

class WayTo;

// Plays as a player would who wants to get on. Everything is called once a frame, and gives whether it is
// done.
class Worker {
 public:
  explicit Worker(Engine::Application& game) : _game(game), _stick(game), _button(game) {}

  // Around what stands in the way.
  bool GoTo(const glm::vec2& place, float distance);
  // Into the ring or onto the platform from which something is used.
  bool StepInto(Engine::Entity object);
  // Until the hero has all of it. What no deposit gives, he has made in a workshop; what his map does not
  // give, he brings from another.
  bool Fetch(const std::vector<Common::ItemAmount>& wanted);
  // Goes to the workshop and begins what it offers. He must have what that takes.
  void Order(Engine::Entity workshop);
  // Until nothing is left of the deposit with this id.
  bool UseUp(int depositId);
  // False while he has to strike back, or has fallen and gets up again.
  bool IsSafe();
  // Goes to the nearest of these monsters and strikes it down. While all are beaten, he waits for one.
  bool Fight(Common::MonsterType type);
  // Until none is left.
  bool FightAll();
  // From now on he steps out of blows that he sees coming, as a practised player does.
  void TakeCare() { _isCareful = true; }
  // False while he is on another map for something that he needs on his own.
  bool IsBack();
  void Press(const std::string& path) { _button.Press(path); }
  bool Rest();
  glm::vec2 HeroPlace() const { return _stick.HeroPlace(); }

  // False while he travels.
  bool IsOnMap() const { return _stick.HasHero(); }
  // The client's. Throws between two maps.
  Engine::World& World() const;
  const Common::Inventory& Owned() const;

 private:
  // Orders what is missing, if he has what that takes. Otherwise he has to make or gather it first.
  bool OrderMissing(Engine::Entity converter, int missing, std::vector<Common::ItemType>& toGather);
  // False when none gives any of them.
  bool FetchFromDeposit(const std::vector<Common::ItemType>& types);
  void FetchFromAfar(const std::vector<Common::ItemAmount>& wanted, Common::ItemType missing);
  // Breaks first what shields it, wherever that lies.
  void Strike(Engine::Entity monster);
  void Mine(Engine::Entity deposit);
  void WalkTo(const glm::vec2& place, float nearEnough);
  // False while he is safe, or has not yet noticed that he is not.
  bool Dodge();

  Engine::Application& _game;
  StickHand _stick;
  ButtonHand _button;
  Engine::Entity _deposit;
  // The last monster that he went for, also one that attacked him first.
  Engine::Entity _struck;
  Common::MonsterType _struckType{};
  // What he brings from another map, and where to.
  std::vector<Common::ItemAmount> _errand;
  std::string _home;

  std::shared_ptr<WayTo> _way;
  // When he last looked for it.
  double _lookTime = 0;

  bool _isCareful = false;
  double _lastSafeTime = 0;
};

}  // namespace Varnholt
