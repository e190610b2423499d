#include "Engine/Render/Gpu/RenderTarget.h"

#include <GLES3/gl3.h>
#include <fmt/core.h>

#include <stdexcept>

namespace Engine {
namespace {

void CheckComplete(glm::ivec2 size) {
  const GLenum status = glCheckFramebufferStatus(GL_FRAMEBUFFER);
  if (status == GL_FRAMEBUFFER_COMPLETE) return;
  throw std::runtime_error(fmt::format("The graphics card cannot draw into a texture of {}×{} (status {:#x})",
                                       size.x, size.y, status));
}

void CopyColor(GLuint from, GLuint to, glm::ivec2 fromSize, glm::ivec2 toSize) {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, fromSize.x, fromSize.y, 0, 0, toSize.x, toSize.y, GL_COLOR_BUFFER_BIT,
                    fromSize == toSize ? GL_NEAREST : GL_LINEAR);
}

}  // namespace

RenderTarget::RenderTarget(glm::ivec2 size, const Options& options)
    : _texture(std::make_shared<Texture>(size, options.Format)), _countsWrites(options.CountsWrites) {
  const bool isDepthOnly = options.Format == PixelFormat::Depth16;
  glGenFramebuffers(1, &_framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, isDepthOnly ? GL_DEPTH_ATTACHMENT : GL_COLOR_ATTACHMENT0,
                         GL_TEXTURE_2D, _texture->Id(), 0);
  if (options.Samples > 1) {
    glGenFramebuffers(1, &_sampledFramebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _sampledFramebuffer);
    glGenRenderbuffers(1, &_sampledColor);
    glBindRenderbuffer(GL_RENDERBUFFER, _sampledColor);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, options.Samples, GL_RGBA8, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _sampledColor);
  }
  if (options.HasDepth && !isDepthOnly) AddDepth(options);
  CheckComplete(size);
}

void RenderTarget::AddDepth(const Options& options) {
  glGenRenderbuffers(1, &_depth);
  glBindRenderbuffer(GL_RENDERBUFFER, _depth);
  const glm::ivec2 size = Size();
  const GLenum format = options.CountsWrites ? GL_DEPTH24_STENCIL8 : GL_DEPTH_COMPONENT24;
  if (options.Samples > 1) {
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, options.Samples, format, size.x, size.y);
  } else {
    glRenderbufferStorage(GL_RENDERBUFFER, format, size.x, size.y);
  }
  glFramebufferRenderbuffer(GL_FRAMEBUFFER,
                            options.CountsWrites ? GL_DEPTH_STENCIL_ATTACHMENT : GL_DEPTH_ATTACHMENT,
                            GL_RENDERBUFFER, _depth);
}

RenderTarget::~RenderTarget() {
  const std::array<GLuint, 2> framebuffers{_framebuffer, _sampledFramebuffer};
  const std::array<GLuint, 2> renderbuffers{_depth, _sampledColor};
  glDeleteFramebuffers(2, framebuffers.data());
  glDeleteRenderbuffers(2, renderbuffers.data());
}

void RenderTarget::Use() const {
  glBindFramebuffer(GL_FRAMEBUFFER, _sampledFramebuffer ? _sampledFramebuffer : _framebuffer);
  glViewport(0, 0, Size().x, Size().y);
  if (!_countsWrites) return glDisable(GL_STENCIL_TEST);
  glEnable(GL_STENCIL_TEST);
  glStencilFunc(GL_ALWAYS, 0, 0xFF);
  glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
}

void RenderTarget::Clear(const Color& color) {
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(GL_TRUE);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glClearColor(color.r, color.g, color.b, color.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void RenderTarget::Resolve() const {
  if (_sampledFramebuffer) CopyColor(_sampledFramebuffer, _framebuffer, Size(), Size());
}

void RenderTarget::CopyTo(const RenderTarget& other) const {
  Resolve();
  CopyColor(_framebuffer, other._framebuffer, Size(), other.Size());
}

void RenderTarget::ShowInWindow(glm::ivec2 windowSize) const {
  Resolve();
  CopyColor(_framebuffer, 0, Size(), windowSize);
}

Picture RenderTarget::Read() const {
  Resolve();
  Picture picture(Size());
  Picture upsideDown(Size());
  glBindFramebuffer(GL_READ_FRAMEBUFFER, _framebuffer);
  glReadPixels(0, 0, Size().x, Size().y, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.Pixels.data());
  for (int y = 0; y < Size().y; ++y) {
    std::copy_n(upsideDown.At(0, Size().y - 1 - y), Size().x * 4, picture.At(0, y));
  }
  return picture;
}

}  // namespace Engine
