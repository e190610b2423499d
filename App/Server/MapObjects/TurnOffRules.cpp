#include "App/Server/MapObjects/TurnOffRules.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

void SaveAndTell(Engine::World& world, Engine::Entity object) {
  const DiContext& services = ServicesOf(world);
  services.Need<IStorageManager>().SaveData(object);
  SendToOtherSide(world, TurnoffMapObjectNetworkMessage{world.At<C_FullIdTag>(object).FullIdTag});
}

void TurnOffLockableObject(Engine::World& world, Engine::Entity object) {
  if (const Engine::Entity platform = CloseLockableObject(world, object)) {
    ServicesOf(world).Need<IStorageManager>().DeleteEntity(platform);
    world.Add<C_RemoveTag>(platform);
  }
  // An object that was turned off can no longer be opened.
  world.Remove<C_LockableLockState_Locked>(object);
  world.Remove<C_UnlockTrackTag>(object);
  SaveAndTell(world, object);
}

void TurnOffStateableObstacle(Engine::World& world, Engine::Entity obstacle) {
  world.At<C_Index>(obstacle).Idx = -1;
  SaveAndTell(world, obstacle);
  world.Add<C_RemoveTag>(obstacle);
}

}  // namespace

const TurnOffRules& GetTurnOffRules() {
  static const TurnOffRules rules{{ObjectType::LockableObject, TurnOffLockableObject},
                                  {ObjectType::StateableObstacle, TurnOffStateableObstacle}};
  return rules;
}

}  // namespace Varnholt::Server
