#include "Engine/Render/Gpu/WriteCounter.h"

#include <GLES3/gl3.h>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Gpu/RenderTarget.h"

namespace Engine {
namespace {

// A count is shown as a shade of grey, this much brighter for each time.
constexpr int Step = 8;
constexpr int MostWrites = 255 / Step;

constexpr std::string_view VertexSource = R"(
layout(location = 0) in vec2 corner;
void main() { gl_Position = vec4(corner, 0.0, 1.0); })";

constexpr std::string_view FragmentSource = R"(
uniform float grey;
out vec4 color;
void main() { color = vec4(grey); })";

}  // namespace

WriteCounter::WriteCounter() : _shader("write counter", VertexSource, FragmentSource) {
  _corners.Write(std::array<glm::vec2, 3>{{{-1, -1}, {-1, 3}, {3, -1}}});
  _screen.SetVertices(_corners, {sizeof(glm::vec2), {{0, 2, 0}}});
}

float WriteCounter::Count(const RenderTarget& target) const {
  target.Use();
  DrawState{}.Apply();
  _shader.Use();
  glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
  for (int count = 0; count <= MostWrites; ++count) {
    // The last one also takes those that were written more often.
    glStencilFunc(count < MostWrites ? GL_EQUAL : GL_LEQUAL, count, 0xFF);
    _shader.Set("grey", static_cast<float>(count * Step) / 255);
    _screen.Draw(3);
  }
  const Picture counts = target.Read();
  double sum = 0;
  for (size_t i = 0; i < counts.Pixels.size(); i += 4) sum += counts.Pixels[i];
  return static_cast<float>(sum / Step / (static_cast<double>(counts.Size.x) * counts.Size.y));
}

}  // namespace Engine
