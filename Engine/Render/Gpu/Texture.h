#pragma once

#include <glm/vec2.hpp>

#include "Engine/Render/Picture.h"

namespace Engine {

enum class PixelFormat {
  Rgba8,
  Rgb8,
  R8,
  // Half a float; for targets that hold distances.
  R16F,
  // Four whole numbers of 32 bits, for a usampler2D. Never smoothed.
  Words,
  // Compared with a reference when read: for shadow maps.
  Depth16,
};
enum class Filter { Linear, Nearest };

// A texture on the graphics card. Rows count from the top, as in a Picture; a texture that was drawn into has
// its first row at the bottom.
class Texture {
 public:
  explicit Texture(glm::ivec2 size, PixelFormat format = PixelFormat::Rgba8, Filter filter = Filter::Linear);
  explicit Texture(const Picture& picture, Filter filter = Filter::Linear);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  glm::ivec2 Size() const { return _size; }
  unsigned int Id() const { return _id; }

  // Replaces a part of the texture. `pixels` are rows without gaps in its format.
  void Write(glm::ivec2 corner, glm::ivec2 size, const void* pixels);
  // Beyond its edges the texture begins again. Without this, the colours of the edges go on.
  void Repeat();
  // Gives the texture to the sampler whose uniform was set to `unit`.
  void Bind(int unit) const;

 private:
  glm::ivec2 _size;
  PixelFormat _format;
  unsigned int _id = 0;
};

}  // namespace Engine
