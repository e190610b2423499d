#pragma once

#include "App/Common/Bonuses/BonusManager.h"

namespace Varnholt::Client {

class ClientBonusManager final : public Common::BonusManager, public Common::IClientResettableModule {
 public:
  using BaseService = Common::BonusManager;
  void Reset() override { BonusManager::Reset(); }
};

}  // namespace Varnholt::Client
