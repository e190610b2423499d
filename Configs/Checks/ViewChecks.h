#pragma once

#include <string>
#include <vector>

#include "Configs/Shop/ShopConfig.h"

namespace Engine {
class Assets;
}

namespace Varnholt::Common {

struct GameConfig;

// Whether the prefabs of what stands on maps do what maps and scenes ask of them: a line for each that does
// not. Only in a program that has the components of the whole game.
std::vector<std::string> CheckViews(const GameConfig& config, Engine::Assets& assets);

// Whether the shop's window has the blocks that have a place there, and no others.
std::vector<std::string> CheckShopBlocks(const std::vector<ShopBlockType>& order, Engine::Assets& assets);

}  // namespace Varnholt::Common
