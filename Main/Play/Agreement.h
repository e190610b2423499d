#pragma once

#include <map>
#include <string>

namespace Engine {
class Application;
}

namespace Varnholt {

// Client and server each keep for themselves what happens in the game. Where they differ, the player sees
// what is not so.
class Agreement {
 public:
  // Throws when both have said different things about the same for longer than news can take.
  void Check(Engine::Application& game);

 private:
  double _nextLook = 0;
  // What differs, and since when.
  std::map<std::string, double> _differences;
  // How much the client had still to show at the last look.
  std::ptrdiff_t _waitingForLand = 0;
};

}  // namespace Varnholt
