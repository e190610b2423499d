#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Main/Play/ButtonHand.h"
#include "Main/Play/StickHand.h"
#include "Vocabulary/EnumTypes.h"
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

  // Leads the hero to the place, around what stands in the way.
  bool GoTo(const glm::vec2& place, float distance);
  // Leads the hero into the ring, or onto the platform, from which the object is used.
  bool StepInto(Engine::Entity object);
  // Done when the hero has all items. What no deposit gives, he has made in a workshop or takes from
  // monsters; what his map does not give, he brings from another.
  bool Fetch(const std::vector<Common::ItemAmount>& wanted);
  // Goes to the workshop and begins what it offers. He must have what that takes.
  void Order(Engine::Entity workshop);
  // Done when nothing is left of the deposit with this id.
  bool UseUp(int depositId);
  // False while the hero has to strike back, or has fallen and gets up again.
  bool IsSafe();
  // Goes to the nearest of these monsters and strikes it down. While all are beaten, he waits for one.
  bool Fight(Common::MonsterType type);
  // Done when no monster is left.
  bool FightAll();
  // From now on the hero steps out of blows that he sees coming, as a practised player makes him do.
  void TakeCare() { _isCareful = true; }
  // False while the hero is on another map for something that he needs on his own.
  bool IsBack();
  void Press(const std::string& path) { _button.Press(path); }
  bool Rest();
  glm::vec2 HeroPlace() const { return _stick.HeroPlace(); }

  // False while the hero travels.
  bool IsOnMap() const { return _stick.HasHero(); }
  // The client's world. Throws between two maps.
  Engine::World& World() const;
  const Common::Inventory& Owned() const;

 private:
  // Orders what is missing, if the hero has what that takes. Otherwise `toGather` names what he has to make
  // or gather first.
  bool OrderMissing(Engine::Entity converter, int missing, std::vector<Common::ItemType>& toGather);
  // False when no deposit gives any of these items.
  bool FetchFromDeposit(const std::vector<Common::ItemType>& types);
  // False when no monster leaves this item.
  bool FetchFromMonster(Common::ItemType type);
  void FetchFromAfar(const std::vector<Common::ItemAmount>& wanted, Common::ItemType missing);
  // Breaks first what shields the monster, wherever that lies.
  void Strike(Engine::Entity monster);
  void Mine(Engine::Entity deposit);
  void WalkTo(const glm::vec2& place, float nearEnough);
  // False while the hero is safe, or has not yet noticed that he is not.
  bool Dodge();

  Engine::Application& _game;
  StickHand _stick;
  ButtonHand _button;
  Engine::Entity _deposit;
  // When the hero last worked there.
  double _workTime = 0;
  // The last monster that the hero went for, also one that attacked him first.
  Engine::Entity _struck;
  Common::MonsterType _struckType{};
  // What the hero brings from another map, and where to.
  std::vector<Common::ItemAmount> _errand;
  std::string _home;

  std::shared_ptr<WayTo> _way;
  // When the hero last looked for the way.
  double _lookTime = 0;

  bool _isCareful = false;
  double _lastSafeTime = 0;
};

}  // namespace Varnholt
