#pragma once

#include <glm/vec2.hpp>
#include <memory>

namespace Engine {

class RenderTarget;

// A picture that a camera draws each frame and the interface shows. It can be handed out before anything was
// drawn, and in a run without graphics nothing ever is.
struct RenderTexture {
  explicit RenderTexture(glm::ivec2 size) : Size(size) {}

  glm::ivec2 Size;
  // None until a renderer has drawn into it.
  std::shared_ptr<RenderTarget> Drawn;
};

}  // namespace Engine
