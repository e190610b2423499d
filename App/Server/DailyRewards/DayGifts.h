#pragma once

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct ItemAmount;
}

namespace Varnholt::Server {

// The hero gets what a day of the calendar holds: for a skin that he owns already its price, if it has one,
// and the bonus of a feature makes a running one longer.
void GiveDayGift(Engine::World& world, const Common::ItemAmount& gift);

}  // namespace Varnholt::Server
