#pragma once

#include <filesystem>
#include <optional>
#include <set>
#include <string>

namespace Engine {

// Makes `target` a new file of all documents that can still be read in a damaged file, or in its backup if
// that lacks less. Either may be missing, and either may be changed on the way. Names the collections with
// documents that may say something wrong. If nothing can be read, it makes no file and returns nothing.
std::optional<std::set<std::string>> RescueDocuments(const std::filesystem::path& file,
                                                     const std::filesystem::path& backup,
                                                     const std::filesystem::path& target);

}  // namespace Engine
