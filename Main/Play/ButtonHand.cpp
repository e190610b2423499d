#include "Main/Play/ButtonHand.h"

#include <utility>

#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "Engine/App/Application.h"

namespace Varnholt {
namespace {

// One that no real hand has.
constexpr int Finger = 102;

}  // namespace

void ButtonHand::Press(const std::string& path) {
  if (Common::ManagerFactory::Get<Client::LoadingScreenManager>().IsCovering()) return;
  constexpr double Pause = 1;
  const double now = _game.GetClock().SecondsSinceStart();
  if (_isPressing) {
    LetGo();
  } else if (now - _pressTime > 2 * Pause) {
    // He has only just come.
    _pressTime = now - Pause / 2;
  } else if (now - _pressTime > Pause) {
    _pressTime = now;
    _isPressing = true;
    _game.GetTouches().Press(Finger, _point = _game.GetInterface().FindTapPoint(path));
  }
}

void ButtonHand::LetGo() {
  if (std::exchange(_isPressing, false)) _game.GetTouches().Release(Finger, _point);
}

}  // namespace Varnholt
