/*
 * Turns the active models into pieces, listed by group, which can be drawn once Collect has
 * uploaded them at its end. Collect sorts the models by depth, Add goes through the slots of each
 * one's mesh, and AddSlot tests a slot's box against the view and picks its groups. Stored meshes
 * are kept from frame to frame by mesh, slot and repainting. Their colours come from the palette,
 * so a new palette discards them all.
 */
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

// The height of the sea, below which no shadow is seen.
constexpr float Lowest = -1.5f;
// How far the wind moves things at most.
constexpr float Sway = 0.1f;
// Pixels for each unit. In closer views one would see the corners of the simpler meshes that are made for the
// map.
constexpr float CloseView = 130;
// One slat of a conveyor's belt, along z.
constexpr float SlatLength = 0.25f;

// A point is in view while -w <= x <= w in clip space, and likewise for y and z. Each plane is one
// of these conditions, w + x >= 0 for example, and its normal points inwards. Dividing by the
// normal's length makes the results distances in units, which can be compared with reaches and
// Sway.
std::array<glm::vec4, 6> PlanesOf(const glm::mat4& toClip) {
  std::array<glm::vec4, 6> planes;
  for (int axis = 0; axis < 3; ++axis) {
    planes[axis * 2] = glm::row(toClip, 3) + glm::row(toClip, axis);
    planes[axis * 2 + 1] = glm::row(toClip, 3) - glm::row(toClip, axis);
  }
  for (glm::vec4& plane : planes) plane /= glm::length(glm::vec3(plane));
  return planes;
}

// The box around a model: its middle, and from there to three of its sides.
struct Box {
  glm::vec3 Center;
  glm::mat3 Reach;
};

// The columns of the matrix, scaled by the mesh's reach, are the box's half sides in the world, so
// a turned model keeps a tightly fitting box.
Box FindBox(const StoredMesh& mesh, const glm::mat4& place) {
  const glm::vec3& reach = mesh.Reach();
  return {place * glm::vec4(mesh.Center(), 1),
          {glm::vec3(place[0]) * reach.x, glm::vec3(place[1]) * reach.y, glm::vec3(place[2]) * reach.z}};
}

// Whether a box that moves along this way may be in the view somewhere.
bool IsSeen(const Box& box, const std::array<glm::vec4, 6>& planes, const glm::vec3& way = glm::vec3(0)) {
  // The way counts only where it leads inwards. A middle 1.5 outside a plane, reaches that sum to
  // 1 and a way of 0.6 inwards give -1.5 + 0.6 + 1 + 0.1 = 0.2, which is seen. A box passes unless
  // it lies wholly beyond one plane, so some boxes near the view's corners pass although they are
  // outside.
  return std::all_of(planes.begin(), planes.end(), [&](const glm::vec4& plane) {
    const glm::vec3 inwards(plane);
    const glm::vec3 reach = glm::abs(inwards * box.Reach);
    const float inside = glm::dot(plane, glm::vec4(box.Center, 1)) + std::max(0.0f, glm::dot(inwards, way));
    return inside + reach.x + reach.y + reach.z + Sway > 0;
  });
}

// From a box to the end of its shadow.
glm::vec3 WayOfShadow(const Box& box) {
  // Follows the light from the box's top down to Lowest. A middle at 0.5 with an upward reach of 1
  // is 3 above it, so with a ToSun.y of 0.5 the way is -6 * ToSun. A box wholly below Lowest gets
  // no way at all.
  const glm::vec3 upwards = glm::abs(glm::row(box.Reach, 1));
  const float height = box.Center.y + upwards.x + upwards.y + upwards.z - Lowest;
  return WorldLight::ToSun * (-std::max(0.0f, height) / WorldLight::ToSun.y);
}

// The shift is applied before the model's own matrix, so it follows the model's z however it is
// turned. The offset counts slats: 0.5 moves by 0.125.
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
  // Compares pixels per unit with CloseView without a division. A view 1080 pixels high with a
  // size of 5 has 108 per unit and takes the simpler meshes; with a size of 4 it has 135 and does
  // not.
  _isFromAfar = camera.IsOrthographic && camera.PixelSize().y < 2 * camera.OrthographicSize * CloseView;
  const bool isRepainted = _palette != palette;
  _palette = std::move(palette);
  // Entries of vanished meshes must go before anything is stored in this frame: the key holds a
  // bare address, which a new mesh may have been given since.
  std::erase_if(_meshes, [&](const auto& entry) { return isRepainted || entry.second.Source.expired(); });
  for (ModelPieces& group : _groups) group.Clear();
  // The nearest models come first and hide what then need not be painted.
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
    // A model without any materials is drawn plain. Once it has some, a slot that has none of its
    // own is left out.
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
  // This reference outlasts the call of Store in FindCaster, because adding to a std::map does not
  // move its other entries.
  const StoredMesh& stored =
      Store(_isFromAfar && mesh->FromAfar() ? mesh->FromAfar() : mesh, slot, material.GetRepainting());
  const glm::mat4 place = PlaceOf(model, material);
  const Box box = FindBox(stored, place);
  if (!IsSeen(box, view, WayOfShadow(box))) return;

  // The model's own alpha is left out on purpose of this test: a model faded by it alone goes to
  // Fading but still casts its shadow.
  const bool isWhole = material.Alpha >= 1 && model.VisibleShare() >= 1;
  const ModelPiece look = LookOf(model, material);
  if (IsSeen(box, view)) {
    const bool isSolid = isWhole && model.Alpha() >= 1;
    stored.AddPieces(place, look, Pieces(isSolid ? Group::Scenery : Group::Fading),
                     Pieces(isSolid ? Group::Living : Group::Fading));
  }
  const StoredMesh* const caster =
      isWhole ? FindCaster(*mesh, slot, stored, material.GetRepainting()) : nullptr;
  if (caster) caster->AddPieces(place, look, Pieces(Group::Casting), Pieces(Group::Casting));
}

// A mesh without a caster of its own casts the shadow of what is seen. If its caster has fewer
// slots, the remaining ones cast none.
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
  // The repainted names are laid over the current palette, which still provides all others.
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
