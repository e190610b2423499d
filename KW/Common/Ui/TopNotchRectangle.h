#pragma once

#include "Engine/App/Screen.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace KW {

// Keeps its rectangle over the strip at the top of the screen that a notch or the status bar covers. Its
// parent fills the screen.
class TopNotchRectangle final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnCreated() override;
  void OnEnabled() override { Follow(); }
  void OnFrame() override { Follow(); }

  void Follow();

  // The screen that the rectangle has been laid out for.
  Engine::Screen _screen{.Size = {}};
};

}  // namespace KW
