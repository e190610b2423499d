/*
 * Finds an activated bonus by feature, type and owner and reads the end from its C_TargetTime, or
 * returns a default DateTime when there is none.
 */
#include "App/Client/Bonuses/ClientBonusManager.h"

#include "App/Common/Components/Identity.h"

namespace Varnholt::Client {

Engine::DateTime ClientBonusManager::GetBonusTargetTime(Common::BonusFeatureType feature,
                                                        Common::BonusType type, Engine::Entity owner) const {
  const Engine::Entity bonus = TryGetFeaturedBonusActivated(feature, type, owner);
  return bonus ? GetWorld()->At<Common::C_TargetTime>(bonus).TargetTime : Engine::DateTime();
}

}  // namespace Varnholt::Client
