/*
 * Creates textures of a fixed size and format, fills them with pixels and hands them to samplers.
 * LayoutOf() puts a PixelFormat into OpenGL's terms, both for the storage made in the constructor
 * and for the rows given to Write(), which also adds their bytes to the GpuWork total.
 */
#include "Engine/Render/Gpu/Texture.h"

#include <GLES3/gl3.h>

#include "Engine/Render/Gpu/GpuWork.h"

namespace Engine {
namespace {

struct Layout {
  GLenum Stored;
  GLenum Given;
  GLenum Element;
  // Counts a pixel as it is given, not as it is stored: R16F takes floats of 4 bytes and keeps 2.
  size_t BytesPerPixel;
};

Layout LayoutOf(PixelFormat format) {
  switch (format) {
    case PixelFormat::Rgb8: return {GL_RGB8, GL_RGB, GL_UNSIGNED_BYTE, 3};
    case PixelFormat::R8: return {GL_R8, GL_RED, GL_UNSIGNED_BYTE, 1};
    case PixelFormat::R16F: return {GL_R16F, GL_RED, GL_FLOAT, 4};
    case PixelFormat::Words: return {GL_RGBA32UI, GL_RGBA_INTEGER, GL_UNSIGNED_INT, 16};
    case PixelFormat::Depth16: return {GL_DEPTH_COMPONENT16, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, 2};
    case PixelFormat::Rgba8: break;
  }
  return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, 4};
}

}  // namespace

Texture::Texture(glm::ivec2 size, PixelFormat format, Filter filter) : _size(size), _format(format) {
  glGenTextures(1, &_id);
  glBindTexture(GL_TEXTURE_2D, _id);
  glTexStorage2D(GL_TEXTURE_2D, 1, LayoutOf(format).Stored, size.x, size.y);
  // Whole numbers cannot be sampled with linear filtering, so Words overrides the wish.
  const GLint wanted = filter == Filter::Linear && format != PixelFormat::Words ? GL_LINEAR : GL_NEAREST;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, wanted);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, wanted);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  if (format == PixelFormat::Depth16) {
    // Each comparison then yields 1 where the reference is no farther than the stored depth, else
    // 0.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
  }
}

Texture::Texture(const Picture& picture, Filter filter) : Texture(picture.Size, PixelFormat::Rgba8, filter) {
  Write({0, 0}, picture.Size, picture.Pixels.data());
}

Texture::~Texture() {
  glDeleteTextures(1, &_id);
}

void Texture::Write(glm::ivec2 corner, glm::ivec2 size, const void* pixels) {
  const Layout layout = LayoutOf(_format);
  glBindTexture(GL_TEXTURE_2D, _id);
  // By default rows start at multiples of 4 bytes: 3 pixels of Rgb8 are 9 bytes, and the next row
  // would be read from byte 12.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, size.x, size.y, layout.Given, layout.Element, pixels);
  GpuWork::Total().Uploaded += static_cast<size_t>(size.x) * size.y * layout.BytesPerPixel;
}

void Texture::Repeat() {
  glBindTexture(GL_TEXTURE_2D, _id);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_REPEAT);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_REPEAT);
}

void Texture::Bind(int unit) const {
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  glBindTexture(GL_TEXTURE_2D, _id);
  // The other methods bind to whatever unit is active, so going back to 0 keeps them from
  // replacing the texture on a higher unit.
  glActiveTexture(GL_TEXTURE0);
}

}  // namespace Engine
