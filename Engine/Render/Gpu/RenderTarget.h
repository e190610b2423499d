#pragma once

#include <memory>

#include "Engine/Core/Color.h"
#include "Engine/Render/Gpu/Texture.h"

namespace Engine {

// Something to draw into: the window, or a texture.
//
// Graphics cards of phones keep what they draw in small tiles, and moving a whole picture to and from memory
// is what costs them most. So a target is begun once, with Use() and Clear(), is drawn to its end without
// turning to another one, and then told to Finish(). Store() is for the rare frame that needs its own
// beginning.
class RenderTarget {
 public:
  struct Options {
    // Depth16 makes a target of depth alone.
    PixelFormat Format = PixelFormat::Rgba8;
    bool HasDepth = true;
    // Above 1, edges are smoothed.
    int Samples = 1;
    // For the WriteCounter.
    bool CountsWrites = false;
    // The window itself, which has no texture. The other options tell how it was opened.
    bool IsWindow = false;
  };

  RenderTarget(glm::ivec2 size, const Options& options);
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;
  RenderTarget& operator=(const RenderTarget&) = delete;

  glm::ivec2 Size() const { return _size; }
  const Options& GetOptions() const { return _options; }
  Texture& GetTexture() const { return *_texture; }
  // Keeps the texture after the target has gone.
  std::shared_ptr<Texture> ShareTexture() const { return _texture; }

  // From now on everything is drawn into this target, over its whole size.
  void Use() const;
  // The target in use becomes one colour, at the far end of its depth.
  static void Clear(const Color& color);
  // What comes next is not hidden by what is there.
  static void ClearDepth();
  // What is there so far is in the texture too. Use() goes on with it.
  void Store() const;
  // The picture is whole: only now it is in the texture. All else, such as its depth, is forgotten.
  void Finish() const;
  // Both need a stored or finished target. Read waits until the card has drawn it. CopyTo never leaves the
  // card; the copy's first row is at the bottom.
  Picture Read() const;
  void CopyTo(const Texture& texture, glm::ivec2 corner) const;

 private:
  void MakeColor();
  void MakeDepth();

  glm::ivec2 _size;
  Options _options;
  std::shared_ptr<Texture> _texture;
  unsigned int _framebuffer = 0;
  unsigned int _depth = 0;
  // What is drawn into when each pixel has several samples.
  unsigned int _sampledFramebuffer = 0;
  unsigned int _sampledColor = 0;
};

}  // namespace Engine
