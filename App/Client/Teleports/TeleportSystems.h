#pragma once

#include "App/Client/Teleports/TeleportView.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

struct C_TeleportView {
  Engine::Ref<TeleportView> View;
};

void AddTeleportViewBuilder(Engine::World& world);
// The hero travels as soon as he steps into an open teleport.
void AddTeleportation(Engine::World& world);

}  // namespace Varnholt::Client
