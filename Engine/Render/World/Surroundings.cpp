/*
 * Keeps the enabled surroundings in a list, the last of which decides about the palette of the
 * world. OnEnabled and OnDisabled maintain the list.
 */
#include "Engine/Render/World/Surroundings.h"

#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

// Made at the first call, so it does not depend on the order in which statics are initialised.
std::vector<const Surroundings*>& Active() {
  static std::vector<const Surroundings*> active;
  return active;
}

}  // namespace

DESCRIBE_COMPONENT_WITH(Surroundings, .Inherits<Model>());

const Surroundings* Surroundings::Current() {
  return Active().empty() ? nullptr : Active().back();
}

std::shared_ptr<const Palette> Surroundings::PaletteOr(std::shared_ptr<const Palette> common) {
  const Material* const material = Current() ? Current()->GetMaterial() : nullptr;
  return material && material->World ? material->World.Share() : common;
}

bool Surroundings::HasSea() const {
  return GetMaterial() && GetMaterial()->IsSea;
}

const Material* Surroundings::GetMaterial() const {
  return Materials().empty() ? nullptr : Materials().front().Get();
}

void Surroundings::OnEnabled() {
  Model::OnEnabled();
  Active().push_back(this);
}

void Surroundings::OnDisabled() {
  Model::OnDisabled();
  // Removed by identity, not from the end: if A and then B were enabled, disabling A leaves B
  // current, and disabling B brings A back.
  std::erase(Active(), this);
}

}  // namespace Engine
