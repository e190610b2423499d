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
// What is offered, in order.
struct C_Contracts {
  std::vector<const ContractConfig*> Configs;
};
// A converter's own: that of its type, with other amounts.
struct C_ConverterContract {
  ContractConfig Contract;
};
struct C_CurrentContract {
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
// Belongs to another map, and is here only so that its contract can end.
struct C_ContractProcessFromOtherMapTag {};
struct C_WasCompletedContracts {
  static constexpr auto Kind = Engine::Enableable;
};
// Stands on this map and can be seen.
struct C_RenderedAspect {};
// The map that a workshop belongs to; on the raids entity, the one to return to.
struct C_MainMapId {
  static const Engine::Record& Description();
  std::string MapId;
};

// What can be bought instead of gathered.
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
