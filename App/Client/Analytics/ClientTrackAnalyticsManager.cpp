/*
 * Sends an analytics event with the new level when the hero's HeroLevel item changes. SetWorld
 * subscribes to the hero's inventory and keeps the subscription in _levelChanges, which Reset
 * empties.
 */
#include "App/Client/Analytics/ClientTrackAnalyticsManager.h"

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Hero.h"
#include "Engine/Ecs/World.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

void ClientTrackAnalyticsManager::SetWorld(Engine::World& world) {
  const C_Inventory* const hero = world.Get<C_Inventory>(world.TrySingleEntity<C_HeroTag>());
  if (!hero) return;
  // Copied into the handler, so events of this subscription carry the restart amount as it was
  // when the world was set.
  const int riftAmount = world.Single<C_TimeRiftFeatureData>().RestartAmount;
  _levelChanges = hero->Inventory->OnItemChange.Subscribe([riftAmount](ItemType type, int level) {
    if (type != ItemType::HeroLevel) return;
    ManagerFactory::Get<AnalyticsController>().SendEvent(
        HeroLevelParamContainer{.HeroLevel = level, .RiftAmount = riftAmount});
  });
}

}  // namespace Varnholt::Client
