#pragma once

#include <string>
#include <vector>

#include "App/Common/Components/Identity.h"
#include "Configs/Contracts/ContractConfig.h"
#include "Configs/Sounds/SoundType.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

struct ContractProviderConfig;
struct ContractProviderTypeConfig;
struct ConverterConfig;
struct ConverterTypeConfig;
struct WorkbenchConfig;
struct WorkbenchTypeConfig;

struct C_ContractProviderTag {};
struct C_ConverterTag {};
struct C_WorkbenchTag {};
struct C_ContractProviderConfig {
  const ContractProviderConfig* Config = nullptr;
};
struct C_ContractProviderTypeConfig {
  const ContractProviderTypeConfig* TypeConfig = nullptr;
};
struct C_ConverterConfig {
  const ConverterConfig* Config = nullptr;
};
struct C_ConverterTypeConfig {
  const ConverterTypeConfig* TypeConfig = nullptr;
};
struct C_WorkbenchConfig {
  const WorkbenchConfig* Config = nullptr;
};
struct C_WorkbenchTypeConfig {
  const WorkbenchTypeConfig* TypeConfig = nullptr;
};

struct C_ContractProvider {
  static const Engine::Record& Description();
  Common::ContractKind ContractKind = Common::ContractKind::Single;
  SoundType PlaySoundType{};
};
// The contracts that a workshop offers, in their order.
struct C_Contracts {
  std::vector<const ContractConfig*> Configs;
};
// A converter's own contract: that of its type, with other amounts.
struct C_ConverterContract {
  ContractConfig Contract;
};
struct C_CurrentContract {
  static const Engine::Record& Description();
  const ContractConfig* Config = nullptr;
  int Idx = 0;
};
struct C_LastFinishedContract {
  static const Engine::Record& Description();
  int Idx = 0;
};
// On while a contract runs.
struct C_ContractProcess {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  ProcessState State = ProcessState::JustStarted;
  Engine::DateTime Time;
};
struct C_ContractProcessAvailableTag {
  static constexpr auto Kind = Engine::Enableable;
};
// The workshop belongs to another map, and is here only so that its contract can end.
struct C_ContractProcessFromOtherMapTag {};
struct C_WasCompletedContracts {
  static constexpr auto Kind = Engine::Enableable;
};
// The workshop stands on this map and can be seen.
struct C_RenderedAspect {};
// The map that a workshop belongs to; on the raids entity, the one to return to.
struct C_MainMapId {
  static const Engine::Record& Description();
  std::string MapId;
};

// What the hero can buy instead of gathering it.
struct C_ResourcePurchasing {
  static const Engine::Record& Description();
  ItemAmount PurchaseByHardCurrency;
  ItemAmount PurchaseByAds;
  ItemAmount Price;
  friend bool operator==(const C_ResourcePurchasing&, const C_ResourcePurchasing&) = default;
};
struct C_ResourcePurchasingAnimation {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  bool IsUseHardCurrency = false;
  Common::ItemAmount ItemAmount;
};

}  // namespace Varnholt::Common
