#include "Engine/Render/World/ModelBatches.h"

#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Engine/Render/Palette.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

// As far as the shadow of the highest things reaches.
constexpr float ShadowReach = 3;
// Pixels for each unit. Above this, one sees the corners of what is made for the map.
constexpr float CloseView = 130;
// One slat of a conveyor's belt, along z.
constexpr float SlatLength = 0.25f;

std::array<glm::vec4, 6> PlanesOf(const glm::mat4& toClip) {
  std::array<glm::vec4, 6> planes;
  for (int axis = 0; axis < 3; ++axis) {
    planes[axis * 2] = glm::row(toClip, 3) + glm::row(toClip, axis);
    planes[axis * 2 + 1] = glm::row(toClip, 3) - glm::row(toClip, axis);
  }
  for (glm::vec4& plane : planes) plane /= glm::length(glm::vec3(plane));
  return planes;
}

// How far a point lies inside all planes.
float Inside(const std::array<glm::vec4, 6>& planes, const glm::vec3& point) {
  float least = std::numeric_limits<float>::max();
  for (const glm::vec4& plane : planes) least = std::min(least, glm::dot(plane, glm::vec4(point, 1)));
  return least;
}

ModelInstance MakeInstance(const Model& model, const Material& material) {
  glm::mat4 place = model.Object().GetTransform().ToWorld();
  if (material.YOffset != 0) place = glm::translate(place, glm::vec3(0, 0, material.YOffset * SlatLength));
  ModelInstance instance;
  for (int row = 0; row < 3; ++row) instance.Place[row] = glm::row(place, row);
  const glm::vec4 tint(glm::vec3(material.TintColor), material.Tint);
  for (int i = 0; i < 4; ++i)
    instance.Tint[i] = static_cast<uint8_t>(std::lround(glm::clamp(tint[i], 0.0f, 1.0f) * 255));
  instance.Hue = model.Hue();
  instance.Glow = material.Glow;
  instance.Alpha = material.Alpha * model.Alpha();
  instance.VisibleShare = model.VisibleShare();
  return instance;
}

}  // namespace

void ModelBatches::Collect(const Camera& camera, const glm::mat4& toClip,
                           std::shared_ptr<const Palette> palette) {
  _isFromAfar = camera.IsOrthographic && camera.PixelSize().y < 2 * camera.OrthographicSize * CloseView;
  const bool isRepainted = _palette != palette;
  _palette = std::move(palette);
  std::erase_if(_inOrder, [&](const Batch* batch) { return isRepainted || batch->Source.expired(); });
  std::erase_if(_batches, [&](const auto& entry) { return isRepainted || entry.second.Source.expired(); });
  for (Batch* const batch : _inOrder) {
    for (std::vector<ModelInstance>& instances : batch->Instances) instances.clear();
  }
  const Planes view = PlanesOf(toClip);
  for (const Model* const model : Model::AllActive()) {
    if (model->GetMesh() && !model->IsJoined() && camera.Sees(model->Object().Layer())) Add(*model, view);
  }
  Upload();
}

void ModelBatches::Add(const Model& model, const Planes& view) {
  static const Material Plain;
  const std::vector<AssetRef<Material>>& materials = model.Materials();
  for (size_t slot = 0; slot < model.GetMesh()->Slots().size(); ++slot) {
    if (materials.empty()) {
      AddSlot(model, slot, Plain, view);
    } else if (slot < materials.size() && materials[slot]) {
      AddSlot(model, slot, *materials[slot], view);
    }
  }
}

void ModelBatches::AddSlot(const Model& model, size_t slot, const Material& material, const Planes& view) {
  if (material.IsSea || material.Alpha <= 0 || model.VisibleShare() <= 0) return;
  const std::shared_ptr<const Mesh> mesh = model.GetMesh();
  Batch& batch =
      FindBatch(_isFromAfar && mesh->FromAfar() ? mesh->FromAfar() : mesh, slot, material.GetRepainting());
  const Transform& transform = model.Object().GetTransform();
  const glm::vec3 scale = glm::abs(transform.Scale());
  const float radius = batch.Painted->Radius() * std::max({scale.x, scale.y, scale.z});
  const float inside = Inside(view, transform.PointToWorld(batch.Painted->Center())) + radius;
  if (radius <= 0 || inside < -ShadowReach) return;

  const ModelInstance instance = MakeInstance(model, material);
  const bool isWhole = material.Alpha >= 1 && model.VisibleShare() >= 1;
  const auto addTo = [&](Batch& its, Group group) {
    its.Instances[static_cast<size_t>(group)].push_back(instance);
  };
  if (inside > 0) addTo(batch, isWhole && model.Alpha() >= 1 ? Group::Solid : Group::Fading);
  if (isWhole)
    addTo(mesh->Caster() ? FindBatch(mesh->Caster(), 0, material.GetRepainting()) : batch, Group::Casting);
}

ModelBatches::Batch& ModelBatches::FindBatch(const std::shared_ptr<const Mesh>& mesh, size_t slot,
                                             const Repainting* repainting) {
  Batch& batch = _batches[{mesh.get(), slot, repainting}];
  if (batch.Painted) return batch;
  std::shared_ptr<const Palette> palette = _palette;
  if (repainting) {
    Palette::Colors colors;
    for (const auto& [name, color] : *repainting) colors[name] = _palette->Mix(color);
    palette = std::make_shared<Palette>(std::move(colors), _palette);
  }
  _inOrder.push_back(&batch);
  batch.Source = mesh;
  batch.Painted = std::make_unique<PaintedMesh>(*mesh, slot, *palette);
  return batch;
}

void ModelBatches::Upload() {
  std::vector<ModelInstance> all;
  _counts = {};
  for (Batch* const batch : _inOrder) {
    for (size_t group = 0; group < GroupCount; ++group) {
      const std::vector<ModelInstance>& instances = batch->Instances[group];
      batch->First[group] = all.size();
      _counts[group] += instances.size();
      all.insert(all.end(), instances.begin(), instances.end());
    }
  }
  _instances.Write(all, true);
}

void ModelBatches::Draw(Group group, PaintedMesh::Part part) {
  const size_t index = static_cast<size_t>(group);
  for (const Batch* const batch : _inOrder) {
    const std::vector<ModelInstance>& instances = batch->Instances[index];
    if (instances.empty() || (part == PaintedMesh::Part::Living && !batch->Painted->HasLiving())) continue;
    batch->Painted->Draw(part, _instances, batch->First[index], instances.size());
  }
}

}  // namespace Engine
