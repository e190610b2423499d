#pragma once

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// What the player has switched on.
struct InGameSettings {
  static const Engine::Record& Description();

  bool IsMusicEnable = true;
  bool IsSoundsEnable = true;
  bool IsVibrationEnable = true;
};

}  // namespace Varnholt::Client
