#pragma once

#include <filesystem>

namespace Varnholt {

// For the moment in which the player leaves: the app keeps a copy of all that he has in the folder.
void KeepSaveCopy(const std::filesystem::path& folder);

}  // namespace Varnholt
