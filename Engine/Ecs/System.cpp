#include "Engine/Ecs/System.h"

#include <utility>

#include "Engine/Core/Log.h"
#include "Engine/Ecs/World.h"

namespace Engine {

const Clock& System::GetClock() const {
  return _world->GetClock();
}

void System::RequireComponent(const ComponentType& type) {
  Require(_world->Having(type));
}

bool System::FindsWhatItRequires() const {
  return std::none_of(_required.begin(), _required.end(),
                      [](const EntityQuery& query) { return query.IsEmpty(); });
}

void System::Create(World& world, SystemClass description) {
  _world = &world;
  _class = std::move(description);
  _isCreated = Guard(Name(), [this] { OnCreate(); });
}

bool System::Run() {
  if (!_isCreated) return false;
  if (!_isSwitchedOn || !FindsWhatItRequires()) return Stop();
  if (!_isRunning) {
    _isRunning = true;
    if (!Guard(Name(), [this] { OnStartRunning(); })) return false;
  }
  return !_isSwitchedOn || Update();
}

bool System::Update() {
  return Guard(Name(), [this] { OnUpdate(); });
}

bool System::Stop() {
  return !std::exchange(_isRunning, false) || Guard(Name(), [this] { OnStopRunning(); });
}

void System::Destroy() {
  if (std::exchange(_isCreated, false)) Guard(Name(), [this] { OnDestroy(); });
}

}  // namespace Engine
