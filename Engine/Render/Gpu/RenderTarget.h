#pragma once

#include <memory>

#include "Engine/Core/Color.h"
#include "Engine/Render/Gpu/Texture.h"

namespace Engine {

// Something to draw into besides the window.
class RenderTarget {
 public:
  struct Options {
    // Depth16 makes a target of depth alone.
    PixelFormat Format = PixelFormat::Rgba8;
    bool HasDepth = true;
    // Above 1, edges are smoothed; Resolve() then brings the texture up to date.
    int Samples = 1;
    // For the WriteCounter.
    bool CountsWrites = false;
  };

  RenderTarget(glm::ivec2 size, const Options& options);
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;
  RenderTarget& operator=(const RenderTarget&) = delete;

  glm::ivec2 Size() const { return _texture->Size(); }
  Texture& GetTexture() const { return *_texture; }
  // Keeps the texture after the target has gone.
  std::shared_ptr<Texture> ShareTexture() const { return _texture; }

  // From now on everything is drawn into this target, over its whole size.
  void Use() const;
  // The target in use becomes one colour, at the far end of its depth.
  static void Clear(const Color& color);
  void Resolve() const;
  // Both must have the same size.
  void CopyTo(const RenderTarget& other) const;
  // Stretches the picture over the window.
  void ShowInWindow(glm::ivec2 windowSize) const;
  Picture Read() const;

 private:
  void AddDepth(const Options& options);

  std::shared_ptr<Texture> _texture;
  unsigned int _framebuffer = 0;
  unsigned int _depth = 0;
  // What is drawn into when there are several samples.
  unsigned int _sampledFramebuffer = 0;
  unsigned int _sampledColor = 0;
  bool _countsWrites = false;
};

}  // namespace Engine
