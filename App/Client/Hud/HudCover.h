#pragma once

#include "Engine/Core/Bounds.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// The HUD lies over the map, and neither shall hide what the player needs of the other. Each of these fades a
// CanvasGroup beside it.

// A panel of the HUD. It turns to glass while something that the player is led to is behind it.
class HudCover final : public Engine::ListedComponent<HudCover> {
 public:
  static const Engine::Record& Description();

  // In pixels.
  bool Covers(const Engine::Bounds& area) const;

 private:
  void OnFrame() override;
};

// What the player is led to, such as the arrow of his quest. It needs no CanvasGroup.
class SeenThroughHud final : public Engine::ListedComponent<SeenThroughHud> {
 public:
  static const Engine::Record& Description();

  Engine::Bounds OnScreen() const;
};

// A label on the map, which goes while a panel would cut through it.
class LabelBelowHud final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnFrame() override;
};

}  // namespace Varnholt::Client
