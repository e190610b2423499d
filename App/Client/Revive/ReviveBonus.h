#pragma once

#include <optional>

#include "App/Client/Settings/SettingsManager.h"

namespace Varnholt::Client {

// How the bonus is told with which a hero gets up: "+50%", or "X2" when the design data do not call it a
// percentage. None when there is no such bonus.
std::optional<BonusSettingsData> FindReviveBonus();

}  // namespace Varnholt::Client
