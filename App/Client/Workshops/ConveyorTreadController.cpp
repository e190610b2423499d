#include "App/Client/Workshops/ConveyorTreadController.h"

#include <cmath>

#include "Engine/App/Application.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(ConveyorTreadController, _belt, _speed);

void ConveyorTreadController::OnFrame() {
  if (!_isCurrentPlaying) return;
  const auto seconds = static_cast<float>(Engine::Application::Current().GetClock().FrameTime());
  // All slats look alike, so only the part of a slat counts.
  _currentOffset = std::fmod(_currentOffset + _speed * seconds, 1.0f);
  _belt->OwnMaterial().YOffset = _currentOffset;
}

}  // namespace Varnholt::Client
