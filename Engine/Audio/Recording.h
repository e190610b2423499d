#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

namespace Engine {

// The samples of a .wav or .ogg file in the form of all sounds. Throws when it is wrong.
std::vector<int16_t> ReadRecording(const std::filesystem::path& file);

}  // namespace Engine
