#pragma once

#include "App/Client/Hexes/AHexView.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

struct C_HexView {
  Engine::Ref<AHexView> View;
};

// Builders whose objects stand on hexes come after it.
class S_BuildHexes;

void AddHexViewBuilder(Engine::World& world);

}  // namespace Varnholt::Client
