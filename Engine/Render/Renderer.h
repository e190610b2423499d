#pragma once

#include <filesystem>
#include <memory>

#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/Gpu/ScreenShader.h"
#include "Engine/Render/Gpu/WriteCounter.h"

namespace Engine {

class GraphicsWindow;

// Gives each frame a target: the window itself, or one of the screen's size where the window has another.
class Renderer {
 public:
  explicit Renderer(const GraphicsWindow& window) : _window(window) {}

  const RenderTarget& BeginFrame(glm::ivec2 screenSize);
  // Errors of the graphics card are logged with the first frame of each size, and with each picture.
  void EndFrame();
  // Saves the last frame, which is there until the window has shown it.
  void SaveFrame(const std::filesystem::path& pngFile) const;

  // From the next frame on, it is counted how often each pixel is written, and the window shows nothing new.
  void CountWrites(bool isCounted);
  // How often a pixel of the last frame was written, on average. The frame's picture is gone afterwards.
  float WritesPerPixel() const { return _writes->Count(*_frame); }

 private:
  // Draws the frame over the whole window.
  void Stretch() const;

  const GraphicsWindow& _window;
  std::unique_ptr<RenderTarget> _frame;
  bool _isFirst = false;
  std::unique_ptr<WriteCounter> _writes;
  ScreenShader _stretched{"stretched picture", PlainPicture};
};

}  // namespace Engine
