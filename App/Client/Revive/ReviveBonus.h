#pragma once

#include <optional>

#include "App/Client/Settings/SettingsManager.h"

namespace Varnholt::Client {

// How the bonus of a hero who got up again is shown. Its strength reads "+50%" or "X2".
std::optional<BonusSettingsData> GetReviveBonusSettings();

}  // namespace Varnholt::Client
