#include "Engine/Render/Models/HexTile.h"

#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT(HexTile, _variant, _joinedSides);

void HexTile::SetJoinedSides(int sides) {
  _joinedSides = sides;
  Update();
}

void HexTile::SetVariant(int variant) {
  _variant = variant;
  Update();
}

void HexTile::Update() {
  if (Model* const model = Object().Find<Model>()) model->SetMesh(HexTileMesh(_joinedSides, _variant));
}

}  // namespace Engine
