#include "Tests/ProjectFile.h"

std::filesystem::path ProjectFile(std::string_view path) {
  return std::filesystem::path(VARNHOLT_SOURCE_DIR) / path;
}
