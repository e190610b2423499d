/*
 * Covers the whole target by drawing one large triangle, while the fragment source given by the
 * caller decides the colours.
 */
#include "Engine/Render/Gpu/ScreenShader.h"

#include "Engine/Render/Gpu/Texture.h"

namespace Engine {
namespace {

// Both z and w are 1, so the depth comes out as 1, the far end.
constexpr std::string_view VertexSource = R"(
layout(location = 0) in vec2 corner;
out vec2 at;
void main() {
  at = corner * 0.5 + 0.5;
  gl_Position = vec4(corner, 1.0, 1.0);
})";

}  // namespace

const std::string_view PlainPicture = R"(
uniform sampler2D picture;
in vec2 at;
out vec4 color;
void main() { color = texture(picture, at); })";

ScreenShader::ScreenShader(std::string name, std::string_view fragmentSource)
    : Shader(std::move(name), VertexSource, fragmentSource) {
  // One triangle that reaches beyond the screen.
  _corners.Write(std::array<glm::vec2, 3>{{{-1, -1}, {-1, 3}, {3, -1}}});
  _screen.SetVertices(_corners, {sizeof(glm::vec2), {{0, 2, 0}}});
}

void ScreenShader::Draw() const {
  _screen.Draw(3);
}

void ScreenShader::Draw(const Texture& picture) const {
  picture.Bind(0);
  Set("picture", 0);
  Draw();
}

}  // namespace Engine
