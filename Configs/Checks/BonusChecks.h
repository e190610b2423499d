#pragma once

#include <string>

#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// What is wrong with the strength of a bonus: that it does nothing, or that windows would tell it as what it
// is not. Empty when all is well.
std::string FindFaultOfStrength(BonusType type, float value, bool isPercent);

// All bonuses of outfits, raids, places and revivals do what they say.
void CheckBonuses(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
