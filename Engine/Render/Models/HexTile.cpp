#include "Engine/Render/Models/HexTile.h"

#include <glm/gtc/constants.hpp>

#include "Engine/Render/Models/Model.h"
#include "Engine/Render/Models/Variation.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

// How far tiles may lie from their exact places and still join.
constexpr float Tolerance = 0.05f;

// A tile as it was when it was last joined.
struct Joined {
  int Id;
  glm::mat4 Place;
  bool operator==(const Joined&) const = default;
};

}  // namespace

DESCRIBE_COMPONENT(HexTile);

void HexTile::JoinAll() {
  static std::vector<Joined> joined;
  std::vector<Joined> current;
  for (const HexTile* const tile : AllActive()) {
    current.push_back({tile->Object().Id(), tile->Object().GetTransform().ToWorld()});
  }
  if (current == joined) return;
  joined = std::move(current);
  for (const HexTile* const tile : AllActive()) {
    Model* const model = tile->Object().Find<Model>();
    if (!model) continue;
    // A tile's looks follow from its place, so they are the same each time.
    const glm::vec3 position = tile->Object().GetTransform().Position();
    Random chance(static_cast<uint64_t>(std::lround(position.x * 7) * 4096 + std::lround(position.z * 7)));
    const int variant = chance.Range(0, HexTileVariants);
    model->SetHue(0.5f * Spread(chance));
    model->SetMesh(HexTileMesh(tile->FindJoinedSides(), variant));
  }
}

bool HexTile::IsWhole() const {
  return Object().GetTransform().Scale().x > 1 - Tolerance;
}

int HexTile::FindJoinedSides() const {
  if (!IsWhole()) return 0;
  int sides = 0;
  for (const HexTile* const other : AllActive()) {
    if (other == this || !other->IsWhole()) continue;
    const glm::vec3 away = Object().GetTransform().PointToLocal(other->Object().GetTransform().Position());
    const float distance = glm::length(glm::vec2(away.x, away.z));
    if (std::abs(distance - 2 * SideRadius) > Tolerance || std::abs(away.y) > Tolerance) continue;
    const float turn = std::atan2(away.z, away.x) / glm::two_pi<float>() * 6 + 6;
    sides |= 1 << static_cast<int>(turn) % 6;
  }
  return sides;
}

}  // namespace Engine
