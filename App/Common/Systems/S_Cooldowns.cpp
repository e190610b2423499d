/*
 * Works out the time left of each running cooldown from its start, moves its state on and switches
 * it off at the end, which lets S_RemoveAfterCooldown destroy the entity.
 */
#include "App/Common/Systems/S_Cooldowns.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
namespace {

// False once the cooldown has been seen finished.
bool Advance(C_Cooldown& cooldown) {
  // With 1 second to run and updates at 0.9, 1.1 and 1.3 seconds, the state is InProcess, then
  // JustFinished, and the third update switches the cooldown off.
  if (cooldown.State == ProcessState::JustFinished) return false;
  if (cooldown.TimeLeftInSeconds <= 0) {
    cooldown.State = ProcessState::JustFinished;
  } else {
    cooldown.State = ProcessState::InProcess;
  }
  return true;
}

}  // namespace

void S_CooldownUpdate::OnCreate() {
  _changes = ServicesOf(GetWorld()).Get<ChangesManager>();
}

void S_CooldownUpdate::OnUpdate() {
  const Engine::DateTime now = GetClock().UtcNow();
  for (auto [entity, cooldown] : GetWorld().Query<C_Cooldown>()) {
    const Engine::DateTime end = cooldown.StartTime.AddSeconds(cooldown.DurationInSeconds);
    cooldown.TimeLeftInSeconds = static_cast<float>((end - now).Seconds());
    if (!Advance(cooldown)) GetWorld().Enable<C_Cooldown>(entity, false);
    if (_changes) _changes->AppendChanges<C_Cooldown>(entity);
  }
}

void S_RemoveAfterCooldown::OnUpdate() {
  // An entity that has no cooldown yet matches too, so the tag must not be there before the
  // cooldown.
  for (auto [entity] : GetWorld().Query<>().With<C_RemoveAfterCooldown>().None<C_Cooldown>()) {
    GetWorld().Destroy(entity);
  }
}

}  // namespace Varnholt::Common
