#include "Engine/App/Application.h"

#include <stdexcept>
#include <utility>

namespace Engine {
namespace {

Application* current = nullptr;

}  // namespace

Application::Application() : _previous(std::exchange(current, this)) {}
Application::~Application() { current = _previous; }

Application& Application::Current() {
  if (!current) throw std::logic_error("No application is running");
  return *current;
}

void Application::RunFrame(double elapsed) { _clock.BeginFrame(elapsed); }

}  // namespace Engine
