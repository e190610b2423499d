/*
 * Manages what is drawn into: a texture of its own or the window. With several samples there are
 * two framebuffers: draws go to the sampled one, and Store merges its samples into the one that
 * holds the texture. Use comes first, because the clearing methods work on whatever is bound.
 * After the draws, Finish stores the samples and drops what is no longer needed. Read and CopyTo
 * take from the texture's framebuffer, so samples must have been stored before.
 */
#include "Engine/Render/Gpu/RenderTarget.h"

#include <GLES3/gl3.h>
#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <glm/common.hpp>
#include <glm/vector_relational.hpp>
#include <map>
#include <stdexcept>
#include <tuple>

namespace Engine {
namespace {

// Every graphics card can draw into textures of this size.
constexpr glm::ivec2 CommonSize(2048);

// Asking the card whether it can draw into a target waits until it has drawn everything. So it is asked once
// for each kind of target, and again for larger ones.
void CheckComplete(glm::ivec2 size, const RenderTarget::Options& options) {
  using Kind = std::tuple<PixelFormat, int, bool, bool>;
  static std::map<Kind, glm::ivec2> largest;
  // A new kind starts with a size of 0, so its first target is always checked.
  glm::ivec2& known = largest[{options.Format, options.Samples, options.HasDepth, options.CountsWrites}];
  if (glm::all(glm::lessThanEqual(size, known))) return;
  // This asks about the framebuffer that is bound now, the last one that MakeColor has bound.
  const GLenum status = glCheckFramebufferStatus(GL_FRAMEBUFFER);
  if (status != GL_FRAMEBUFFER_COMPLETE) {
    throw std::runtime_error(fmt::format(
        "The graphics card cannot draw into a texture of {}×{} (status {:#x})", size.x, size.y, status));
  }
  // After a success with 800×600, sizes up to 2048×2048 pass unasked. A target of 3000×1000 is
  // asked about again and raises the limit to 3000×2048.
  known = glm::max(known, glm::max(size, CommonSize));
}

void AttachBuffer(GLenum attachment, GLenum format, glm::ivec2 size, int samples, GLuint& buffer) {
  glGenRenderbuffers(1, &buffer);
  glBindRenderbuffer(GL_RENDERBUFFER, buffer);
  // With 0 samples this makes an ordinary buffer.
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, size.x, size.y);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
}

}  // namespace

RenderTarget::RenderTarget(glm::ivec2 size, const Options& options) : _size(size), _options(options) {
  if (options.IsWindow) return;
  MakeColor();
  // MakeDepth attaches to the framebuffer that MakeColor leaves bound, so the order matters. In a
  // Depth16 target the texture itself is the depth.
  if (options.HasDepth && options.Format != PixelFormat::Depth16) MakeDepth();
  CheckComplete(size, options);
}

void RenderTarget::MakeColor() {
  const bool isDepthOnly = _options.Format == PixelFormat::Depth16;
  _texture = std::make_shared<Texture>(_size, _options.Format);
  glGenFramebuffers(1, &_framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, isDepthOnly ? GL_DEPTH_ATTACHMENT : GL_COLOR_ATTACHMENT0,
                         GL_TEXTURE_2D, _texture->Id(), 0);
  // Without samples the texture's framebuffer stays bound and receives the depth buffer.
  if (_options.Samples <= 1) return;
  glGenFramebuffers(1, &_sampledFramebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, _sampledFramebuffer);
  AttachBuffer(GL_COLOR_ATTACHMENT0, GL_RGBA8, _size, _options.Samples, _sampledColor);
}

void RenderTarget::MakeDepth() {
  if (_options.CountsWrites) {
    // Writes are counted in the stencil, which shares one buffer with the depth.
    AttachBuffer(GL_DEPTH_STENCIL_ATTACHMENT, GL_DEPTH24_STENCIL8, _size, _options.Samples, _depth);
  } else {
    AttachBuffer(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, _size, _options.Samples, _depth);
  }
}

RenderTarget::~RenderTarget() {
  // OpenGL skips ids of 0 when deleting, so the parts a target does not have need no check.
  const std::array<GLuint, 2> framebuffers{_framebuffer, _sampledFramebuffer};
  const std::array<GLuint, 2> renderbuffers{_depth, _sampledColor};
  glDeleteFramebuffers(2, framebuffers.data());
  glDeleteRenderbuffers(2, renderbuffers.data());
}

void RenderTarget::Use() const {
  glBindFramebuffer(GL_FRAMEBUFFER, _sampledFramebuffer ? _sampledFramebuffer : _framebuffer);
  glViewport(0, 0, _size.x, _size.y);
  if (!_options.CountsWrites) return glDisable(GL_STENCIL_TEST);
  glEnable(GL_STENCIL_TEST);
  glStencilFunc(GL_ALWAYS, 0, 0xFF);
  // A pixel's count grows by 1 with each write that passes the depth test and stops at 255. Three
  // surfaces drawn from back to front give 3; one hidden behind them adds nothing.
  glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
}

void RenderTarget::Clear(const Color& color) {
  // Clearing obeys the clip rectangle and the write masks, so leftovers of earlier draws would
  // keep parts from being cleared. The masks stay open afterwards, until the next
  // DrawState::Apply.
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(GL_TRUE);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glClearColor(color.r, color.g, color.b, color.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void RenderTarget::ClearDepth() {
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT);
}

void RenderTarget::Store() const {
  if (!_sampledFramebuffer) return;
  // The two framebuffers stay bound for reading and drawing, so more draws into the samples need
  // Use again.
  glBindFramebuffer(GL_READ_FRAMEBUFFER, _sampledFramebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _framebuffer);
  // The clip rectangle would also cut the copy.
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, _size.x, _size.y, 0, 0, _size.x, _size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void RenderTarget::Finish() const {
  // What is forgotten below is still needed here: the counts of writes are read later, and a shadow map is
  // nothing but depth.
  if (_options.CountsWrites || _options.Format == PixelFormat::Depth16) return;
  // OpenGL names the depth of the window's framebuffer differently from that of a made one.
  const GLenum depth = _options.IsWindow ? GL_DEPTH : GL_DEPTH_ATTACHMENT;
  glBindFramebuffer(GL_FRAMEBUFFER, _sampledFramebuffer ? _sampledFramebuffer : _framebuffer);
  // Tells the driver that the depth need not be kept, which can save a transfer to memory.
  glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &depth);
  if (!_sampledFramebuffer) return;
  Store();
  const GLenum samples = GL_COLOR_ATTACHMENT0;
  // Only now may the samples go, since Store has just read them. It leaves their framebuffer bound
  // for reading.
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &samples);
}

Picture RenderTarget::Read() const {
  Picture picture(_size);
  Picture upsideDown(_size);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, _framebuffer);
  glReadPixels(0, 0, _size.x, _size.y, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.Pixels.data());
  for (int y = 0; y < _size.y; ++y) {
    // OpenGL delivers the bottom row first: with a height of 4, row 0 of the picture comes from
    // row 3. A pixel has 4 bytes.
    std::copy_n(upsideDown.At(0, _size.y - 1 - y), _size.x * 4, picture.At(0, y));
  }
  return picture;
}

void RenderTarget::CopyTo(const Texture& texture, glm::ivec2 corner) const {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, _framebuffer);
  glBindTexture(GL_TEXTURE_2D, texture.Id());
  // The whole target lands with its first pixel at `corner`, so the texture must have room:
  // 256×256 at (100, 0) needs at least 356×256.
  glCopyTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, 0, 0, _size.x, _size.y);
}

}  // namespace Engine
