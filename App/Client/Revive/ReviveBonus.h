#pragma once

#include <string>

namespace Varnholt::Client {

// How strong the bonus of a hero is who got up again: "+50%" or "X2".
std::string GetReviveBonusStrength();

}  // namespace Varnholt::Client
