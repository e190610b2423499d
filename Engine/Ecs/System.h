#pragma once

#include <string>
#include <vector>

#include "Engine/Core/TypeName.h"
#include "Engine/Ecs/EntityQuery.h"

namespace Engine {

class Clock;
class World;

// Identifies a class, which may be a forward declaration.
using ClassKey = const void*;
template <class T>
inline char ClassMark = 0;
template <class T>
ClassKey KeyOf() {
  return &ClassMark<T>;
}

// A list of classes for the order of systems.
template <class... S>
struct Systems {
  static std::vector<ClassKey> Keys() { return {KeyOf<S>()...}; }
};

// What a class of systems says of itself.
struct SystemClass {
  ClassKey Key;
  std::string Name;
  std::vector<ClassKey> After;
  std::vector<ClassKey> Before;
};

template <class S>
SystemClass DescribeSystem() {
  SystemClass description{KeyOf<S>(), ShortTypeName(typeid(S))};
  if constexpr (requires { typename S::After; }) description.After = S::After::Keys();
  if constexpr (requires { typename S::Before; }) description.Before = S::Before::Keys();
  return description;
}

// A rule of the game that runs once in each update of its world. World::CreateSystem makes it, without
// arguments; from then on it can be found by its class, and it runs once it was added to a group. Two
// optional lines say where in that group, and may name forward declarations:
//
//   using After = Engine::Systems<S_Damage>;
//   using Before = Engine::Systems<S_Death>;
//
// The hooks:
//
//   OnCreate        once, inside CreateSystem
//   OnStartRunning  right before the first update in which it is switched on and finds what it requires
//   OnUpdate        its turn
//   OnStopRunning   when its turn comes and one of the two no longer holds, or when the world ends
//   OnDestroy       once, while all entities of the ending world are still there
//
// An exception ends the hook that threw it, and is logged. A system whose OnCreate failed never runs.
class System {
 public:
  System() = default;
  virtual ~System() = default;
  System(const System&) = delete;
  System& operator=(const System&) = delete;

  const std::string& Name() const { return _class.Name; }

  bool IsSwitchedOn() const { return _isSwitchedOn; }
  // The system's own hooks may call it too.
  void SwitchOn(bool on = true) { _isSwitchedOn = on; }

 protected:
  virtual void OnCreate() {}
  virtual void OnStartRunning() {}
  virtual void OnUpdate() {}
  virtual void OnStopRunning() {}
  virtual void OnDestroy() {}

  World& GetWorld() const { return *_world; }
  const Clock& GetClock() const;

  // The system runs only while each of these components exists on some entity, on or off.
  template <class... T>
  void Require() {
    (RequireComponent(ComponentOf<T>()), ...);
  }
  // The system runs only while the query has a match.
  void Require(const EntityQuery& query) { _required.push_back(query); }

 private:
  friend class World;
  friend class SystemGroup;

  void RequireComponent(const ComponentType& type);
  bool FindsWhatItRequires() const;

  void Create(World& world, SystemClass description);
  // Its turn in an update. False when something in it failed.
  bool Run();
  // What a turn does when the system runs.
  virtual bool Update();
  bool Stop();
  void Destroy();

  World* _world = nullptr;
  SystemClass _class;
  std::vector<EntityQuery> _required;
  bool _isSwitchedOn = true;
  bool _isCreated = false;
  bool _isRunning = false;
};

}  // namespace Engine
