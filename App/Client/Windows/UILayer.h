#pragma once

namespace Varnholt::Client {

// Where the canvases of the interface lie one above the other: each layer's value is the sorting order of its
// lowest canvas.
enum class UILayer {
  DPad = -100,
  WorldUI = 0,
  HUD = 100,
  OverlayWorldUI = 200,
  Window = 300,
  Notification = 400
};

}  // namespace Varnholt::Client
