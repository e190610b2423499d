#pragma once

#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(ContractKind, Single = 0, TierSequence = 1, OneTime = 2);

// Something made out of something else.
struct ContractConfig {
  static const Engine::Record& Description();

  ItemAmountSerializable Reward;
  ItemAmounts Requirements;
  // In seconds.
  float Duration = 0;

  Engine::TimeSpan ContractDurationTimeSpan() const { return Engine::TimeSpan::FromSeconds(Duration); }
  std::vector<ItemAmount> GetRequirementsForNContracts(int count) const;
  // The types of the requirements, then the reward's.
  std::vector<ItemType> GetContractItemTypes() const;
  // Throws unless there is exactly one.
  const ItemAmountSerializable& GetSingleRequirement() const;
};

// What the missing part of a contract costs.
struct ConverterResourcesPurchaseConfig {
  static const Engine::Record& Description();

  int DefaultResourceCountByHardCurrency = 0;
  int DefaultResourceCountByAds = 0;
  // Changes nothing: the price is CommonPrices.AdsSkipPrice.
  ItemAmountSerializable HardCurrencyPrice;
  int AdditionalCountPerLevel = 0;
};

}  // namespace Varnholt::Common
