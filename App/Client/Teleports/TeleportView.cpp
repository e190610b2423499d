/*
 * Lays a marker over the place where the hero interacts with a teleport, and shows it only while
 * the teleport is unlocked.
 */
#include "App/Client/Teleports/TeleportView.h"

#include "App/Common/Components/Colliders.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(TeleportView, .Inherits<LockableObjectView>(), _interactionArea);

void TeleportView::SetData(Engine::World& world, Engine::Entity teleport) {
  LockableObjectView::SetData(world, teleport);
  // Only the first collider counts, and a locked teleport needs one too, since this runs whatever
  // the lock state.
  const Common::C_Transform& area =
      world.At<Common::CS_InteractableColliders>(teleport).at(0).Collider.Transform;
  _interactionArea->GetTransform().SetPosition(area.Position);
  _interactionArea->GetTransform().SetRotation(area.Rotation);
}

void TeleportView::ShowLockState(bool isUnlocked) {
  LockableObjectView::ShowLockState(isUnlocked);
  _interactionArea->SetActive(isUnlocked);
}

}  // namespace Varnholt::Client
