#include "App/Common/Raids/RaidLevels.h"

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

struct Offer {
  const RaidPlanetConfig* Planet = nullptr;
  const RaidLevelConfig* Level = nullptr;
};

Offer ChooseLevel(const RaidsConfig& raids, int heroLevel) {
  Offer offer;
  for (const RaidPlanetConfig& planet : raids.Planets) {
    for (const RaidLevelConfig& level : planet.Levels) {
      offer = {&planet, &level};
      if (level.MinHeroLevel <= heroLevel && heroLevel <= level.MaxHeroLevel) return offer;
    }
  }
  return offer;
}

}  // namespace

bool IsOnRaid(Engine::World& world) {
  const C_CurrentMapConfig* const map = world.TrySingle<C_CurrentMapConfig>();
  return map && map->MapConfig->MapProperties.MapType == MapType::Raid;
}

void UpdateActualRaidLevel(Engine::World& world, Engine::Entity raids, int heroLevel) {
  const GameConfig& config = ServicesOf(world).Get<ConfigManager>()->GetGameConfig();
  const auto [planet, level] = ChooseLevel(config.FeaturesConfig.RaidsConfig, heroLevel);
  const C_RaidLevelConfig* const current = world.Get<C_RaidLevelConfig>(raids);
  if (!level || (current && current->Config == level)) return;
  const int index = static_cast<int>(level - planet->Levels.data());
  world.Add<C_RaidPlanetConfig>(raids, {planet});
  world.Add<C_RaidLevelConfig>(raids, {level, {planet->PlanetId, index, level->GlobalIdx}});
}

const RaidLevelConfig* FindRaidLevel(const RaidsConfig& config, const RaidLevelLocator& locator) {
  const RaidPlanetConfig* const planet = config.GetPlanetConfigByName(locator.Planet);
  if (!planet || locator.Idx < 0 || locator.Idx >= static_cast<int>(planet->Levels.size())) return nullptr;
  const RaidLevelConfig& level = planet->Levels[static_cast<size_t>(locator.Idx)];
  return level.GlobalIdx == locator.GlobalIdx ? &level : nullptr;
}

void ForgetRaid(Engine::World& world, Engine::Entity raids) {
  world.Remove<C_RaidLevelLocator>(raids);
  world.Remove<C_MainMapId>(raids);
  world.Remove<C_RaidsRewardBonus>(raids);
  world.At<C_RaidBonuses>(raids) = {};
  world.At<C_RaidRevived>(raids) = {};
  world.Enable<C_RaidRevived>(raids, false);
}

void S_RaidLevelActualize::OnUpdate() {
  if (!GetWorld().TrySingle<C_CurrentMapConfig>() || IsOnRaid(GetWorld())) return;
  for (auto [raids] : GetWorld().Query<>().With<C_RaidLevelConfig>().None<C_RaidLevelLocator>()) {
    UpdateActualRaidLevel(GetWorld(), raids, GetHeroInventory(GetWorld()).GetItemAmount(ItemType::HeroLevel));
  }
}

}  // namespace Varnholt::Common
