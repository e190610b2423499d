#pragma once

#include "Engine/Render/Models/Mesh.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {

class Record;

// A slab of land with turf, a bright edge and walls of earth; it gives its mesh to the model beside it.
// Corners lie on the x axis. Tiles that lie side by side join: they show a groove instead of walls.
class HexTile final : public ListedComponent<HexTile> {
 public:
  static const Record& Description();

  static constexpr float CornerRadius = 3.315f;
  // From the middle to a side.
  static constexpr float SideRadius = CornerRadius * 0.8660254f;

  // Finds out which tiles join, if any has changed since the last call.
  static void JoinAll();

 private:
  bool IsWhole() const;
  // One bit for each side on which another tile joins.
  int FindJoinedSides() const;
};

// The mesh that all tiles with these sides and this pattern of grass and flowers share. Side 0 lies between
// +x and +z, the others follow towards +z.
std::shared_ptr<Mesh> HexTileMesh(int joinedSides, int variant);
constexpr int HexTileVariants = 6;

}  // namespace Engine
