#include "App/Server/Bonuses/ServerBonusManager.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"

namespace Varnholt::Server {

using namespace Common;

void ServerBonusManager::DoAddBonus(Engine::Entity bonus) {
  Engine::World& world = *GetWorld();
  const DiContext& services = ServicesOf(world);
  if (!world.Has<C_UnsavableBonusTag>(bonus)) {
    services.Get<IStorageManager>()->SaveData(bonus);
  }
  const C_BonusData& data = world.At<C_BonusData>(bonus);
  SendToOtherSide(world, ActivateBonusNetworkMessage{
                             .BonusId = world.At<C_EntityId>(bonus).EntityId,
                             .ParentId = world.At<C_ParentId>(bonus).ParentId,
                             .BonusType = data.BonusType,
                             .BonusFeatureType = data.BonusFeatureType,
                             .Value = data.Value,
                             .TargetTime = world.At<C_TargetTime>(bonus).TargetTime,
                             .ProducerId = world.At<C_ProducerId>(bonus).ProducerId,
                             .BonusAdditionalData = world.At<C_BonusAdditionalData>(bonus).AdditionalData});
}

void ServerBonusManager::DoRemoveBonus(Engine::Entity bonus) {
  Engine::World& world = *GetWorld();
  const DiContext& services = ServicesOf(world);
  services.Get<IStorageManager>()->DeleteBonus(world.At<C_ObjectId>(bonus).ObjectId);
  SendToOtherSide(world, DeactivateBonusNetworkMessage{.BonusId = world.At<C_EntityId>(bonus).EntityId,
                                                       .BonusData = world.At<C_BonusData>(bonus)});
}

}  // namespace Varnholt::Server
