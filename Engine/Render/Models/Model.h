#pragma once

#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Render/Models/Material.h"
#include "Engine/Render/Models/Mesh.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {

// Draws a mesh where its object stands, while it is active. In a prefab the mesh is made of shapes: see
// MakeModels.
class Model : public ListedComponent<Model> {
 public:
  static const Record& Description();

  std::shared_ptr<const Mesh> GetMesh() const { return _mesh.Share(); }
  void SetMesh(std::shared_ptr<Mesh> mesh) { _mesh.Asset = std::move(mesh); }

  // The materials, one for each slot of the mesh. A slot without a material draws nothing; a model for which
  // none were ever set is painted plainly.
  const std::vector<AssetRef<Material>>& Materials() const { return _materials; }
  void SetMaterials(std::vector<AssetRef<Material>> materials);
  // For changes that only this model shall show: from the first call the slot has a copy of its own.
  Material& OwnMaterial(size_t slot = 0);

  // How much of the model is there: from 0, dissolved, to 1, whole.
  float VisibleShare() const { return _visibleShare; }
  void SetVisibleShare(float share) { _visibleShare = share; }
  // Below 1 the model looks like glass, which still casts its shadow.
  float Alpha() const { return _alpha; }
  void SetAlpha(float alpha) { _alpha = alpha; }
  // From -0.5 to 0.5: a little warmer or cooler than its like.
  float Hue() const { return _hue; }
  void SetHue(float hue) { _hue = hue; }
  // The model is part of another one now, which is drawn instead.
  bool IsJoined() const { return _isJoined; }
  void SetJoined(bool isJoined) { _isJoined = isJoined; }

 private:
  AssetRef<Mesh> _mesh;
  std::vector<AssetRef<Material>> _materials;
  // The slots whose material is this model's own.
  std::vector<bool> _owned;
  float _visibleShare = 1, _alpha = 1;
  float _hue = 0;
  bool _isJoined = false;
};

}  // namespace Engine
