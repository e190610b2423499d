/*
 * Sets the OpenGL state that draws depend on and reports OpenGL's errors. DrawState::Apply writes
 * blending, depth, colour and culling anew at each call. The clip rectangle is separate: Apply
 * leaves it alone, so it lasts until EndClip or until a RenderTarget switches it off to clear or
 * store.
 */
#include "Engine/Render/Gpu/DrawState.h"

#include <GLES3/gl3.h>

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

void Switch(GLenum capability, bool on) {
  if (on) {
    glEnable(capability);
  } else {
    glDisable(capability);
  }
}

const char* Words(GLenum error) {
  switch (error) {
    case GL_INVALID_ENUM: return "an argument has no such value";
    case GL_INVALID_VALUE: return "a number is out of range";
    case GL_INVALID_OPERATION: return "this is not allowed in the current state";
    case GL_INVALID_FRAMEBUFFER_OPERATION: return "the target cannot be drawn into";
    case GL_OUT_OF_MEMORY: return "out of memory";
    default: return "unknown error";
  }
}

}  // namespace

void DrawState::Apply() const {
  Switch(GL_BLEND, Blending != Blend::Off);
  switch (Blending) {
    case Blend::Alpha:
      // Alpha has factors of its own so that coverage adds up: 0.5 over 0.5 gives 0.75, where the
      // colour's factors would give 0.5.
      glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
      break;
    case Blend::Premultiplied: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
    // The target's alpha stays as it is, since light adds no coverage.
    case Blend::Add: glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE); break;
    case Blend::Off: break;
  }
  Switch(GL_DEPTH_TEST, TestsDepth);
  // Equal depth passes too, so a surface can be drawn again over itself.
  glDepthFunc(GL_LEQUAL);
  glDepthMask(WritesDepth);
  glColorMask(WritesColor, WritesColor, WritesColor, WritesColor);
  // The world is left-handed, so a triangle whose corners run clockwise faces the viewer.
  glFrontFace(GL_CW);
  Switch(GL_CULL_FACE, HidesBackFaces);
  Switch(GL_POLYGON_OFFSET_FILL, DepthOffset != glm::vec2(0));
  glPolygonOffset(DepthOffset.x, DepthOffset.y);
}

void ClipTo(glm::ivec2 corner, glm::ivec2 size) {
  glEnable(GL_SCISSOR_TEST);
  glScissor(corner.x, corner.y, size.x, size.y);
}

void EndClip() {
  glDisable(GL_SCISSOR_TEST);
}

bool CheckGraphics(const char* what) {
  bool isWell = true;
  // One call returns one error and clears it, so the loop goes on until none is left.
  for (GLenum error = glGetError(); error != GL_NO_ERROR; error = glGetError()) {
    Log::Error("[Graphics] message: {}: {}", what, Words(error));
    isWell = false;
  }
  return isWell;
}

}  // namespace Engine
