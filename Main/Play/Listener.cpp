#include "Main/Play/Listener.h"

#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/App/Application.h"

namespace Varnholt {

std::optional<glm::vec2> Listener::FindTalk() {
  const auto* const dialogs =
      Common::ManagerFactory::Get<Client::UIManager>().Find<Client::DialogViewController>();
  return dialogs ? dialogs->TapPlace() : std::nullopt;
}

bool Listener::HearOut() {
  // A finger that no real hand has.
  constexpr int Finger = 103;
  if (_tapped) {
    _game.GetTouches().Release(Finger, *_tapped);
    _tapped.reset();
    return false;
  }
  _tapped = FindTalk();
  if (_tapped) _game.GetTouches().Press(Finger, *_tapped);
  return !_tapped;
}

}  // namespace Varnholt
