#include "App/Client/Dialogs/DialogViewController.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Dialogs/DialogPanelView.h"
#include "App/Client/Hexes/BuildHexes.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "Configs/Dialogs/DialogsConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

using Common::ManagerFactory;

DESCRIBE_COMPONENT(DialogViewController, _dialogPanel);

void DialogViewController::OnCreated() {
  _taps = _dialogPanel->NextRequested.Subscribe([this] { GoOn(); });
}

void DialogViewController::ShowDialog(const Common::DialogConfig& dialog, Finished finished) {
  if (_dialog && _dialog != &dialog) {
    _waiting.emplace_back(&dialog, std::move(finished));
    return;
  }
  // It counts as finished before it begins anew, because somebody may wait for that.
  if (_dialog) End();
  _dialog = &dialog;
  _finished = std::move(finished);
  _beginning = Engine::StartRoutine(Object(), Begin());
}

std::optional<glm::vec2> DialogViewController::TapPlace() const {
  if (!_dialogPanel->Object().IsActive()) return std::nullopt;
  return Engine::Rect::Of(_dialogPanel->Object()).OnScreen().Center();
}

Engine::Routine DialogViewController::Begin() {
  const auto isMapInSight = [this] { return IsMapInSight(); };
  if (!isMapInSight()) co_await Engine::Until(isMapInSight);
  _dialogPanel->Object().SetActive(true);
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      Common::StandardAnimationType::DefaultFadeIn, _dialogPanel->Object());
  ShowNextNode();
  _began = Engine::Application::Current().GetClock().GameTime();
  if (!ManagerFactory::Get<ClientGameManager>().State.ForcedGameplay) co_return;
  co_await Engine::EndOfFrame();
  if (_dialog) Finish();
}

// A dialogue waits until new land has been admired, or its panel would darken the land.
bool DialogViewController::IsMapInSight() const {
  if (ManagerFactory::Get<LoadingScreenManager>().IsShowed()) return false;
  if (!_world) return true;
  for (auto [hex, view] : _world->Query<const C_HexView>()) {
    if (view.View->IsCelebrated()) return false;
  }
  return true;
}

void DialogViewController::GoOn() {
  // Who has been tapping on what was there before does not mean the first line.
  constexpr double FirstLineTime = 0.5;
  if (Engine::Application::Current().GetClock().GameTime() - _began >= FirstLineTime) ShowNextNode();
}

void DialogViewController::ShowNextNode() {
  // A line that cannot be shown is left out, and the player need not tap it away.
  while (_nextNode < _dialog->Nodes.size()) {
    const Common::DialogNodeConfig& node = _dialog->Nodes[_nextNode++];
    if (Engine::Guard("DialogPanel", [&] { _dialogPanel->ShowNode(node); })) return;
  }
  Finish();
}

void DialogViewController::End() {
  const std::string id = _dialog->Id;
  const Finished finished = std::move(_finished);
  ClearPanel();
  finished(id);
}

void DialogViewController::Finish() {
  End();
  if (_dialog || _waiting.empty()) return;
  const auto [next, nextFinished] = std::move(_waiting.front());
  _waiting.pop_front();
  ShowDialog(*next, nextFinished);
}

void DialogViewController::Reset() {
  _waiting.clear();
  ClearPanel();
}

void DialogViewController::ClearPanel() {
  _beginning.Stop();
  _dialog = nullptr;
  _nextNode = 0;
  _finished = {};
  _dialogPanel->Clear();
  _dialogPanel->Object().SetActive(false);
}

}  // namespace Varnholt::Client
