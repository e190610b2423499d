#include "Configs/Checks/TypeChecks.h"

#include <algorithm>
#include <cmath>

#include "Configs/Checks/Problems.h"
#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/GameConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Vocabulary/ColliderOverlaps.h"

namespace Varnholt::Common {
namespace {

// Why the monster could never hurt the hero who comes to it. Empty when it can, or is not meant to.
std::string FindWhatLacksToHurt(const MonsterTypeConfig& monster) {
  const AttackConfig& attack = monster.AttackConfig;
  const bool isRanged = monster.AttackType == MonsterAttackType::Ranged;
  const bool goesOn =
      monster.AttackType == MonsterAttackType::Cast || monster.AttackType == MonsterAttackType::Deal;
  // Its body keeps him away.
  const float body = monster.ColliderData.Radius;
  if (isRanged && !monster.RangedAttackConfig) return "a RangedAttackConfig";
  if (attack.Damage <= 0 || monster.AttentionRange <= 0) return "";
  if (goesOn && (attack.AttackTime <= 0 || attack.HitCooldown <= 0))
    return "an AttackTime and a HitCooldown of more than 0";
  if (monster.AttackDistance <= body) return "an AttackDistance beyond its body";
  return isRanged || attack.HitDistance > body ? "" : "a HitDistance beyond its body";
}

void CheckMonsters(const std::vector<MonsterTypeConfig>& monsters, Problems& problems) {
  constexpr std::string_view Place = "UnitsTypeConfigs.Monsters";
  CheckKinds(Place, monsters, &MonsterTypeConfig::Type, problems);
  for (const MonsterTypeConfig& monster : monsters) {
    if (monster.Speed > 0 && monster.ColliderData.Type != ColliderType::Circle)
      problems.Add(Place, "{}: only a body that is a Circle can walk", Engine::EnumName(monster.Type));
    const std::string lack = FindWhatLacksToHurt(monster);
    if (!lack.empty())
      problems.Add(Place, "{} is {}, so it needs {}", Engine::EnumName(monster.Type),
                   Engine::EnumName(monster.AttackType), lack);
  }
}

void CheckDeposits(const GameConfig& config, Problems& problems) {
  const std::vector<ResourceDepositTypeConfig>& deposits = config.GameObjectConfigs.ResourceDeposits;
  const auto isForBeginners = [](const ResourceDepositTypeConfig& type) {
    return (type.ToolType == ToolType::Axe || type.ToolType == ToolType::Pickaxe) && type.MinToolLevel <= 1;
  };
  if (config.ShopConfig.HasBlock(ShopBlockType::DailyDeals) &&
      std::none_of(deposits.begin(), deposits.end(), isForBeginners)) {
    problems.Add("GameObjectConfigs.ResourceDeposits", "daily deals need one for the first axe or pickaxe");
  }
  for (const ResourceDepositTypeConfig& type : deposits) {
    if (type.ToolType == ToolType::None)
      problems.Add("GameObjectConfigs.ResourceDeposits", "{} needs the ToolType that works it",
                   Engine::EnumName(type.Type));
  }
}

void CheckTools(const std::vector<ToolConfig>& tools, Problems& problems) {
  for (const ToolConfig& tool : tools) {
    float before = 0;
    for (size_t tier = 0; tier < tool.Tiers.size(); ++tier) {
      const float damage = tool.Tiers[tier].Damage;
      if (damage <= before || damage != std::trunc(damage))
        problems.Add(fmt::format("ToolsConfig: {}: tier {}", Engine::EnumName(tool.ToolType), tier),
                     "Damage must be a whole number, and more than {}", before);
      before = damage;
    }
  }
}

// Chests and buttons have no size, which would shrink an offset or a rectangle to nothing.
void CheckSizelessColliders(std::string_view place, const CollidersConfig& type, Problems& problems) {
  for (const ColliderConfig& collider : type.Colliders) {
    if (collider.Type != ColliderType::Circle || collider.Offset != glm::vec3(0)) {
      problems.Add(place, "only circles without offset block the way here");
    }
  }
}

// Whether the hero, who stops at the body, gets as far as the rim of the area.
bool CanTouch(const InteractionAreaConfig& area, const std::vector<ColliderConfig>& body, float heroRadius) {
  constexpr int Steps = 36;
  const C_Transform object;
  const ColliderData zone = GetInteractionAreaColliderData(object, area);
  const glm::vec3 way(0, 0, zone.WidthOrRadius + heroRadius);
  for (int i = 0; i < Steps; ++i) {
    const glm::vec3 hero = zone.Transform.Position + RotationY(360.0f * i / Steps) * way;
    const auto isInTheWay = [&](const ColliderConfig& part) {
      return PushOut(hero, heroRadius, GetColliderData(part, object)).has_value();
    };
    if (std::none_of(body.begin(), body.end(), isInTheWay)) return true;
  }
  return false;
}

class InteractionAreaCheck {
 public:
  InteractionAreaCheck(const GameConfig& config, Problems& problems)
      : _heroRadius(config.HeroConfig.ColliderData.Radius), _problems(problems) {}

  void Check(const std::string& place, const CollidersConfig& type, std::vector<ColliderConfig> body) {
    if (!CanTouch(type.InteractionArea, body, _heroRadius))
      _problems.Add(place + ".InteractionArea",
                    "nobody can touch it within the object's body: it needs a DistanceFromObjectCenter");
  }
  template <class T, class Kind>
  void Check(std::string_view list, const std::vector<T>& types, Kind T::*kind) {
    for (const T& type : types) {
      std::vector<ColliderConfig> body = type.Colliders;
      if constexpr (requires { type.AdditionalLockedStateCollider; })
        body.insert(body.end(), type.AdditionalLockedStateCollider.begin(),
                    type.AdditionalLockedStateCollider.end());
      Check(fmt::format("GameObjectConfigs.{}: {}", list, Engine::EnumName(type.*kind)), type, body);
    }
  }

 private:
  float _heroRadius;
  Problems& _problems;
};

void CheckInteractionAreas(const GameConfig& config, Problems& problems) {
  const GameObjectConfigs& types = config.GameObjectConfigs;
  InteractionAreaCheck areas(config, problems);
  areas.Check("GameObjectConfigs.Chest", types.Chest, types.Chest.Colliders);
  areas.Check("Workbenches", types.Workbenches, &WorkbenchTypeConfig::ToolType);
  areas.Check("Converters", types.Converters, &ConverterTypeConfig::ConverterType);
  areas.Check("ContractProviders", types.ContractProviders,
              &ContractProviderTypeConfig::ContractProviderType);
  areas.Check("Obstacles", types.Obstacles, &ObstacleTypeConfig::Type);
  areas.Check("StateableObstacles", types.StateableObstacles, &StateableObstacleTypeConfig::Type);
  areas.Check("LockableObjects", types.LockableObjects, &LockableObjectTypeConfig::Type);
  areas.Check("OfferObjects", types.OfferObjects, &OfferObjectTypeConfig::Type);
  areas.Check("InteractionButtons", types.InteractionButtons, &InteractionButtonTypeConfig::Type);
}

void CheckKindsOfLists(const GameConfig& config, Problems& problems) {
  const GameObjectConfigs& types = config.GameObjectConfigs;
  const auto check = [&](std::string_view list, const auto& entries, auto kind) {
    CheckKinds(fmt::format("GameObjectConfigs.{}", list), entries, kind, problems);
  };
  check("ResourceDeposits", types.ResourceDeposits, &ResourceDepositTypeConfig::Type);
  check("Workbenches", types.Workbenches, &WorkbenchTypeConfig::ToolType);
  check("Converters", types.Converters, &ConverterTypeConfig::ConverterType);
  check("ContractProviders", types.ContractProviders, &ContractProviderTypeConfig::ContractProviderType);
  check("Teleports", types.Teleports, &TeleportTypeConfig::Type);
  check("Obstacles", types.Obstacles, &ObstacleTypeConfig::Type);
  check("StateableObstacles", types.StateableObstacles, &StateableObstacleTypeConfig::Type);
  check("LockableObjects", types.LockableObjects, &LockableObjectTypeConfig::Type);
  check("OfferObjects", types.OfferObjects, &OfferObjectTypeConfig::Type);
  check("InteractionButtons", types.InteractionButtons, &InteractionButtonTypeConfig::Type);
  CheckKinds("ToolsConfig.Tools", config.ToolsConfig.Tools, &ToolConfig::ToolType, problems);
  CheckKinds("SoundsConfig.SoundsData", config.SoundsConfig.SoundsData, &SoundTypeData::SoundType, problems);
  CheckKinds("DefaultVibrationSettings.VibrationPlacementSettings",
             config.DefaultVibrationSettings.VibrationPlacementSettings,
             &VibrationPlacementSettings::Placement, problems);
}

}  // namespace

void CheckTypes(const GameConfig& config, Problems& problems) {
  const GameObjectConfigs& types = config.GameObjectConfigs;
  CheckKindsOfLists(config, problems);
  CheckMonsters(config.UnitsTypeConfigs.Monsters, problems);
  CheckDeposits(config, problems);
  CheckTools(config.ToolsConfig.Tools, problems);
  CheckSizelessColliders("GameObjectConfigs.Chest", types.Chest, problems);
  for (const InteractionButtonTypeConfig& type : types.InteractionButtons)
    CheckSizelessColliders("GameObjectConfigs.InteractionButtons", type, problems);
  CheckInteractionAreas(config, problems);
}

}  // namespace Varnholt::Common
