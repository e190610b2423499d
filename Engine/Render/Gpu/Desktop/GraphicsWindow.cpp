/*
 * Opens an SDL window with an OpenGL ES 3 context, on a display or offscreen, and shows its
 * frames. The constructor picks the driver, starts SDL's video part, and tries a window with
 * smooth edges before it settles for one sample. Windows are created hidden and shown once the
 * choice is made, so a discarded attempt is not seen. Open and Close work as a pair on the window
 * and context handles.
 */
#include "Engine/Render/Gpu/GraphicsWindow.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <fmt/core.h>

#include <stdexcept>

namespace Engine {
namespace {

// Without a display the library may settle for a driver that shows nothing.
bool ShowsNothing() {
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  // A driver that was named in the environment is wanted, even if it shows nothing. SDL's video
  // part must be running, or there is no current driver.
  return !SDL_getenv("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy" || driver == "evdev");
}

bool IsDrawnByProcessor() {
  const GLubyte* const name = glGetString(GL_RENDERER);
  // There is no name without a current context. That counts as not drawn by the processor.
  const std::string_view renderer = name ? reinterpret_cast<const char*>(name) : "";
  for (const std::string_view software : {"llvmpipe", "softpipe", "SwiftShader"}) {
    if (renderer.find(software) != std::string_view::npos) return true;
  }
  return false;
}

[[noreturn]] void Fail(std::string_view what) {
  // The text is copied first because shutting down may change SDL's message. The shutdown is
  // needed here since a constructor that throws does not run its destructor.
  const std::string reason = SDL_GetError();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  throw std::runtime_error(fmt::format("{}: {}", what, reason));
}

}  // namespace

GraphicsWindow::GraphicsWindow(const std::string& title, glm::ivec2 size, Place place)
    : _isSeen(place == Place::Desktop) {
  if (place == Place::Offscreen) {
    // SDL reads the hints when its video part starts, so they come before SDL_InitSubSystem.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // Nobody asks an offscreen window for its events, so a signal to end the program would be lost there.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  }
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no display to open a window on");
  if (place == Place::Desktop && ShowsNothing()) {
    SDL_SetError("neither X11 nor Wayland answers");
    Fail("There is no display to open a window on");
  }

  // Smooth edges cost a graphics card little. Where the processor draws, they take half as much again as all
  // the rest.
  if (!_isSeen || !Open(title, size, SmoothSamples) || IsDrawnByProcessor()) {
    // An offscreen window gets here without a first attempt. Otherwise this removes what the
    // attempt left, which may be a window without a context. The order of the condition matters:
    // IsDrawnByProcessor needs the context that Open has made.
    Close();
    if (!Open(title, size, 1)) Fail("There is no window with OpenGL ES 3");
  }
  SDL_ShowWindow(_window);
}

bool GraphicsWindow::Open(const std::string& title, glm::ivec2 size, int samples) {
  _samples = samples;
  // The attributes apply to windows created afterwards, so they must be set before
  // SDL_CreateWindow.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 1 ? 1 : 0);
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples > 1 ? samples : 0);
  _window = SDL_CreateWindow(
      title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
      SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
  if (_window) _context = SDL_GL_CreateContext(_window);
  return _context;
}

void GraphicsWindow::Close() {
  if (_context) SDL_GL_DeleteContext(_context);
  if (_window) SDL_DestroyWindow(_window);
  // Empty handles let Open start afresh and make a second Close harmless.
  _context = nullptr;
  _window = nullptr;
}

GraphicsWindow::~GraphicsWindow() {
  Close();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

glm::ivec2 GraphicsWindow::PixelSize() const {
  glm::ivec2 size;
  // These are pixels, which can outnumber the units of the window's size on a dense display.
  SDL_GL_GetDrawableSize(_window, &size.x, &size.y);
  return size;
}

void GraphicsWindow::Present() {
  SDL_GL_SwapWindow(_window);
}

}  // namespace Engine
