#pragma once

#include <cstdint>
#include <filesystem>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

namespace Engine {

// Pixels in memory: rows from the top, four bytes each (red, green, blue, alpha).
struct Picture {
  glm::ivec2 Size{0};
  std::vector<uint8_t> Pixels;

  Picture() = default;
  explicit Picture(glm::ivec2 size) : Size(size), Pixels(static_cast<size_t>(size.x) * size.y * 4) {}

  uint8_t* At(int x, int y) { return &Pixels[(static_cast<size_t>(y) * Size.x + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &Pixels[(static_cast<size_t>(y) * Size.x + x) * 4]; }

  // Both throw with the file's name when it cannot be written or read.
  void SavePng(const std::filesystem::path& file) const;
  static Picture Load(const std::filesystem::path& file);
};

}  // namespace Engine
