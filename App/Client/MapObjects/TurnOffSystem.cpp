#include "App/Client/MapObjects/TurnOffSystem.h"

#include "App/Client/Obstacles/StateableObstacleView.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/MapObjects.h"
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
  world.Destroy(DetachUnlocker(world, object));
  if (auto* const colliders = world.Get<CS_Collider>(object)) colliders->clear();
  world.At<C_LockableObjectData>(object).IsTurnedOn = false;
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

}  // namespace

void AddTurnOffSystem(World& world) {
  AddSystems<PostLogicGroup, S_TurnoffMapObject>(world);
}

}  // namespace Varnholt::Client
