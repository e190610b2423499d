#include "Configs/Checks/ContractChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

std::string PlaceOf(const WorkbenchTypeConfig& workbench) {
  return fmt::format("GameObjectConfigs.Workbenches: {}", Engine::EnumName(workbench.ToolType));
}

std::string PlaceOf(const ConverterTypeConfig& converter) {
  return fmt::format("GameObjectConfigs.Converters: {}", Engine::EnumName(converter.ConverterType));
}

// The panel has pictures and amounts, but no words for a token or for land.
void CheckRequirements(const std::string& place, const ContractConfig& contract, Problems& problems) {
  std::set<ItemType> asked;
  for (const ItemAmountSerializable& requirement : contract.Requirements) {
    const ItemType type = requirement.ItemType;
    const std::string where = fmt::format("{}: Requirements: {}", place, Engine::EnumName(type));
    if (type != ItemType::HeroLevel && !StaticCaches::IsItem(StaticCaches::ResourceItems, type))
      problems.Add(where, "a contract asks for goods of the backpack, like Wood, or for a HeroLevel");
    if (!asked.insert(type).second) problems.Add(where, "it can only be asked for once");
  }
}

void CheckAmounts(const std::string& place, const ContractConfig& contract, Problems& problems) {
  for (const ItemAmountSerializable& requirement : contract.Requirements) {
    if (requirement.Amount <= 0)
      problems.Add(place, "Requirements: {}: Amount must be more than 0",
                   Engine::EnumName(requirement.ItemType));
  }
}

constexpr std::string_view OneTimeFault = "only contract providers have the ContractKind OneTime";
constexpr std::string_view TierSequenceFault = "only workbenches have the ContractKind TierSequence";

void CheckWorkbench(const WorkbenchTypeConfig& workbench, Problems& problems) {
  const std::string place = PlaceOf(workbench);
  if (workbench.ContractKind == ContractKind::OneTime) problems.Add(place, OneTimeFault);
  int tier = 0;
  for (const ContractConfig& contract : workbench.Contracts) {
    const ItemAmountSerializable& reward = contract.Reward;
    ++tier;
    if (reward.ItemType != ToItemType(workbench.ToolType) || reward.Amount != tier)
      problems.Add(place,
                   "the Reward of contract {} must be {} with the Amount {}: for goods take a converter",
                   tier - 1, Engine::EnumName(workbench.ToolType), tier);
    CheckAmounts(place, contract, problems);
  }
}

void CheckContractsOf(const GameConfig& config, const std::string& place, const WorkbenchConfig& workbench,
                      Problems& problems) {
  const WorkbenchTypeConfig* const type =
      FindLast(config.GameObjectConfigs.Workbenches, &WorkbenchTypeConfig::ToolType, workbench.ToolType);
  if (type && type->Contracts.empty()) problems.Add(place, "its type needs Contracts");
}

void CheckConverterType(const ConverterTypeConfig& converter, Problems& problems) {
  const std::string place = PlaceOf(converter);
  if (converter.ContractKind == ContractKind::TierSequence) problems.Add(place, TierSequenceFault);
  if (converter.ContractKind == ContractKind::OneTime) problems.Add(place, OneTimeFault);
  if (TraitsOf(converter.Contract.Reward.ItemType).IsHadOnce)
    problems.Add(place, "its Reward is made again and again, so it must be something that can be counted");
}

void CheckConverter(const GameConfig& config, const std::string& place, const ConverterConfig& converter,
                    Problems& problems) {
  const ConverterTypeConfig* const type = FindLast(
      config.GameObjectConfigs.Converters, &ConverterTypeConfig::ConverterType, converter.ConverterType);
  if (type && converter.RequirementAmount.size() != type->Contract.Requirements.size()) {
    problems.Add(place, "RequirementAmount needs a number for each requirement of the contract");
  }
  const auto isAmount = [](int amount) { return amount > 0; };
  if (!isAmount(converter.RewardAmount) || !std::ranges::all_of(converter.RequirementAmount, isAmount)) {
    problems.Add(place, "RewardAmount and every RequirementAmount must be more than 0");
  }
}

void CheckTrader(const std::string& place, const ContractProviderConfig& trader, Problems& problems) {
  if (trader.Contracts.size() != 1)
    problems.Add(place, "it needs one contract, and never gets to a second one");
  if (trader.ContractKind == ContractKind::TierSequence) problems.Add(place, TierSequenceFault);
  for (const ContractConfig& contract : trader.Contracts) CheckAmounts(place, contract, problems);
}

}  // namespace

void VisitContracts(const GameConfig& config,
                    const std::function<void(const std::string&, const ContractConfig&)>& visit) {
  for (const ConverterTypeConfig& type : config.GameObjectConfigs.Converters)
    visit(PlaceOf(type), type.Contract);
  for (const WorkbenchTypeConfig& workbench : config.GameObjectConfigs.Workbenches) {
    for (const ContractConfig& contract : workbench.Contracts) visit(PlaceOf(workbench), contract);
  }
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const ContractProviderConfig& trader : map->ContractProviders) {
      for (const ContractConfig& contract : trader.Contracts)
        visit(PlaceOf(*map, "contract provider", trader), contract);
    }
  }
}

void CheckContracts(const GameConfig& config, Problems& problems) {
  VisitContracts(config, [&](const std::string& place, const ContractConfig& contract) {
    CheckRequirements(place, contract, problems);
  });
  for (const WorkbenchTypeConfig& workbench : config.GameObjectConfigs.Workbenches)
    CheckWorkbench(workbench, problems);
  for (const ConverterTypeConfig& converter : config.GameObjectConfigs.Converters)
    CheckConverterType(converter, problems);
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const WorkbenchConfig& workbench : map->Workbenches)
      CheckContractsOf(config, PlaceOf(*map, "workbench", workbench), workbench, problems);
    for (const ConverterConfig& converter : map->Converters)
      CheckConverter(config, PlaceOf(*map, "converter", converter), converter, problems);
    for (const ContractProviderConfig& trader : map->ContractProviders)
      CheckTrader(PlaceOf(*map, "contract provider", trader), trader, problems);
  }
}

}  // namespace Varnholt::Common
