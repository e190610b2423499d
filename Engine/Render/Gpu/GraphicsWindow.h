#pragma once

#include <glm/vec2.hpp>
#include <string>

struct SDL_Window;

namespace Engine {

// A window with an OpenGL ES 3 context, which is current on the thread that made it. Offscreen needs no
// display: the same code path, on any machine.
class GraphicsWindow {
 public:
  enum class Place { Desktop, Offscreen };
  // Samples of each pixel, where edges are smoothed.
  static constexpr int SmoothSamples = 4;

  GraphicsWindow(const std::string& title, glm::ivec2 size, Place place);
  ~GraphicsWindow();
  GraphicsWindow(const GraphicsWindow&) = delete;
  GraphicsWindow& operator=(const GraphicsWindow&) = delete;

  SDL_Window* Handle() const { return _window; }
  glm::ivec2 PixelSize() const;
  int Samples() const { return _samples; }
  bool IsSeen() const { return _isSeen; }
  // Shows what was drawn.
  void Present();

 private:
  bool Open(const std::string& title, glm::ivec2 size, int samples);
  void Close();

  bool _isSeen;
  SDL_Window* _window = nullptr;
  void* _context = nullptr;
  int _samples = 1;
};

}  // namespace Engine
