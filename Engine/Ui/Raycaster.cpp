#include "Engine/Ui/Raycaster.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Engine {

DESCRIBE_COMPONENT(Raycaster);

Raycaster* Raycaster::Above(const SceneObject& object) {
  for (const SceneObject* at = &object; at; at = at->Parent()) {
    Rect* const rect = Rect::Find(*at);
    if (Raycaster* const raycaster = rect ? rect->GetParts().Raycaster : nullptr) return raycaster;
  }
  return nullptr;
}

}  // namespace Engine
