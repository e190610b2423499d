#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Color.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Prefab;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

// Paper chips that burst out of the middle of its object, and then flutter down.
class Confetti final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Chips of an earlier throw vanish.
  void Throw(int count);

 private:
  struct Chip {
    Engine::Ref<Engine::SceneObject> View;
    glm::vec2 Place{0}, Speed{0};
    // How the chip turns and tumbles, in radians a second.
    float Turning = 0, Tumbling = 0;
  };

  void OnFrame() override;
  void OnDisabled() override { Throw(0); }
  Chip Launch(size_t index);
  void Move(Chip& chip, float time) const;

  Engine::AssetRef<Engine::Prefab> _chip;
  std::vector<Engine::Color> _colors;
  // Units a second: how fast the slowest and the fastest chip start, and how fast all of them fall in the
  // end.
  float _slowest = 700, _fastest = 2300, _fall = 420;
  // Chips that have fallen so far are out of sight.
  float _depth = 1500;

  std::vector<Chip> _chips;
  float _age = 0;
};

}  // namespace Varnholt::Client
