#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Deposits that were used up grow back.
void AddDepositRules(Engine::World& world);

}  // namespace Varnholt::Client
