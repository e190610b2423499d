#pragma once

#include "Engine/Assets/AssetRef.h"
#include "Engine/Render/Models/Material.h"
#include "Engine/Scene/Component.h"

namespace Engine {

// A coat of paint: all models of the object and below it have this material. So one model serves for several
// kinds of a thing.
class Coat final : public Component {
 public:
  static const Record& Description();

 protected:
  void OnCreated() override;

 private:
  AssetRef<Material> _material;
};

}  // namespace Engine
