#pragma once

#include "App/Common/Bonuses/BonusManager.h"

namespace Varnholt::Server {

// Each new bonus is saved and told to the client, and so is its end.
class ServerBonusManager final : public Common::BonusManager, public Common::IServerResettableModule {
 public:
  using BaseService = Common::BonusManager;
  void Reset() override { BonusManager::Reset(); }

 private:
  void DoAddBonus(Engine::Entity bonus) override;
  void DoRemoveBonus(Engine::Entity bonus) override;
};

}  // namespace Varnholt::Server
