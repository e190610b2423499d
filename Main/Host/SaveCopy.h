#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace Varnholt {

// The player's whole folder as one text, for a device that keeps it apart from the folder itself.
//
// 1. The folder counts its copies, and each copy holds the new count. So a copy with a higher count than the
// folder was left later. That does not make it the better one: the device may have hidden the folder for one
// start, and the game went on from the copy before.
// 2. A copy brings back everything, or nothing.

// Whether the folder has a journey that can be read.
bool HasJourney(const std::filesystem::path& folder);
// Empty while there is no journey in the folder.
std::string MakeSaveCopy(const std::filesystem::path& folder);
// For a start, before anybody reads the folder: the copy takes its place if no journey can be read there, or
// if the player left the copy later and would miss nothing. If he has gone on in both, the one with more
// stretches of play since then stays, and gets what he has bought in the other. That is kept beside it. Gives
// whether the copy has taken the place. Throws when the text is no whole copy.
bool TakeSaveCopy(const std::filesystem::path& folder, std::string_view text);

}  // namespace Varnholt
