#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes over what the server says of the calendar.
void AddDailyRewardSync(Engine::World& world);

}  // namespace Varnholt::Client
