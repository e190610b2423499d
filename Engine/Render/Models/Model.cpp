/*
 * Registers a model's stored fields and gives single slots a material of their own on demand.
 */
#include "Engine/Render/Models/Model.h"

#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT_WITH(Model, .Optional("_mesh").Optional("_materials"), _mesh, _materials, _hue);

void Model::SetMaterials(std::vector<AssetRef<Material>> materials) {
  _materials = std::move(materials);
  _owned.clear();
}

Material& Model::OwnMaterial(size_t slot) {
  if (_materials.empty()) {
    // An empty list paints plainly, but a slot without a material draws nothing, so every slot
    // gets the plain one before this one changes.
    AssetRef<Material> plain;
    plain.Asset = std::make_shared<Material>();
    _materials.assign(std::max(slot + 1, _mesh ? _mesh->Slots().size() : 0), plain);
  }
  _owned.resize(_materials.size());
  AssetRef<Material>& material = _materials.at(slot);
  if (!_owned[slot]) {
    _owned[slot] = true;
    material.Asset = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
  }
  return *material;
}

}  // namespace Engine
