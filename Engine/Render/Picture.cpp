/*
 * Moves pictures between memory and PNG files through stb, whose code is compiled in here with
 * internal linkage.
 */
#include "Engine/Render/Picture.h"

#include <fmt/core.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#pragma GCC diagnostic ignored "-Wunused-function"
#define STB_IMAGE_STATIC
#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace Engine {

void Picture::SavePng(const std::filesystem::path& file) const {
  // The last argument is the length of a row in bytes; rows follow each other without gaps.
  if (!stbi_write_png(file.c_str(), Size.x, Size.y, 4, Pixels.data(), Size.x * 4)) {
    throw std::runtime_error(fmt::format("The picture {} could not be written", file.string()));
  }
}

Picture Picture::Load(const std::filesystem::path& file) {
  glm::ivec2 size;
  // Asking for 4 channels makes stb widen pictures without alpha, so the buffer has exactly the
  // bytes that Pixels holds. The pointer frees it on each way out.
  const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> pixels(
      stbi_load(file.c_str(), &size.x, &size.y, nullptr, 4), &stbi_image_free);
  if (!pixels) {
    throw std::runtime_error(
        fmt::format("The picture {} could not be read: {}", file.string(), stbi_failure_reason()));
  }
  Picture picture(size);
  std::copy_n(pixels.get(), picture.Pixels.size(), picture.Pixels.begin());
  return picture;
}

}  // namespace Engine
