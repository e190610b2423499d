/*
 * Applies three kinds of server messages to the bonus entities of this world. Activate creates a
 * bonus through the BonusManager, while ChangeEnd and Deactivate find it again through FindBonus.
 * They share no state but the server's bonus id, so a bonus must have been activated before it can
 * be changed or removed.
 */
#include "App/Client/Bonuses/S_BonusLifecycle.h"

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/BonusMessages.h"
#include "Configs/Bonuses/BonusType.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

void S_BonusLifecycle::OnCreate() {
  On(&S_BonusLifecycle::Activate);
  On(&S_BonusLifecycle::ChangeEnd);
  On(&S_BonusLifecycle::Deactivate);
}

void S_BonusLifecycle::Activate(const ActivateBonusNetworkMessage& message) {
  const DiContext& services = ServicesOf(GetWorld());
  // The parent's id is turned into an entity of this world. The bonus takes over BonusId as its
  // EntityId, the id by which later messages refer to it.
  services.Get<BonusManager>()->AddBonusToEntity(services.Get<EntityRegistry>()->GetEntity(message.ParentId),
                                                 {.BonusType = message.BonusType,
                                                  .BonusFeatureType = message.BonusFeatureType,
                                                  .BonusValue = message.Value,
                                                  .BonusTargetTime = message.TargetTime,
                                                  .ProducerEntityId = message.ProducerId,
                                                  .BonusAdditionalData = message.BonusAdditionalData,
                                                  .EntityId = message.BonusId});
}

void S_BonusLifecycle::ChangeEnd(const BonusUpdateDataNetworkMessage& message) {
  if (const Engine::Entity bonus = FindBonus(message.BonusId)) {
    // Only the end is overwritten; the bonus keeps its entity and its value.
    GetWorld().At<C_TargetTime>(bonus).TargetTime = message.TargetTime;
  } else {
    EngineLoggerUtils::Error(Name(), "Can not find bonus with id {} for update.", message.BonusId);
  }
}

void S_BonusLifecycle::Deactivate(const DeactivateBonusNetworkMessage& message) {
  if (const Engine::Entity bonus = FindBonus(message.BonusId)) {
    ServicesOf(GetWorld()).Get<BonusManager>()->RemoveBonus(bonus);
  } else {
    // There is no entity to read from, so the details for the log come from the message.
    const C_BonusData& data = message.BonusData;
    EngineLoggerUtils::Error(
        Name(), "Can not find bonus with id {} for remove. Bonus Data: Type={}, feature={}, value={}",
        message.BonusId, Engine::EnumName(data.BonusType), Engine::EnumName(data.BonusFeatureType),
        data.Value);
  }
}

Engine::Entity S_BonusLifecycle::FindBonus(int id) const {
  const Engine::Entity entity = ServicesOf(GetWorld()).Get<EntityRegistry>()->GetEntity(id);
  // An id may belong to an entity that is no bonus. The tag check turns it into null, so that
  // RemoveBonus is not called on it.
  return GetWorld().Has<C_BonusTag>(entity) ? entity : Engine::Entity();
}

}  // namespace Varnholt::Client
