#include "Engine/App/Application.h"

#include <stdexcept>
#include <utility>

namespace Engine {
namespace {

Application* current = nullptr;

}  // namespace

Application::Application() : _previous(std::exchange(current, this)) {}
Application::~Application() {
  _mainThread.Close();
  current = _previous;
}

Application& Application::Current() {
  if (!current) throw std::logic_error("No application is running");
  return *current;
}

void Application::RunFrame(double elapsed) {
  if (_hasQuit) return;
  if (_shallQuit) return Close();
  _clock.BeginFrame(elapsed);
  _mainThread.RunBatch(_clock.SecondsSinceStart());
}

void Application::SetFocused(bool isFocused) {
  if (std::exchange(_isFocused, isFocused) != isFocused) FocusChanged.Publish(isFocused);
}

void Application::SetPaused(bool isPaused) {
  if (std::exchange(_isPaused, isPaused) != isPaused) PauseChanged.Publish(isPaused);
}

void Application::Close() {
  SetFocused(false);
  SetPaused(true);
  Quitting.Publish();
  Closed.Publish();
  _hasQuit = true;
}

}  // namespace Engine
