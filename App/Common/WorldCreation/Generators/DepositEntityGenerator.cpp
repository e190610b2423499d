#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// What is left of a deposit. Those that grow back are full whenever the game starts.
void AddYield(MapObjectBuilder& deposit, const ResourceDepositTypeConfig& type,
              const NonRecoverableDepositSerializable* saved) {
  if (type.NonRecoverable) {
    deposit.Add(C_NonRecoverableResourceDepositTag{});
  } else {
    deposit.Add(C_RespawnTime{{type.RespawnTime}});
  }
  const auto fullHealth = static_cast<float>(type.MaxHealth);
  const bool isUsed = type.NonRecoverable && saved && saved->Hp < fullHealth;
  deposit.Add(
      C_HealthPoints{isUsed ? saved->Hp : fullHealth},
      C_ResourceDepositPartialDamage{isUsed ? saved->PartialDamage : 0},
      C_ResourceDepositRemainingResourceAmount{isUsed ? saved->RemainingResourceAmount : type.MaxAmount},
      C_ResourceAmountBonusCount{});
  // What is left belongs to a whole of this size, and changes with it once the hero's bonuses count.
  const int whole = isUsed ? saved->MaxResourceAmount : type.MaxAmount;
  deposit.Add(C_MaxResourceAmount{{.Base = type.MaxAmount, .Value = whole}}, C_LootMultiplier{{1}},
              C_CalculatableValueDirtyTag{});
  deposit.Add(std::vector<CS_Bonuses>{}, C_BonusesCleanupTag{});
}

// The machine that brings the deposit back, or null.
const LockableObjectConfig* FindGenerator(const MapConfig& map, int depositId) {
  const auto generates = [&](const LockableObjectConfig& object) {
    if (!object.DepositGenerator) return false;
    const std::vector<int>& ids = object.DepositGenerator->GeneratedDepositList;
    return std::find(ids.begin(), ids.end(), depositId) != ids.end();
  };
  return FindFirst(map.LockableObjects, generates, true);
}

// The deposit appears with its hex, and once its machine works.
void ShowOrHide(MapObjectBuilder& deposit, const MapEntityGeneratorParameters& parameters,
                const ResourceDepositConfig& config) {
  const LockableObjectConfig* const generator = FindGenerator(parameters.MapConfig, config.Id);
  if (!generator) {
    deposit.ShowWithHex(config.Coords);
    return;
  }
  deposit.Add(C_OnDemandRestoreResourceDepositTag{});
  deposit.AddOff(C_DepositRestoreRequest{});
  const LockableObjectSerializable* const saved =
      FindIn(parameters.GameSerializable.GameWorld.LockableObjectsById, generator->FullIdTag.Id);
  if (saved && saved->IsUnlocked && saved->IsTurnedOn) {
    deposit.ShowWithHex(config.Coords);
    return;
  }
  std::vector<ItemAmount> requirements;
  const int hexId = config.Coords.ToId();
  if (!IsOpen(parameters.World, parameters.Hexes.Find(hexId))) requirements.push_back(HexRequirement(hexId));
  requirements.push_back({ItemType::LockableObjectUnlocked, std::atoi(generator->FullIdTag.Id.c_str())});
  deposit.HideUntil(requirements);
  // The server watches these requirements only from when the machine is unlocked: one that was turned off
  // counts as open.
  parameters.World.Remove<C_ShowTrackTag>(deposit);
}

void CreateDeposit(const MapEntityGeneratorParameters& parameters, const ResourceDepositConfig& config,
                   Engine::Entity hex) {
  const ResourceDepositTypeConfig& type =
      parameters.GameConfig.GameObjectConfigs.GetResourceDepositType(config.Type);
  const WorldSerializable& save = parameters.GameSerializable.GameWorld;

  MapObjectBuilder deposit(parameters);
  const int id = deposit.Register(save.GetDepositsById(config.Id));
  deposit.SetName(fmt::format("depositEntity{}_{}:{}", config.Coords.X, config.Coords.Y, id));
  deposit.Add(C_ResourceDepositTag{}, C_ActiveObjectTag{}, C_AttackableTag{},
              C_ResourceDepositConfig{&config}, C_ResourceDepositTypeConfig{&type});
  deposit.Add(C_ResourceDepositTypeConfigStruct{.ColliderDataRadius = type.ColliderData.Radius,
                                                .MaxHealth = static_cast<float>(type.MaxHealth),
                                                .RespawnTime = type.RespawnTime,
                                                .MaxAmount = type.MaxAmount});
  deposit.AddOff(C_WaitViewTag{}, C_GoldDepositTag{}, C_ResourceDepositLastInteractionTime{});
  AddYield(deposit, type, FindIn(save.NonRecoverableDepositsById, config.Id));
  deposit.Place(config.Transform());
  deposit.SetColliders({type.ColliderData});
  deposit.StandOn(hex);
  ShowOrHide(deposit, parameters, config);
  deposit.RestoreBonuses();
  deposit.SaveIfNew();
}

}  // namespace

void DepositEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  C_DepositPostProcessors rules;
  rules.PostProcessors.AddTypeWithPriority(DepositRestorePostProcessorType::GoldDefault, 0);
  rules.GoldIncreaseInPercent = parameters.GameConfig.GearsConfig.GoldDepositIncreaseValueInPercent;
  EntityBuilder(parameters.World, "DepositPostProcessors").Add(std::move(rules));

  for (const ResourceDepositConfig& config : parameters.MapConfig.ResourceDeposits) {
    const Engine::Entity hex = FindHex(parameters, "Deposit", config.Id, config.Coords);
    if (hex) CreateDeposit(parameters, config, hex);
  }
}

}  // namespace Varnholt::Common
