#pragma once

#include <filesystem>
#include <memory>

#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/Gpu/WriteCounter.h"

namespace Engine {

// One frame: the world and the interface are drawn between BeginFrame and EndFrame, into a target of the
// renderer's own, so that a window and an offscreen run give the same picture.
class Renderer {
 public:
  // Smooth edges cost a graphics card little and a processor half as much again as all the rest. Auto leaves the
  // processor without them.
  enum class Edges { Auto, Smooth };

  // Needs a graphics context (GraphicsWindow).
  explicit Renderer(Edges edges = Edges::Auto);

  void BeginFrame(glm::ivec2 size, const Color& background);
  // Shows the frame in the window. Errors of the graphics card are logged.
  void EndFrame(glm::ivec2 windowSize);

  // What is being drawn; whoever has drawn into another target in between calls Frame().Use() again.
  const RenderTarget& Frame() const { return *_frame; }
  // The last frame, whole after EndFrame.
  void SaveFrame(const std::filesystem::path& pngFile) const { _frame->Read().SavePng(pngFile); }

  // From the next frame on, it is counted how often each pixel is written.
  void CountWrites(bool isCounted);
  // Of the last frame, on average. Its picture is gone afterwards.
  float WritesPerPixel() const { return _writes->Count(*_frame); }

 private:
  int _samples;
  std::unique_ptr<RenderTarget> _frame;
  std::unique_ptr<WriteCounter> _writes;
};

}  // namespace Engine
