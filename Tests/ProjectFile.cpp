#include "Tests/ProjectFile.h"

#include <cstdlib>

// The game speaks the language of its device, and tests expect English on each.
[[maybe_unused]] static const int english = setenv("LANGUAGE", "en", true);

std::filesystem::path ProjectFile(std::string_view path) {
  return std::filesystem::path(VARNHOLT_SOURCE_DIR) / path;
}
