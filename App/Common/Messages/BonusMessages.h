#pragma once

#include <memory>

#include "App/Common/Components/Bonuses.h"
#include "App/Common/Messages/Message.h"

namespace Varnholt::Common {

struct AddBonusRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::BonusType BonusType{};
  Common::BonusFeatureType BonusFeatureType = Common::BonusFeatureType::None;
  float Value = 0;
  float DurationInSeconds = 0;
  int ProducerEntityId = Unset;
  bool IsSavable = false;
};
struct RemoveAllBonusesForProducerRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::BonusType BonusType{};
  int ProducerEntityId = Unset;
};

struct ActivateBonusNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int BonusId = Unset;
  // The entity that has the bonus.
  int ParentId = Unset;
  Common::BonusType BonusType{};
  Common::BonusFeatureType BonusFeatureType = Common::BonusFeatureType::None;
  float Value = 0;
  Engine::DateTime TargetTime;
  // The entity that gave the bonus.
  int ProducerId = Unset;
  std::shared_ptr<const IBonusAdditionalData> BonusAdditionalData;
};
// The bonus lasts longer than planned.
struct BonusUpdateDataNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int BonusId = Unset;
  Engine::DateTime TargetTime;
};
struct DeactivateBonusNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int BonusId = Unset;
  C_BonusData BonusData;
};

DESCRIBED_ENUM(PurchaseType, None = 0, HardCurrency = 1, Advertising = 2, Reward = 3);

// For a while the hero gathers twice as much.
struct EnableDoubleGatherNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};
struct DoubleGatherRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::PurchaseType PurchaseType = Common::PurchaseType::None;
};
struct ActivateDoubleGatherNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::PurchaseType PurchaseType = Common::PurchaseType::None;
};

}  // namespace Varnholt::Common
