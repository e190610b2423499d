#pragma once

#include "App/Common/Systems/S_MessageBase.h"

namespace Varnholt::Common {
struct ActivateBonusNetworkMessage;
struct BonusUpdateDataNetworkMessage;
struct DeactivateBonusNetworkMessage;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// Keeps the client's bonuses as the server says.
class S_BonusLifecycle final : public Common::S_MessageBase {
  void OnCreate() override;

  void Activate(const Common::ActivateBonusNetworkMessage& message);
  void ChangeEnd(const Common::BonusUpdateDataNetworkMessage& message);
  void Deactivate(const Common::DeactivateBonusNetworkMessage& message);
  // Null when there is no such bonus.
  Engine::Entity FindBonus(int id) const;
};

}  // namespace Varnholt::Client
