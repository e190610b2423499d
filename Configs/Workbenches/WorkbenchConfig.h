#pragma once

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Contracts/ContractConfig.h"
#include "Configs/Items/FullIdTag.h"
#include "Configs/Maps/PlacementConfig.h"
#include "Configs/Tools/ToolType.h"

namespace Varnholt::Common {

// Makes a tool better, contract by contract. The amount of a reward is the tier that it gives.
struct WorkbenchTypeConfig : CollidersConfig {
  static const Engine::Record& Description();

  Common::ToolType ToolType = Common::ToolType::None;
  Common::ContractKind ContractKind = Common::ContractKind::TierSequence;
  std::vector<ContractConfig> Contracts;

  int ContractsCount() const { return static_cast<int>(Contracts.size()); }
  // The nearest when there is none with this index.
  const ContractConfig& GetContract(int index) const;
  // The index of the contract for the tier, or of the last.
  int GetContractForRewardTierOrLast(int tier) const;
};

struct WorkbenchConfig : PlacementConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag{.ObjectType = ObjectType::ContractProvider};
  Common::ToolType ToolType = Common::ToolType::None;
};

// How the price of missing resources grows.
struct WorkbenchResourcePurchaseCoefficientsConfig {
  static const Engine::Record& Description();

  // One for each level.
  std::vector<float> Coefficients{1};
  // Changes nothing: the price is CommonPrices.AdsSkipPrice.
  ItemAmountSerializable HardCurrencyPrice;

  // The nearest when there is none for this level.
  float GetCoefficientByLevel(int level) const;
};

}  // namespace Varnholt::Common
