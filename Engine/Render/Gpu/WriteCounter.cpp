#include "Engine/Render/Gpu/WriteCounter.h"

#include <GLES3/gl3.h>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Gpu/RenderTarget.h"

namespace Engine {
namespace {

// A count is shown as a shade of grey, this much brighter for each time.
constexpr int Step = 8;
constexpr int MostWrites = 255 / Step;

constexpr std::string_view FragmentSource = R"(
uniform float grey;
out vec4 color;
void main() { color = vec4(grey); })";

}  // namespace

WriteCounter::WriteCounter() : _shader("write counter", FragmentSource) {}

float WriteCounter::Count(const RenderTarget& target) const {
  target.Use();
  DrawState{}.Apply();
  _shader.Use();
  glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
  for (int count = 0; count <= MostWrites; ++count) {
    // The last count also takes the pixels that were written more often.
    glStencilFunc(count < MostWrites ? GL_EQUAL : GL_LEQUAL, count, 0xFF);
    _shader.Set("grey", static_cast<float>(count * Step) / 255);
    _shader.Draw();
  }
  const Picture counts = target.Read();
  double sum = 0;
  for (size_t i = 0; i < counts.Pixels.size(); i += 4) sum += counts.Pixels[i];
  return static_cast<float>(sum / Step / (static_cast<double>(counts.Size.x) * counts.Size.y));
}

}  // namespace Engine
