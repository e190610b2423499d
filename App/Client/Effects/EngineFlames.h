#pragma once

#include <vector>

#include "Engine/Core/Ref.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"

namespace Varnholt::Client {

// The fire below a rocket, or of a capsule that brakes its landing: it shrinks over so many seconds and goes
// out. With zero seconds it is out at once.
class EngineFlames {
 public:
  void Burn(Engine::SceneObject& parent, const std::vector<Engine::Ref<Engine::SceneObject>>& flames,
            double seconds);
  void PutOut() { _burning.CompleteAndKill(); }

 private:
  Engine::Tween _burning;
};

}  // namespace Varnholt::Client
