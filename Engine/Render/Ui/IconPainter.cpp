#include "Engine/Render/Ui/IconPainter.h"

#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Render/World/PaintedMesh.h"
#include "Engine/Scene/Prefab.h"

namespace Engine {
namespace {

constexpr float Pitch = 28;
constexpr float Yaw = -28;
// The outline is made of copies around the model.
constexpr int CopyCount = 12;

// The world of an icon is its picture.
constexpr std::string_view VertexSource = R"(
out vec3 paint;

const vec3 Shade = vec3(0.66, 0.56, 0.76);
const vec3 Sun = vec3(1.08, 1.05, 1.0);

void main() {
  float light = smoothstep(-0.35, 0.8, dot(NormalInWorld(), normalize(vec3(-0.45, 0.8, -0.5))));
  paint = mix(colorAndOpenness.rgb * colorAndOpenness.a * mix(Shade, Sun, light), tint.rgb, tint.a);
  gl_Position = vec4(ToWorld(vec4(position, 1.0)), 1.0);
  // Whatever the model's depth, it is not cut off.
  gl_Position.z *= 0.2;
})";

constexpr std::string_view FragmentSource = R"(
in vec3 paint;
out vec4 color;
void main() { color = vec4(paint, 1.0); })";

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

ModelInstance MakeInstance(const glm::mat4& place) {
  ModelInstance instance;
  for (int row = 0; row < 3; ++row) instance.Place[row] = glm::row(place, row);
  return instance;
}

std::vector<ModelInstance> MakeCopies(const glm::mat4& place, float distance, const Color& ink) {
  std::vector<ModelInstance> copies;
  for (int i = 0; i < CopyCount; ++i) {
    const float angle = glm::two_pi<float>() * static_cast<float>(i) / CopyCount;
    const glm::vec3 shift(distance * std::cos(angle), distance * std::sin(angle), 0);
    ModelInstance copy = MakeInstance(glm::translate(glm::mat4(1), shift) * place);
    for (int j = 0; j < 4; ++j) copy.Tint[j] = static_cast<uint8_t>(std::lround(ink[j] * 255));
    copies.push_back(copy);
  }
  return copies;
}

}  // namespace

IconPainter::IconPainter() : _shader("icons", {ModelInput, VertexSource}, FragmentSource) {}

void IconPainter::Draw(const Sprite& sprite, const Palette& palette, int margin, float outline,
                       const RenderTarget& target) const {
  target.Use();
  RenderTarget::Clear(Color(0, 0, 0, 0));
  const Mesh mesh = JoinModels(*sprite.Model);
  if (mesh.IsEmpty()) return target.Finish();

  const float pixel = 2.0f / static_cast<float>(target.Size().x);
  const glm::mat4 place = FitIntoPicture(mesh, sprite.Angles, static_cast<float>(margin) * pixel);
  std::vector<ModelInstance> instances = MakeCopies(place, outline * pixel, palette.Mix("ink"));
  instances.push_back(MakeInstance(place));
  GpuBuffer buffer;
  buffer.Write(instances);

  std::vector<std::unique_ptr<PaintedMesh>> slots;
  for (size_t slot = 0; slot < mesh.Slots().size(); ++slot) {
    slots.push_back(std::make_unique<PaintedMesh>(mesh, slot, palette));
  }
  _shader.Use();
  DrawState{}.Apply();
  for (const std::unique_ptr<PaintedMesh>& slot : slots) {
    slot->Draw(PaintedMesh::Part::All, buffer, 0, CopyCount);
  }
  DrawState{.TestsDepth = true, .WritesDepth = true, .HidesBackFaces = true}.Apply();
  for (const std::unique_ptr<PaintedMesh>& slot : slots) {
    slot->Draw(PaintedMesh::Part::All, buffer, CopyCount, 1);
  }
  target.Finish();
}

}  // namespace Engine
