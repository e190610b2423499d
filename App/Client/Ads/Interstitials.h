#pragma once

#include "Engine/Core/DateTime.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Shows ads that come by themselves: one whenever their period has passed, as soon as it does not disturb.
void AddInterstitials(Engine::World& world);

// Until the next one is due. Only while they come at all.
Engine::TimeSpan GetRemainingInterstitialTime(Engine::World& world);

}  // namespace Varnholt::Client
