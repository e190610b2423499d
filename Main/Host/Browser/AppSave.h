#pragma once

#include <filesystem>

namespace Varnholt {

// The app keeps a copy of all that the player has in the folder. False if it cannot.
bool KeepSaveCopy(const std::filesystem::path& folder);

}  // namespace Varnholt
