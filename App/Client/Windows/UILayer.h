#pragma once

#include <glm/vec2.hpp>

namespace Varnholt::Client {

// Where the canvases of the interface lie one above the other: each layer's value is the sorting order of its
// lowest canvas.
enum class UILayer {
  DPad = -100,
  WorldUI = 0,
  HUD = 100,
  OverlayWorldUI = 200,
  Window = 300,
  Notification = 400,
  // What stands for the panels of a phone's services, which lie over the whole game.
  Services = 10000
};

// Whether something of this layer, or of one above it, takes the touches at a pixel.
bool IsCovered(const glm::vec2& pixel, UILayer layer);

}  // namespace Varnholt::Client
