#include "Engine/Render/Renderer.h"

#include <utility>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Gpu/GraphicsWindow.h"

namespace Engine {

const RenderTarget& Renderer::BeginFrame(glm::ivec2 screenSize) {
  const bool isWindow = _window.IsSeen() && !_writes && screenSize == _window.PixelSize();
  if (!_frame || _frame->Size() != screenSize || _frame->GetOptions().IsWindow != isWindow) {
    // Frames that no window shows are drawn for pictures, which may take their time.
    const int samples = _window.IsSeen() ? _window.Samples() : GraphicsWindow::SmoothSamples;
    _frame = std::make_unique<RenderTarget>(
        screenSize, RenderTarget::Options{
                        .Samples = _writes ? 1 : samples, .CountsWrites = !!_writes, .IsWindow = isWindow});
    _isFirst = true;
  }
  return *_frame;
}

void Renderer::EndFrame() {
  _frame->Finish();
  if (_window.IsSeen() && !_writes && !_frame->GetOptions().IsWindow) Stretch();
  // Asking for errors waits until the card has drawn everything, which costs more than the frame itself.
  if (std::exchange(_isFirst, false)) CheckGraphics("drawing the first frame");
}

void Renderer::SaveFrame(const std::filesystem::path& pngFile) const {
  _frame->Read().SavePng(pngFile);
  CheckGraphics("drawing the frames up to a picture");
}

void Renderer::Stretch() const {
  const RenderTarget window(_window.PixelSize(), {.Samples = _window.Samples(), .IsWindow = true});
  window.Use();
  RenderTarget::Clear(Color());
  DrawState{}.Apply();
  _stretched.Use();
  _stretched.Draw(_frame->GetTexture());
  window.Finish();
}

void Renderer::CountWrites(bool isCounted) {
  _writes = isCounted ? std::make_unique<WriteCounter>() : nullptr;
  _frame = nullptr;
}

}  // namespace Engine
