#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Varnholt::Common {

// All checks of design data for a content folder, wherever it lies. Files that cannot be read are findings
// too.
std::vector<std::string> CheckFolder(const std::filesystem::path& content);

}  // namespace Varnholt::Common
