#pragma once

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct ItemAmount;
}

namespace Varnholt::Server {

// The hero gets what a day of the calendar holds: a skin that he owns already is left out, and the bonus of a
// feature makes a running one longer.
void GiveDayGift(Engine::World& world, const Common::ItemAmount& gift);

}  // namespace Varnholt::Server
