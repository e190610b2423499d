#pragma once

#include "Engine/App/Screen.h"
#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// Keeps its rectangle within the part of the screen that nothing covers. Its parent fills the screen.
class SafeArea final : public Component {
 public:
  static const Record& Description();

  // The screen, whose safe part also ends above an ad's banner.
  static Screen FreeScreen();
  // How many pixels at the lower end the rim of the screen and an ad's banner take.
  static float HeightCoveredBelow() { return FreeScreen().SafeMin.y; }

 private:
  void OnCreated() override;
  void OnEnabled() override { Follow(); }
  void OnFrame() override { Follow(); }

  void Follow();

  // The screen that the rectangle has been laid out for.
  Screen _screen{.Size = {}};
};

}  // namespace Engine
