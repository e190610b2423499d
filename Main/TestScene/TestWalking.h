#pragma once

#include "Engine/Ecs/System.h"
#include "Engine/Records/Record.h"

namespace Varnholt {

// Someone who walks where he is told to.
struct C_TestWalker {
  static const Engine::Record& Description();

  glm::vec2 Position{0};
  // At most 1 long.
  glm::vec2 Direction{0};
  // Units a second.
  float Speed = 5.5f;
};

class S_TestWalking final : public Engine::System {
 private:
  void OnCreate() override { Require<C_TestWalker>(); }
  void OnUpdate() override;
};

}  // namespace Varnholt
