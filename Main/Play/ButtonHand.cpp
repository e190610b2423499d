#include "Main/Play/ButtonHand.h"

#include <stdexcept>
#include <utility>

#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "Engine/App/Application.h"
#include "Engine/Ui/PressGuard.h"

namespace Varnholt {
namespace {

// The number of a finger that no real hand has.
constexpr int Finger = 102;

}  // namespace

void ButtonHand::Press(const std::string& path, double secondsHidden) {
  if (Common::ManagerFactory::Get<Client::LoadingScreenManager>().IsCovering()) return;
  // A little longer than a player must have seen what costs him something.
  constexpr double FirstPause = Engine::PressGuard::SeenTime + 0.1;
  constexpr double Pause = 1, Patience = 10;
  const double now = _game.GetClock().SecondsSinceStart();
  // The last look was long ago, so the hand has only just come to this button, and waits a little before it
  // presses.
  if (now - std::exchange(_lookTime, now) > Pause) _pressTime = now - Pause + FirstPause;
  if (_isPressing) return LetGo();
  if (now - _pressTime < Pause) return;
  try {
    _point = _game.GetInterface().FindTapPoint(path);
  } catch (const std::runtime_error&) {
    // The button may be hidden for a moment, while the camera shows something else.
    if (now - _pressTime > Patience + secondsHidden) throw;
    return;
  }
  _pressTime = now;
  _isPressing = true;
  _game.GetTouches().Press(Finger, _point);
}

void ButtonHand::LetGo() {
  if (std::exchange(_isPressing, false)) _game.GetTouches().Release(Finger, _point);
}

}  // namespace Varnholt
