#pragma once

#include "Engine/Core/Bounds.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// The HUD lies over the map, and neither shall hide what the player needs of the other.

// A panel of the HUD, which can always be read. A button that makes way fades a CanvasGroup beside it: it
// turns to glass while something that the player is led to is behind it, and is gone while the game needs its
// place, so that touches reach the map. It stays active.
class HudCover final : public Engine::ListedComponent<HudCover> {
 public:
  static const Engine::Record& Description();

  // In pixels.
  Engine::Bounds OnScreen() const;
  // Whether it hides some of the area now.
  bool Covers(const Engine::Bounds& area) const;
  bool MakesWay() const { return _makesWay; }
  // Asks the button to be gone for a while.
  void MakeWay();

 private:
  void OnFrame() override;

  bool _makesWay = false;
  double _secondsAway = 0, _secondsAsGlass = 0;
};

// The buttons of something on the map that the hero stands before. Those of the HUD make way for them.
class UsedByHero final : public Engine::ListedComponent<UsedByHero> {
 public:
  static const Engine::Record& Description();
};

// What the player is led to, such as the arrow of his quest.
class SeenThroughHud final : public Engine::ListedComponent<SeenThroughHud> {
 public:
  static const Engine::Record& Description();

  Engine::Bounds OnScreen() const;
};

// The hero's face. Labels on the map turn to glass over it.
class SeenThroughLabels final : public Engine::ListedComponent<SeenThroughLabels> {
 public:
  static const Engine::Record& Description();

  Engine::Bounds OnScreen() const;
};

// An arrow beside its SeenThroughHud. It stops below the HUD's panels, and points back up once its goal is
// behind them.
class ArrowBelowHud final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  // It may come back from a pool, for another place.
  void OnDisabled() override { _size = 0; }
  void OnFrame() override;

  // What it points at, on the ground.
  Engine::Ref<Engine::SceneObject> _goal;
  // How far it is below its place, as a share of the longest way.
  float _way = 0;
  // 1 while it points down, -1 while it points up, 0 while it is not seen.
  float _size = 0;
};

// A label on the map. It steps aside for a panel of the HUD, and disappears while the panel would still cut
// through it, and while it would hide a fight or the buttons that the hero stands before.
class LabelBelowHud final : public Engine::ListedComponent<LabelBelowHud> {
 public:
  static const Engine::Record& Description();

  void MakeRoomForFight(bool isNear) { _isOverFight = isNear; }

 private:
  void OnFrame() override;

  // Only a label whose parts are all children can move, because its own place is that of its object.
  bool _stepsAside = false;
  bool _isOverFight = false;
  float _way = 0;
};

}  // namespace Varnholt::Client
