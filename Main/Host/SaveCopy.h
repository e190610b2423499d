#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace Varnholt {

// The player's whole folder as one text, for a device that keeps it apart from the folder itself.
//
// 1. The folder counts its copies, and each copy holds the new count. So of the two, the one with the higher
// count was left later.
// 2. A copy brings back everything, or nothing.

// Whether the folder has a journey that can be read.
bool HasJourney(const std::filesystem::path& folder);
// Empty while there is no journey in the folder.
std::string MakeSaveCopy(const std::filesystem::path& folder);
// For a start, before anybody reads the folder: the copy takes its place if the player left that later, or if
// no journey can be read in the folder. Gives whether it did. Throws when the text is no whole copy.
bool TakeSaveCopy(const std::filesystem::path& folder, std::string_view text);

}  // namespace Varnholt
