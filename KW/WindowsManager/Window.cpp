#include "KW/WindowsManager/Window.h"

#include <stdexcept>

#include "Engine/Core/Log.h"
#include "Engine/Records/Record.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"

namespace KW {
namespace {

void CheckWindow(Engine::SceneObject& root) {
  if (!root.Find<Window>()) return;
  if (root.Find<WindowFrame>() && root.Find<Engine::Canvas>() && root.Find<Engine::CanvasGroup>()) return;
  throw std::runtime_error("A window needs a WindowFrame, a Canvas and a CanvasGroup beside it");
}
const bool isChecked = Engine::RegisterPrefabStep(&CheckWindow);

}  // namespace

DESCRIBE(Window);

void Window::OnCreated() {
  _frame = Object().Find<WindowFrame>();
  _closeClicks = _frame->CloseClicked.Subscribe([this] { OnCloseClicked(); });
}

void Window::Open() {
  Close(Leaving::AtOnce);
  Object().SetActive(true);
  _frame->Hide();
  _opening = std::make_shared<bool>();
  SetStage(Stage::Appearing);
  // A fault in its content must not leave a window that nobody can close.
  Engine::Guard(Object().Name(), [this] { OnOpened(); });
  if (_stage != Stage::Appearing) return;
  _frame->Appear([this] {
    SetStage(Stage::Appeared);
    OnAppeared();
  });
}

void Window::Close(Leaving leaving) {
  if (_stage == Stage::Closed) return;
  const bool wasClosing = _stage == Stage::Closing;
  _opening.reset();
  SetStage(Stage::Closing);
  if (leaving == Leaving::AtOnce) {
    FinishClosing();
  } else if (!wasClosing) {
    _frame->Disappear([this] { FinishClosing(); });
  }
}

void Window::FinishClosing() {
  SetStage(Stage::Closed);
  Subscriptions.Clear();
  _frame->Hide();
  Object().SetActive(false);
  Engine::Guard(Object().Name(), [this] { OnClosed(); });
  Closed.Publish();
}

std::function<void()> Window::WhileOpen(std::function<void()> answer) const {
  return [opening = std::weak_ptr(_opening), answer = std::move(answer)] {
    if (!opening.expired()) answer();
  };
}

void Window::SetStage(Stage stage) {
  _stage = stage;
  Object().Find<Engine::CanvasGroup>()->SetInteractable(_isInteractable && stage == Stage::Appeared);
}

void Window::SetInteractable(bool isInteractable) {
  _isInteractable = isInteractable;
  SetStage(_stage);
}

void Window::SetSortingOrder(int order) {
  Object().Find<Engine::Canvas>()->SetSortingOrder(order);
}

}  // namespace KW
