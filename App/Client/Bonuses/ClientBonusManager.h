#pragma once

#include "App/Common/Bonuses/BonusManager.h"

namespace Varnholt::Client {

class ClientBonusManager final : public Common::BonusManager, public Common::IClientResettableModule {
 public:
  using BaseService = Common::BonusManager;
  void Reset() override { BonusManager::Reset(); }

  // When the bonus ends, in UTC. Unset when the owner has no such bonus, or it has no end. Without an owner,
  // all bonuses count.
  Engine::DateTime GetBonusTargetTime(Common::BonusFeatureType feature, Common::BonusType type,
                                      Engine::Entity owner = {}) const;
};

}  // namespace Varnholt::Client
