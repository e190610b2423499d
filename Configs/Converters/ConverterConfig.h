#pragma once

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Contracts/ContractConfig.h"
#include "Configs/Maps/PlacementConfig.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(ConverterType, WoodToPlanks = 0, ScarletiteToIngot = 1, GreenGemToGreenIngot = 2,
               Printer3D_bomb = 3, Printer3D_grenade = 4);

// Turns one resource into another, by one contract again and again.
struct ConverterTypeConfig : CollidersConfig {
  static const Engine::Record& Description();
  Common::ConverterType ConverterType = Common::ConverterType::WoodToPlanks;
  Common::ContractKind ContractKind = Common::ContractKind::Single;
  ContractConfig Contract;
  ConverterResourcesPurchaseConfig ResourcePurchasingConfig;
};

struct ConverterConfig : PlacementConfig {
  static const Engine::Record& Description();
  // Unique on the map; saves know the object by it.
  int Id = 0;
  Common::ConverterType ConverterType = Common::ConverterType::WoodToPlanks;
  int RewardAmount = 0;
  // One for each requirement of the contract.
  std::vector<int> RequirementAmount;

  // The contract of the type, with these amounts.
  ContractConfig ContractFor(const ConverterTypeConfig& type) const;
};

}  // namespace Varnholt::Common
