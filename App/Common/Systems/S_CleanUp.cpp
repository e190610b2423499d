/*
 * Clears away what an update leaves behind: dead monsters, ids of destroyed entities, the list of
 * statistic changes and tags that are switched off but stay on their entities. S_UnregisterEntity
 * runs after S_RemoveUnits, so that it comes to the monsters destroyed in the same update.
 */
#include "App/Common/Systems/S_CleanUp.h"

#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Components/Statistics.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

void S_UnregisterEntity::OnCreate() {
  _registry = &ServicesOf(GetWorld()).Need<EntityRegistry>();
}

void S_UnregisterEntity::OnUpdate() {
  // An id without its companion tag marks an entity that has been destroyed.
  for (auto [entity, id] : GetWorld().Query<const C_EntityId>().None<C_EntityIdCleanupTag>()) {
    _registry->UnregisterEntity(id.EntityId, entity);
    // Keeps the entity from being unregistered again in the next update.
    GetWorld().Remove<C_EntityId>(entity);
  }
}

void S_RemoveUnits::OnUpdate() {
  for (auto [entity] :
       GetWorld().Query<>().With<C_RemoveMonsterAfterDeath, C_CanRespawn>().None<C_IsAlive>()) {
    GetWorld().Destroy(entity);
  }
}

void S_StatisticChangesCleanUp::OnCreate() {
  // OnUpdate asks for the single container, so there has to be one.
  Require<C_StatisticsContainerTag>();
}

void S_StatisticChangesCleanUp::OnUpdate() {
  GetWorld().Single<CS_StatisticChange>().clear();
  GetWorld().Enable<C_StatisticChangedTag>(GetWorld().SingleEntity<C_StatisticsContainerTag>(), false);
}

void S_CleanUpOfferPurchasedTag::OnUpdate() {
  for (auto [entity] : GetWorld().Query<>().With<C_OfferTag, C_PurchasedOfferTag>()) {
    GetWorld().Enable<C_PurchasedOfferTag>(entity, false);
  }
}

}  // namespace Varnholt::Common
