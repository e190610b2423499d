#pragma once

#include "App/Common/Bonuses/BonusManager.h"

namespace Varnholt::Server {

class ServerBonusManager final : public Common::BonusManager, public Common::IServerResettableModule {
 public:
  using BaseService = Common::BonusManager;
  void Reset() override { BonusManager::Reset(); }
};

}  // namespace Varnholt::Server
