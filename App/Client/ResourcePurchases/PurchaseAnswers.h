#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Switches on the C_ResourcePurchasingAnimation of the chest, converter or workbench that has sold something.
// Its view shows that, and switches it off again.
void AddPurchaseAnswers(Engine::World& world);

}  // namespace Varnholt::Client
