#include "Engine/Render/Ui/IconPainter.h"

#include <deque>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Render/World/ModelPieces.h"
#include "Engine/Render/World/StoredMesh.h"
#include "Engine/Scene/Prefab.h"

namespace Engine {
namespace {

constexpr float Pitch = 28;
constexpr float Yaw = -28;
// Rows of triangles, enough for most models.
constexpr int SmallStore = 4;
// These models stand in their icon's picture instead of the world.
constexpr std::string_view VertexSource = R"(
out vec3 paint;

const vec3 Shade = vec3(0.66, 0.56, 0.76);
const vec3 Sun = vec3(1.08, 1.05, 1.0);

void main() {
  ReadCorner();
  float light = smoothstep(-0.35, 0.8, dot(NormalInWorld(), normalize(vec3(-0.45, 0.8, -0.5))));
  paint = cornerColor * openness * mix(Shade, Sun, light);
  gl_Position = vec4(ToWorld(vec4(cornerPosition, 1.0)), 1.0);
  // Whatever the model's depth, it is not cut off.
  gl_Position.z *= 0.2;
})";

constexpr std::string_view FragmentSource = R"(
in vec3 paint;
out vec4 color;
void main() { color = vec4(paint, 1.0); })";

// Ink goes wherever the model is this near, but not upon it.
constexpr std::string_view OutlineSource = R"(
uniform sampler2D picture;
uniform vec2 reach;
uniform vec4 ink;
in vec2 at;
out vec4 color;

const int Directions = 16;

void main() {
  color = texture(picture, at);
  float cover = 0.0;
  for (int i = 0; i < Directions; ++i) {
    float angle = radians(360.0) * float(i) / float(Directions);
    cover = max(cover, texture(picture, at + reach * vec2(cos(angle), sin(angle))).a);
  }
  color += ink * cover * (1.0 - color.a);
})";

bool IsShown(const SceneObject* object) {
  for (; object; object = object->Parent()) {
    if (!object->IsActive()) return false;
  }
  return true;
}

Mesh JoinModels(const Prefab& prefab) {
  Mesh whole;
  prefab.Template().VisitTree<Model>([&](const Model& model) {
    if (model.GetMesh() && IsShown(&model.Object()))
      whole.Add(*model.GetMesh(), model.Object().GetTransform().ToWorld());
  });
  return whole;
}

// Turns the model as the viewer sees it and fits it into a square from -1 to 1, with a margin.
glm::mat4 FitIntoPicture(const Mesh& mesh, const glm::vec3& angles, float margin) {
  const auto turn = [](float degrees, const glm::vec3& axis) {
    return glm::rotate(glm::mat4(1), glm::radians(degrees), axis);
  };
  const glm::vec3 right(1, 0, 0), up(0, 1, 0), forward(0, 0, 1);
  const glm::mat4 view = turn(-Pitch, right) * turn(-Yaw, up) * turn(angles.y, up) * turn(angles.x, right) *
                         turn(angles.z, forward);
  glm::vec3 lowest(std::numeric_limits<float>::max());
  glm::vec3 highest(std::numeric_limits<float>::lowest());
  for (const MeshCorner& corner : mesh.Corners()) {
    const glm::vec3 seen(view * glm::vec4(corner.Position, 1));
    lowest = glm::min(lowest, seen);
    highest = glm::max(highest, seen);
  }
  const glm::vec3 extent = highest - lowest;
  const float scale = 2 * (1 - margin) / std::max(extent.x, extent.y);
  return glm::translate(glm::scale(glm::mat4(1), glm::vec3(scale)), (lowest + highest) * -0.5f) * view;
}

}  // namespace

IconPainter::IconPainter()
    : _models("icons", {ModelInput, VertexSource}, FragmentSource),
      _outlines("icon outlines", OutlineSource) {}

void IconPainter::Draw(const Sprite& sprite, const Palette& palette, int margin, float outline,
                       const RenderTarget& target) const {
  const float pixel = 1.0f / static_cast<float>(target.Size().x);
  const RenderTarget model(target.Size(), {.Samples = 4});
  DrawModel(sprite, palette, 2 * pixel * static_cast<float>(margin), model);
  target.Use();
  RenderTarget::Clear(Color(0, 0, 0, 0));
  DrawState{}.Apply();
  _outlines.Use();
  _outlines.Set("reach", glm::vec2(outline * pixel));
  _outlines.Set("ink", glm::vec4(palette.Mix("ink")));
  _outlines.Draw(model.GetTexture());
  target.Finish();
}

void IconPainter::DrawModel(const Sprite& sprite, const Palette& palette, float margin,
                            const RenderTarget& target) const {
  const Mesh mesh = JoinModels(*sprite.Model);
  TriangleStore store(SmallStore);
  std::deque<StoredMesh> slots;
  ModelPieces pieces;
  for (size_t slot = 0; slot < mesh.Slots().size(); ++slot) {
    slots.emplace_back(mesh, slot, palette, store)
        .AddPieces(FitIntoPicture(mesh, sprite.Angles, margin), {}, pieces, pieces);
  }
  pieces.Upload();
  target.Use();
  RenderTarget::Clear(Color(0, 0, 0, 0));
  DrawState{.TestsDepth = true, .WritesDepth = true, .HidesBackFaces = true}.Apply();
  _models.Use();
  pieces.Draw(_models, store);
  target.Finish();
}

}  // namespace Engine
