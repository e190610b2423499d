#pragma once

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/vec3.hpp>

#include "Engine/Motion/Ease.h"

namespace Varnholt::Client {

// Closes the distance to a target within a given time, also while the target moves on.
class CameraRide {
 public:
  void Begin(const glm::vec3& from, const glm::vec3& target) {
    _gap = from - target;
    _elapsed = 0;
  }
  glm::vec3 Go(const glm::vec3& target, float seconds, float duration, const Engine::Ease& ease) {
    _elapsed += seconds;
    const float share = duration > 0 ? ease.At(std::min(_elapsed / duration, 1.0f)) : 1;
    return target + _gap * (1 - share);
  }
  // How far the target was away when the ride began.
  float Length() const { return glm::length(_gap); }

 private:
  glm::vec3 _gap{0};
  float _elapsed = 0;
};

}  // namespace Varnholt::Client
