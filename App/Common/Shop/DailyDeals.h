#pragma once

#include "App/Common/Components/Shops.h"

namespace Engine {
class Clock;
class Random;
}  // namespace Engine

namespace Varnholt::Common {

class Inventory;
struct GameObjectConfigs;
struct ShopDailyDealsSerializable;

C_ShopDailyDeals RestoreDailyDeals(const ShopDailyDealsSerializable& saved, Engine::DateTime utcNow);

// New deals until the next local day: free items first, then resources that the hero's tools can gather.
C_ShopDailyDeals GenerateDailyDeals(const ShopDailyDealsConfig& config, const GameObjectConfigs& objects,
                                    const Inventory& hero, Engine::Random& random,
                                    const Engine::Clock& clock);

}  // namespace Varnholt::Common
