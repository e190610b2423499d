/*
 * Shared steps by which a builder gives an object its view: ask for the assets, wait for a turn,
 * build under a guard, then mark the object as shown or invalid. Progress is kept as components on
 * the object, so it carries over from one update to the next.
 */
#include "App/Client/World/ViewBuilder.h"

#include <algorithm>

#include "App/Common/Components/Views.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Log.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

void ViewBuilder::OnCreate() {
  _resources = &Services().Need<ResourceManager>();
  _map = &Services().Need<MapView>();
}

bool ViewBuilder::HasAssets(Engine::Entity object, const std::vector<std::string>& keys) {
  // Has to be read before the tag is set below. The tag remembers that the keys were requested, so
  // an object that waits through many updates requests them once.
  const bool hasAsked = GetWorld().IsEnabled<Common::C_WaitViewTag>(object);
  const bool hasAll =
      std::all_of(keys.begin(), keys.end(), [&](const auto& key) { return _resources->HasResource(key); });
  GetWorld().Enable<Common::C_WaitViewTag>(object, !hasAll);
  if (!hasAll && !hasAsked) {
    for (const std::string& key : keys) _resources->RequestResource(key, nullptr);
  }
  return hasAll;
}

bool ViewBuilder::IsTurnOf(Engine::Entity object) {
  constexpr double TimeBetweenTurns = 0.06;
  if (!GetWorld().Has<Common::C_LockableShowState_Appearing>(object)) return true;
  const double now = GetClock().GameTime();
  if (now < _nextTurn) return false;
  // After a turn at 10.00, other appearing objects get false until 10.06.
  _nextTurn = now + TimeBetweenTurns;
  return true;
}

void ViewBuilder::Attempt(Engine::Entity object, const std::function<void()>& build) {
  if (!Engine::Guard(Name(), build)) GetWorld().Add<C_InvalidViewTag>(object);
}

bool ViewBuilder::FinishAppearing(Engine::Entity object) {
  if (!GetWorld().Has<Common::C_LockableShowState_Appearing>(object)) return false;
  GetWorld().Remove<Common::C_LockableShowState_Appearing>(object);
  GetWorld().Add<Common::C_LockableShowState_Shown>(object);
  return true;
}

void ViewBuilder::MarkInvalid(Engine::Entity object, const std::string& key) {
  GetWorld().Add<C_InvalidViewTag>(object);
  Common::EngineLoggerUtils::Error(Name(), "resourceManager return null instance for key {}", key);
}

}  // namespace Varnholt::Client
