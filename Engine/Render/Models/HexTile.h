#pragma once

#include <array>

#include "Engine/Render/Models/Mesh.h"
#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// A slab of land with turf, a bright edge and walls of earth. Gives its mesh to the model beside it. Corners
// lie on the x axis; side 0 is the one between +x and +z, the others follow towards +z.
class HexTile final : public Component {
 public:
  static const Record& Description();

  static constexpr float CornerRadius = 3.315f;
  // From the middle to a side.
  static constexpr float SideRadius = CornerRadius * 0.8660254f;

  // The sides on which land joins: one bit for each. They show a groove instead of a wall.
  void SetJoinedSides(int sides);

  // Which of a few patterns of grass and flowers it has.
  static constexpr int VariantCount = 6;
  void SetVariant(int variant);

 protected:
  void OnCreated() override { Update(); }

 private:
  void Update();

  int _variant = 0;
  int _joinedSides = 0;
};

// The meshes that hex tiles share.
std::shared_ptr<Mesh> HexTileMesh(int joinedSides, int variant);

}  // namespace Engine
