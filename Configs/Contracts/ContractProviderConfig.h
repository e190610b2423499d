#pragma once

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Contracts/ContractConfig.h"
#include "Configs/Maps/PlacementConfig.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(ContractProviderType, Smuggler = 0);

struct ContractProviderTypeConfig : CollidersConfig {
  static const Engine::Record& Description();
  Common::ContractProviderType ContractProviderType = Common::ContractProviderType::Smuggler;
  // Changes nothing: traders sell only what their contracts say.
  ConverterResourcesPurchaseConfig ResourcePurchasingConfig;
};

// Offers contracts of its own.
struct ContractProviderConfig : PlacementConfig {
  static const Engine::Record& Description();
  // Unique on the map; saves know the object by it.
  int Id = 0;
  Common::ContractProviderType ContractProviderType = Common::ContractProviderType::Smuggler;
  Common::ContractKind ContractKind = Common::ContractKind::OneTime;
  std::vector<ContractConfig> Contracts;
};

}  // namespace Varnholt::Common
