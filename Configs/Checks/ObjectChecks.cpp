#include <set>

#include "Configs/Checks/MapChecks.h"
#include "Configs/Checks/MapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Common {
namespace {

// Each throws when the type of the object has no entry.
void NeedType(const GameConfig& config, const ResourceDepositConfig& object) {
  config.GameObjectConfigs.GetResourceDepositType(object.Type);
}
void NeedType(const GameConfig&, const DecorObjectConfig&) {}
void NeedType(const GameConfig& config, const WorkbenchConfig& object) {
  config.GameObjectConfigs.GetWorkbenchTypeConfig(object.ToolType);
}
void NeedType(const GameConfig& config, const ConverterConfig& object) {
  config.GameObjectConfigs.GetConverterTypeConfig(object.ConverterType);
}
void NeedType(const GameConfig& config, const ContractProviderConfig& object) {
  config.GameObjectConfigs.GetContractProviderTypeConfig(object.ContractProviderType);
}
void NeedType(const GameConfig& config, const MonsterConfig& object) {
  Need(config.UnitsTypeConfigs.GetMonsterTypeConfigByType(object.Type),
       "Monster type config for type={} not found", object.Type);
}
void NeedType(const GameConfig& config, const ObstacleConfig& object) {
  config.GameObjectConfigs.GetObstacleTypeConfig(object.Type);
}
void NeedType(const GameConfig& config, const StateableObstacleConfig& object) {
  config.GameObjectConfigs.GetStateableObstacleTypeConfig(object.Type);
}
void NeedType(const GameConfig& config, const OfferObjectConfig& object) {
  config.GameObjectConfigs.GetOfferObjectTypeConfig(object.Type);
}
void NeedType(const GameConfig& config, const MapChestConfig&) {
  if (config.GameObjectConfigs.Chest.Colliders.empty()) throw VarnholtException("Chests have no colliders");
}
void NeedType(const GameConfig& config, const LockableObjectConfig& object) {
  config.GameObjectConfigs.GetLockableObjectTypeConfig(object.Type);
  if (object.MonsterSpawner) NeedType(config, object.MonsterSpawner->MonsterConfig);
}
void NeedType(const GameConfig& config, const TeleportConfig& object) {
  config.GameObjectConfigs.GetTeleportTypeConfig(object.Type);
}
void NeedType(const GameConfig& config, const InteractionButtonConfig& object) {
  config.GameObjectConfigs.GetInteractionButtonConfig(object.Type);
}

template <class T>
bool MayFloat(const T& object) {
  if constexpr (std::is_same_v<T, DecorObjectConfig>) return IsFreeDecor(object.Type);
  return false;
}

void CheckConverter(const GameConfig& config, const std::string& place, const ConverterConfig& converter,
                    Problems& problems) {
  const ConverterTypeConfig* const type = FindLast(
      config.GameObjectConfigs.Converters, &ConverterTypeConfig::ConverterType, converter.ConverterType);
  if (type && converter.RequirementAmount.size() != type->Contract.Requirements.size()) {
    problems.Add(place, "RequirementAmount needs a number for each requirement of the contract");
  }
  const auto isAmount = [](int amount) { return amount > 0; };
  if (!isAmount(converter.RewardAmount) || converter.RequirementAmount.empty() ||
      !std::all_of(converter.RequirementAmount.begin(), converter.RequirementAmount.end(), isAmount)) {
    problems.Add(place, "RewardAmount and every RequirementAmount must be more than 0");
  }
}

void CheckGenerator(const MapConfig& map, const std::string& place, const LockableObjectConfig& object,
                    Problems& problems) {
  if (!object.DepositGenerator) return;
  for (const int id : object.DepositGenerator->GeneratedDepositList) {
    const ResourceDepositConfig* const deposit =
        FindFirst(map.ResourceDeposits, &ResourceDepositConfig::Id, id);
    if (!deposit || !deposit->Coords.IsNeighborOf(object.Coords)) {
      problems.Add(place, "DepositGenerator: deposit {} must stand on a neighbouring hex", id);
    }
  }
}

void CheckShield(const MapConfig& map, const std::string& place, const MonsterConfig& monster,
                 Problems& problems) {
  for (const int id : monster.ShieldDepositIds) {
    if (!FindFirst(map.ResourceDeposits, &ResourceDepositConfig::Id, id)) {
      problems.Add(place, "ShieldDepositIds: there is no deposit {}", id);
    }
  }
}

void CheckTarget(const GameConfig& config, const std::string& place, const TeleportConfig& teleport,
                 Problems& problems) {
  problems.Try(place, [&] {
    const FullIdTag& target = teleport.TargetSpawnPoint;
    if (!config.GetMapConfig(target.MapId).GetHeroSpawnPoint(target)) {
      problems.Add(place, "TargetSpawnPoint: there is no hero spawn point {}", target.ToString());
    }
  });
}

}  // namespace

void CheckObjects(const MapConfig& map, const GameConfig& config, Problems& problems) {
  VisitObjects(map, [&](const std::string& place, const auto& object) {
    if (!map.GetHexConfig(object.Coords) && !MayFloat(object)) {
      problems.Add(place, "there is no hex {}", object.Coords.ToText());
    }
    problems.Try(place, [&] { NeedType(config, object); });
  });
  VisitObjectLists(map, [&](std::string_view kind, const auto& list) {
    if constexpr (requires { list.front().Id; }) {
      std::set<int> ids;
      for (const auto& object : list) {
        if (object.Id < 0)
          problems.Add(PlaceOf(map, kind, object), "Id must be stated");
        else if (!ids.insert(object.Id).second)
          problems.Add(PlaceOf(map, kind, object), "the Id is taken");
      }
    }
  });
}

void CheckLinks(const MapConfig& map, const GameConfig& config, Problems& problems) {
  for (const ConverterConfig& converter : map.Converters) {
    CheckConverter(config, PlaceOf(map, "converter", converter), converter, problems);
  }
  for (const ContractProviderConfig& provider : map.ContractProviders) {
    if (provider.Contracts.empty()) {
      problems.Add(PlaceOf(map, "contract provider", provider), "it needs at least one contract");
    }
  }
  for (const LockableObjectConfig& object : map.LockableObjects) {
    CheckGenerator(map, PlaceOf(map, "lockable object", object), object, problems);
  }
  for (const MonsterConfig& monster : map.Monsters) {
    CheckShield(map, PlaceOf(map, "monster", monster), monster, problems);
  }
  for (const TeleportConfig& teleport : map.Teleports) {
    CheckTarget(config, PlaceOf(map, "teleport", teleport), teleport, problems);
  }
}

}  // namespace Varnholt::Common
