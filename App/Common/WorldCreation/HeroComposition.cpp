#include <cmath>

#include "App/Adapter/IServerAdapter.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Items/ExperienceInventoryHandler.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Values/RecalculateValues.h"
#include "App/Common/WorldCreation/CompositionSteps.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

int Round(float value) {
  return static_cast<int>(std::nearbyint(value));
}

C_HeroInteractionHandlersContainer DefaultInteractions() {
  C_HeroInteractionHandlersContainer interactions;
  interactions.PrioritizedListOfHeroAttackTypes.AddTypeWithPriority(HeroAttackHandlerType::Default, 0);
  interactions.PrioritizedListOfHeroAttackTypes.AddTypeWithPriority(HeroAttackHandlerType::FullShield, 500);
  interactions.PrioritizedListOfHeroGatherTypes.AddTypeWithPriority(HeroGatherHandlerType::Default, 0);
  return interactions;
}

void AddBody(MapObjectBuilder& hero, const HeroConfig& config, const MapPointConfig& start) {
  hero.Add(C_HeroConfig{&config}, C_HeroConfigStruct{config.ColliderData.Radius});
  hero.Add(C_MaxHP{{Round(config.MaxHealth)}}, C_MoveSpeed{{config.HeroSpeed}}, C_MoveAnimationSpeed{{1}},
           C_EvasionChance{{config.EvasionInPersent}}, C_GatherDistance{{config.GatherDistance}},
           C_AttackDistance{{config.AttackDistance}}, C_CalculatableValueDirtyTag{});
  hero.Add(C_IsAlive{}, C_HealthPoints{}, C_LastDamageSourceType{}, C_LastTakenDamage{}, C_LastHealTime{});
  hero.AddOff(C_CanRespawn{}, C_HitTag{});
  hero.Place(start.Transform());
  hero.Add(C_Respawn{.RequestedState = RespawnState::Placed, .SpawnPointId = start.FullIdTag});
  hero.Add(std::vector{CS_Collider{GetColliderData(config.ColliderData, start.Transform())}});
}

Engine::Entity CreateTool(Engine::World& world, const ToolsConfig& tools, ToolType type, int savedTier) {
  const ToolConfig& config = tools.GetTool(type);
  // The highest tiers may be gone.
  const int level = config.ClampTier(savedTier);
  const ToolTierConfig& tier = *config.GetTierConfig(level);
  EntityBuilder tool(world, std::string(Engine::EnumName(type)) + "ToolEntity");
  tool.Add(C_ToolTag{}, C_ToolType{type}, C_Level{level});
  tool.Add(C_InteractionSpeed{{tier.SwingAnimationSpeedMultiplier}}, C_ToolDamage{{Round(tier.Damage)}},
           C_CalculatableValueDirtyTag{});
  tool.AddOff(C_WaitViewTag{}, C_ToolUpgradeRequestedTag{});
  tool.AddSwitched(C_ActiveToolTag{}, type == ToolType::Sword);
  return tool;
}

void AddTools(MapObjectBuilder& hero, const ToolsConfig& config, const Inventory& inventory) {
  std::vector<CS_HeroTools> tools;
  for (const ToolType type : {ToolType::Sword, ToolType::Axe, ToolType::Pickaxe}) {
    const int level = inventory.GetLastObtainedItemTier(ToItemType(type));
    tools.push_back({CreateTool(hero.GetWorld(), config, type, level)});
  }
  // The client's first choice of a tool settles which one he holds.
  hero.Add(C_HeroActiveTool{tools.back().E_tool, true, true});
  hero.Add(std::move(tools), C_AttackableEntitiesCountInFOVOfActiveTool{}, C_ActiveToolLastUsageTime{});
}

bool IsKeptFromHealing(Engine::World& world, const MapConfig& map) {
  return map.MapProperties.HasMapModifier(MapBehaviorModifierType::HeroHealthRecoverOnlyWithBonus) &&
         !world.Has<C_HealthRegenerationTag>(world.SingleEntity<C_HeroTag>());
}

}  // namespace

void CompositeHero(const MapEntityGeneratorParameters& parameters, std::shared_ptr<Inventory> inventory) {
  const WorldSerializable& save = parameters.GameSerializable.GameWorld;
  const HeroConfig& config = parameters.GameConfig.HeroConfig;
  const MapPointConfig& start =
      Need(parameters.MapConfig.GetHeroSpawnPoint(save.HeroSpawnPointOnStart),
           "The map has no spawn point {} for the hero", save.HeroSpawnPointOnStart.ToString());

  MapObjectBuilder hero(parameters, "HeroEntity");
  const int id = hero.Register(save.Hero);
  hero.Add(C_HeroTag{}, C_MovableUnitTag{}, C_MovableGOTag{}, C_SynchronizedPositionTag{});
  AddBody(hero, config, start);
  AddTools(hero, parameters.GameConfig.ToolsConfig, *inventory);
  hero.Add(DefaultInteractions(), std::vector<CS_HeroAttackableEntities>{});
  hero.AddOff(C_HeroKillMonsterBonusValue{});
  hero.Add(std::vector<CS_Bonuses>{}, C_BonusesCleanupTag{});
  hero.Add(C_EquipmentInventory{DeserializeInventory(save.Hero.EquipmentInventory)});
  inventory->RegisterHandler(ItemType::Experience, std::make_unique<ExperienceInventoryHandler>(
                                                       config.ExperienceLevels, id,
                                                       ServicesOf(parameters.World).Get<IServerAdapter>()));
  hero.Add(C_Inventory{std::move(inventory)});

  if (!parameters.StorageManager) {
    hero.AddOff(C_IsBusy{});
  } else if (save.Hero.Health == HeroSerializable::NoHealth) {
    parameters.StorageManager->SaveData(hero);
  }
}

void RestoreHero(const MapEntityGeneratorParameters& parameters) {
  Engine::World& world = parameters.World;
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  MapObjectBuilder(parameters, hero).RestoreBonuses();
  RecalculateValues(world, hero, nullptr, HealthFollows::No);

  // A hero who was dead when the game was left gets up healthy.
  const float saved = parameters.GameSerializable.GameWorld.Hero.Health;
  const float full = static_cast<float>(world.At<C_MaxHP>(hero).Value);
  const bool keepsHealth = saved > 0 && IsKeptFromHealing(world, parameters.MapConfig);
  world.At<C_HealthPoints>(hero).HealthPoints = keepsHealth ? std::min(saved, full) : full;
}

}  // namespace Varnholt::Common
