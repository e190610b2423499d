#include "Engine/Render/Gpu/GraphicsWindow.h"

#include <GLES3/gl3.h>
#include <emscripten/html5.h>

#include <stdexcept>

namespace Engine {
namespace {

// The page has one canvas.
const char* const Canvas = "#game";

EMSCRIPTEN_WEBGL_CONTEXT_HANDLE Context(void* context) {
  return reinterpret_cast<EMSCRIPTEN_WEBGL_CONTEXT_HANDLE>(context);
}

}  // namespace

GraphicsWindow::GraphicsWindow(const std::string& title, glm::ivec2 size, Place place)
    : _isSeen(place == Place::Desktop) {
  // Smooth edges cost a graphics card little. Where the processor draws, they take half as much again as all
  // the rest.
  if (!Open(title, size, SmoothSamples) && !Open(title, size, 1)) {
    throw std::runtime_error("This browser has no WebGL 2, which the game is drawn with");
  }
}

bool GraphicsWindow::Open(const std::string&, glm::ivec2, int samples) {
  _samples = samples;
  EmscriptenWebGLContextAttributes attributes;
  emscripten_webgl_init_context_attributes(&attributes);
  attributes.majorVersion = 2;
  attributes.alpha = false;
  attributes.antialias = samples > 1;
  attributes.failIfMajorPerformanceCaveat = samples > 1;
  const EMSCRIPTEN_WEBGL_CONTEXT_HANDLE context = emscripten_webgl_create_context(Canvas, &attributes);
  if (context <= 0) return false;
  _context = reinterpret_cast<void*>(context);
  emscripten_webgl_make_context_current(context);
  return true;
}

void GraphicsWindow::Close() {
  emscripten_webgl_destroy_context(Context(_context));
}

GraphicsWindow::~GraphicsWindow() {
  Close();
}

glm::ivec2 GraphicsWindow::PixelSize() const {
  glm::ivec2 size;
  emscripten_webgl_get_drawing_buffer_size(Context(_context), &size.x, &size.y);
  return size;
}

// A browser shows what was drawn when the frame has ended.
void GraphicsWindow::Present() {}

}  // namespace Engine
