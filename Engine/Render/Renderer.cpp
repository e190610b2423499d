#include "Engine/Render/Renderer.h"

#include <GLES3/gl3.h>

#include "Engine/Render/Gpu/DrawState.h"

namespace Engine {
namespace {

bool IsDrawnByProcessor() {
  const GLubyte* const name = glGetString(GL_RENDERER);
  const std::string_view renderer = name ? reinterpret_cast<const char*>(name) : "";
  for (const std::string_view software : {"llvmpipe", "softpipe", "SwiftShader"}) {
    if (renderer.find(software) != std::string_view::npos) return true;
  }
  return false;
}

}  // namespace

Renderer::Renderer(Edges edges) : _samples(edges == Edges::Auto && IsDrawnByProcessor() ? 1 : 4) {}

void Renderer::BeginFrame(glm::ivec2 size, const Color& background) {
  if (!_frame || _frame->Size() != size) {
    _frame = std::make_unique<RenderTarget>(size, RenderTarget::Options{.Samples = _writes ? 1 : _samples, .CountsWrites = !!_writes});
  }
  _frame->Use();
  RenderTarget::Clear(background);
}

void Renderer::EndFrame(glm::ivec2 windowSize) {
  _frame->ShowInWindow(windowSize);
  CheckGraphics("drawing a frame");
}

void Renderer::CountWrites(bool isCounted) {
  _writes = isCounted ? std::make_unique<WriteCounter>() : nullptr;
  _frame = nullptr;
}

}  // namespace Engine
