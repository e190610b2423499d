#pragma once

#include "Engine/Core/DateTime.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Shows ads that come by themselves: one whenever their period has passed, as soon as it does not disturb.
void AddInterstitials(Engine::World& world);

// Whether the player fights, listens, looks at something or has a window open, so that nothing may come by
// itself. He also looks on while his hero comes, goes or lies knocked out.
bool WouldDisturb(Engine::World& world);

// The time until the next ad comes by itself. To be asked only while such ads are allowed.
Engine::TimeSpan GetRemainingInterstitialTime(Engine::World& world);

}  // namespace Varnholt::Client
