#pragma once

#include <string>

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// Names a level of a raid.
struct RaidLevelLocator {
  static const Engine::Record& Description();

  std::string Planet;
  // The level's index within the planet.
  int Idx = 0;
  int GlobalIdx = -1;

  std::string ToString() const;
  friend bool operator==(const RaidLevelLocator&, const RaidLevelLocator&) = default;
};

}  // namespace Varnholt::Common
