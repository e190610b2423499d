#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "Engine/Render/Gpu/ScreenShader.h"
#include "Engine/Render/Gpu/Texture.h"
#include "Engine/Ui/Paint.h"

namespace Engine {

class RenderTarget;

// In the shade around a large window, the world stands still: it is drawn once when the window opens, once
// more when it closes, and else shown as a picture. So a phone has time for the window, and rests while the
// player reads.
//
// A window that fades out is shown as a picture too: its parts would no longer hide what lies behind them.
class Backdrop {
 public:
  // What a frame shows of the window. Drawing both the whole world and the whole window would take too long,
  // so each has a frame of its own.
  enum class Stage {
    None,
    // The window waits for the next frame, while this one takes the picture of the world.
    Opening,
    Open,
    // The window is drawn once more as if it had not begun to fade, for its picture.
    Closing,
    // The window's picture hides everything, while the world is drawn for a new picture.
    Covering,
    // The window's picture fades.
    Fading,
  };

  // Ask once a frame: a picture that would be out of date is forgotten.
  Stage Follow(std::span<const PaintedCanvas* const> canvases, glm::ivec2 screenSize);
  // Which of the canvases the frame draws: the window's is left out where that waits or is a picture. Valid
  // until the next call.
  std::vector<const PaintedCanvas*> Choose(std::span<const PaintedCanvas* const> canvases);
  bool IsWindowMissing() const { return _stage == Stage::Opening; }

  bool HasWorld() const { return _hasWorld; }
  // Takes the world's picture from a stored target that shows the world alone.
  void TakeWorld(const RenderTarget& target);
  // Draws the world's picture into the target in use, behind all that is there.
  void DrawWorld() const;

  // Takes the window's picture from a stored target that shows everything.
  void TakeWindow(const RenderTarget& target);
  // Draws the window's picture over all that is there.
  void DrawWindow() const;

 private:
  // A large window, and how much of it has faded in.
  struct Window {
    const PaintedCanvas* Canvas;
    float Share;
  };

  static std::optional<Window> FindWindow(std::span<const PaintedCanvas* const> canvases,
                                          const Bounds& screen);
  Stage FindStage(const std::optional<Window>& last) const;

  Stage _stage = Stage::None;
  std::optional<Window> _window;
  PaintedCanvas _wholeWindow;
  // The world's picture. Kept while there is a window, also when it is out of date.
  std::unique_ptr<Texture> _world;
  bool _hasWorld = false;
  std::unique_ptr<Texture> _windowPicture;
  float _windowAlpha = 1;
  ScreenShader _shader{"backdrop", R"(
uniform sampler2D picture;
uniform float alpha;
in vec2 at;
out vec4 color;
void main() { color = vec4(texture(picture, at).rgb, 1.0) * alpha; })"};
};

}  // namespace Engine
