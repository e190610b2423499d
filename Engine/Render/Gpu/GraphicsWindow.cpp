/*
 * Opens an SDL window with an OpenGL ES 3 context and shows its frames. The constructor goes from
 * driver to video part, attributes, window and context, where each step relies on those before it.
 * If one fails, it shuts the video part down and throws with SDL's reason. The destructor takes
 * the same things down in reverse.
 */
#include "Engine/Render/Gpu/GraphicsWindow.h"

#include <SDL.h>
#include <fmt/core.h>

#include <stdexcept>

namespace Engine {
namespace {

// Without a display the library may settle for a driver that shows nothing.
bool ShowsNothing() {
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  // A driver that was chosen through the environment is accepted, even one that shows nothing.
  return !SDL_getenv("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy" || driver == "evdev");
}

[[noreturn]] void Fail(std::string_view what) {
  // Copied before the shutdown, which may change SDL's message.
  const std::string reason = SDL_GetError();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  throw std::runtime_error(fmt::format("{}: {}", what, reason));
}

}  // namespace

GraphicsWindow::GraphicsWindow(const std::string& title, glm::ivec2 size, Place place) {
  // The hint only counts if it is set before the video part starts.
  if (place == Place::Offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("There is no display to open a window on");
  if (place == Place::Desktop && ShowsNothing()) {
    SDL_SetError("neither X11 nor Wayland answers");
    Fail("There is no display to open a window on");
  }

  // SDL reads these attributes when it creates the window and the context, so they come first.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // The renderer draws into targets of its own.
  const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  _window =
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
  if (!_window) Fail("The window could not be opened");
  _context = SDL_GL_CreateContext(_window);
  if (!_context) {
    // The destructor does not run when the constructor throws, so the window is destroyed by hand.
    SDL_DestroyWindow(_window);
    Fail("OpenGL ES 3 is not available");
  }
}

GraphicsWindow::~GraphicsWindow() {
  // The context goes before the window it was made for, and the video part last.
  SDL_GL_DeleteContext(_context);
  SDL_DestroyWindow(_window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

glm::ivec2 GraphicsWindow::PixelSize() const {
  glm::ivec2 size;
  SDL_GL_GetDrawableSize(_window, &size.x, &size.y);
  return size;
}

void GraphicsWindow::Present() {
  SDL_GL_SwapWindow(_window);
}

}  // namespace Engine
