#include "Engine/Render/Renderer.h"

#include "Engine/Render/Gpu/DrawState.h"

namespace Engine {

void Renderer::BeginFrame(glm::ivec2 size, const Color& background) {
  if (!_frame || _frame->Size() != size) {
    _frame = std::make_unique<RenderTarget>(size, RenderTarget::Options{.Samples = _samples});
  }
  _frame->Use();
  RenderTarget::Clear(background);
}

void Renderer::EndFrame(glm::ivec2 windowSize) {
  _frame->ShowInWindow(windowSize);
  CheckGraphics("drawing a frame");
}

}  // namespace Engine
