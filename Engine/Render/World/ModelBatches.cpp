#include "Engine/Render/World/ModelBatches.h"

#include <algorithm>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Engine/Render/Palette.h"
#include "Engine/Render/World/WorldLight.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

// The sea, below which no shadow is seen.
constexpr float Lowest = -1.5f;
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

// How far the line between two points reaches inside all planes, or further.
float Inside(const std::array<glm::vec4, 6>& planes, const glm::vec3& from, const glm::vec3& to) {
  float least = std::numeric_limits<float>::max();
  for (const glm::vec4& plane : planes)
    least = std::min(least, std::max(glm::dot(plane, glm::vec4(from, 1)), glm::dot(plane, glm::vec4(to, 1))));
  return least;
}

// Where the shadow of a sphere ends.
glm::vec3 ShadowOf(const glm::vec3& center, float radius) {
  const float height = std::max(0.0f, center.y + radius - Lowest);
  return center - WorldLight::ToSun * (height / WorldLight::ToSun.y);
}

glm::mat4 PlaceOf(const Model& model, const Material& material) {
  const glm::mat4& place = model.Object().GetTransform().ToWorld();
  if (material.YOffset == 0) return place;
  return glm::translate(place, glm::vec3(0, 0, material.YOffset * SlatLength));
}

ModelPiece LookOf(const Model& model, const Material& material) {
  ModelPiece look;
  const glm::vec4 tint(glm::vec3(material.TintColor), material.Tint);
  for (int i = 0; i < 4; ++i)
    look.Tint[i] = static_cast<uint8_t>(std::lround(glm::clamp(tint[i], 0.0f, 1.0f) * 255));
  look.Hue = model.Hue();
  look.Glow = material.Glow;
  look.Alpha = material.Alpha * model.Alpha();
  look.VisibleShare = model.VisibleShare();
  return look;
}

}  // namespace

void ModelBatches::Collect(const Camera& camera, const glm::mat4& toClip,
                           std::shared_ptr<const Palette> palette) {
  _isFromAfar = camera.IsOrthographic && camera.PixelSize().y < 2 * camera.OrthographicSize * CloseView;
  const bool isRepainted = _palette != palette;
  _palette = std::move(palette);
  std::erase_if(_meshes, [&](const auto& entry) { return isRepainted || entry.second.Source.expired(); });
  for (ModelPieces& group : _groups) group.Clear();
  // The nearest come first and hide what then need not be painted.
  const glm::vec4 depth = glm::row(toClip, 2);
  _nearestFirst.clear();
  for (const Model* const model : Model::AllActive()) {
    if (model->GetMesh() && !model->IsJoined() && camera.Sees(model->Object().Layer()))
      _nearestFirst.emplace_back(glm::dot(depth, glm::vec4(model->Object().GetTransform().Position(), 1)),
                                 model);
  }
  std::ranges::sort(_nearestFirst, {}, &std::pair<float, const Model*>::first);
  const Planes view = PlanesOf(toClip);
  for (const auto& [distance, model] : _nearestFirst) Add(*model, view);
  for (ModelPieces& group : _groups) group.Upload();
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
  const StoredMesh& stored =
      Store(_isFromAfar && mesh->FromAfar() ? mesh->FromAfar() : mesh, slot, material.GetRepainting());
  const Transform& transform = model.Object().GetTransform();
  const glm::vec3 scale = glm::abs(transform.Scale());
  const float radius = stored.Radius() * std::max({scale.x, scale.y, scale.z});
  const glm::vec3 center = transform.PointToWorld(stored.Center());
  if (radius <= 0 || Inside(view, center, ShadowOf(center, radius)) < -radius) return;

  const bool isWhole = material.Alpha >= 1 && model.VisibleShare() >= 1;
  const glm::mat4 place = PlaceOf(model, material);
  const ModelPiece look = LookOf(model, material);
  if (Inside(view, center, center) > -radius) {
    const bool isSolid = isWhole && model.Alpha() >= 1;
    stored.AddPieces(place, look, Pieces(isSolid ? Group::Scenery : Group::Fading),
                     Pieces(isSolid ? Group::Living : Group::Fading));
  }
  const StoredMesh* const caster =
      isWhole ? FindCaster(*mesh, slot, stored, material.GetRepainting()) : nullptr;
  if (caster) caster->AddPieces(place, look, Pieces(Group::Casting), Pieces(Group::Casting));
}

const StoredMesh* ModelBatches::FindCaster(const Mesh& mesh, size_t slot, const StoredMesh& seen,
                                           const Repainting* repainting) {
  if (!mesh.Caster()) return &seen;
  return slot < mesh.Caster()->Slots().size() ? &Store(mesh.Caster(), slot, repainting) : nullptr;
}

const StoredMesh& ModelBatches::Store(const std::shared_ptr<const Mesh>& mesh, size_t slot,
                                      const Repainting* repainting) {
  Entry& entry = _meshes[{mesh.get(), slot, repainting}];
  if (entry.Stored) return *entry.Stored;
  std::shared_ptr<const Palette> palette = _palette;
  if (repainting) {
    Palette::Colors colors;
    for (const auto& [name, color] : *repainting) colors[name] = _palette->Mix(color);
    palette = std::make_shared<Palette>(std::move(colors), _palette);
  }
  entry.Source = mesh;
  entry.Stored = std::make_unique<StoredMesh>(*mesh, slot, *palette, _store);
  return *entry.Stored;
}

}  // namespace Engine
