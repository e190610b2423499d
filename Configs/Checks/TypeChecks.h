#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// What all monsters, deposits, workshops and other objects of a kind have in common fits together.
void CheckTypes(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
