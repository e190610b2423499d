#pragma once

#include "Engine/Render/Models/Model.h"

namespace Engine {

// What lies around and below the land of a map. Its material decides about the whole world: the palette, and
// whether there is a sea.
class Surroundings final : public Model {
 public:
  static const Record& Description();

  // The surroundings that became active last; null without any.
  static const Surroundings* Current();
  // The palette of the current world, or the common one where it has none of its own.
  static std::shared_ptr<const Palette> PaletteOr(std::shared_ptr<const Palette> common);

  bool HasSea() const;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  const Material* GetMaterial() const;
};

}  // namespace Engine
