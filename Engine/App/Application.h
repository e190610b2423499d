#pragma once

#include <memory>

#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"

namespace Engine {

// One of each thing that a running game has, and the order in which a frame uses them.
class Application {
 public:
  Application();
  ~Application();
  Application(const Application&) = delete;
  Application& operator=(const Application&) = delete;

  // The one that was made last and still lives. For those who are made without arguments: managers and scene
  // components. Everyone else gets handed what it needs.
  static Application& Current();

  Clock& GetClock() { return _clock; }
  // One stream for the rules and one for the looks, so that a new sparkle never changes the loot.
  Random& GetRuleChance() { return _ruleChance; }
  Random& GetLookChance() { return _lookChance; }

  // Moves the game on by `elapsed` seconds.
  void RunFrame(double elapsed);

 private:
  Application* _previous;
  Clock _clock;
  Random _ruleChance;
  Random _lookChance;
};

}  // namespace Engine
