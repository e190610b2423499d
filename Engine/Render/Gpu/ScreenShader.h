#pragma once

#include <string>
#include <string_view>

#include "Engine/Render/Gpu/Geometry.h"
#include "Engine/Render/Gpu/Shader.h"

namespace Engine {

class Texture;

// Fills the whole target in use, behind all that has a depth. The source is that of a fragment shader, which
// finds its place in `at`, from (0, 0) at the lower left to (1, 1).
class ScreenShader : public Shader {
 public:
  ScreenShader(std::string name, std::string_view fragmentSource);

  // This shader must be the current program.
  void Draw() const;
  // The same with a texture as the sampler `picture`.
  void Draw(const Texture& picture) const;

 private:
  GpuBuffer _corners;
  Geometry _screen;
};

// Shows a picture as it is.
extern const std::string_view PlainPicture;

}  // namespace Engine
