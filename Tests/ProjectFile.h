#pragma once

#include <filesystem>
#include <string_view>

// A file or folder of the checkout. Only its source knows where that lies, so that checkouts side by side share
// what ccache keeps.
std::filesystem::path ProjectFile(std::string_view path);
