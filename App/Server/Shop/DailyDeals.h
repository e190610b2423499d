#pragma once

#include "App/Common/Components/Shops.h"

namespace Engine {
class Clock;
class Random;
}  // namespace Engine
namespace Varnholt::Common {
struct GameObjectConfigs;
class Inventory;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// New deals until the next local day: free items first, then resources that the hero's tools can gather.
Common::C_ShopDailyDeals GenerateDailyDeals(const Common::ShopDailyDealsConfig& config,
                                            const Common::GameObjectConfigs& objects,
                                            const Common::Inventory& hero, Engine::Random& random,
                                            const Engine::Clock& clock);

}  // namespace Varnholt::Server
