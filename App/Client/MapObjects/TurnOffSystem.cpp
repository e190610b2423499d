#include "App/Client/MapObjects/TurnOffSystem.h"

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Lockables/LockableObjectSystems.h"
#include "App/Client/Obstacles/StateableObstacleView.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Hexes/LeaveHex.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Rules/TurnOffMapObject.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;
using Engine::World;

void TurnOffLockableObject(World& world, Entity object) {
  world.Destroy(CloseLockableObject(world, object));
  ServicesOf(world).Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(object);
}

void TurnOffStateableObstacle(World& world, Entity obstacle) {
  if (const C_StateableObstacleView* const holder = world.Get<C_StateableObstacleView>(obstacle))
    holder->View->Leave();
  LeaveHex(world, obstacle);
  world.Destroy(obstacle);
}

class S_TurnoffMapObject final : public S_MessageBase {
  void OnCreate() override { On(&S_TurnoffMapObject::TurnOff); }

  void TurnOff(const TurnoffMapObjectNetworkMessage& message) {
    static const TurnOffRules rules{{ObjectType::LockableObject, TurnOffLockableObject},
                                    {ObjectType::StateableObstacle, TurnOffStateableObstacle}};
    TurnOffMapObject(GetWorld(), message.ObjectFullIdTag, rules);
  }
};

// Hides objects that are of no more use once they are open, after the player has seen them open.
class S_HideLockableObjects final : public Engine::System {
 public:
  using After = Engine::Systems<S_TurnoffMapObject>;

 private:
  void OnUpdate() override {
    World& world = GetWorld();
    for (auto [object, data, holder] :
         world.Query<const C_LockableObjectData, const C_LockableObjectView>()) {
      if (data.IsTurnedOn || world.Has<C_LockableLockState_Unlocking>(object) ||
          world.IsEnabled<C_ClientUnlockTrackTag>(object))
        continue;
      ServicesOf(world).Need<ResourceManager>().Despawn(holder.View);
      world.Remove<C_LockableObjectView>(object);
    }
  }
};

}  // namespace

void AddTurnOffSystem(World& world) {
  AddSystems<PostLogicGroup, S_TurnoffMapObject, S_HideLockableObjects>(world);
}

}  // namespace Varnholt::Client
