#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Common {
namespace {

void AddCooldown(MapObjectBuilder& chest, float seconds, const ChestSerializable* saved) {
  const Engine::DateTime start = saved ? saved->CooldownStartTime : Engine::DateTime{};
  if (start.AddSeconds(seconds) > chest.GetWorld().GetClock().UtcNow()) {
    chest.Add(C_Cooldown{start, seconds});
  } else {
    chest.AddOff(C_Cooldown{});
  }
}

void CreateChest(const MapEntityGeneratorParameters& parameters, const MapChestConfig& config,
                 const ChestSerializable* saved, Engine::Entity hex) {
  const ItemAmount reward = ToRewardItem(config.Reward);
  MapObjectBuilder chest(parameters, "Chest_" + config.Coords.ToText());
  chest.Register(saved);
  chest.Add(C_ChestTag{}, C_FullIdTag{config.FullIdTag}, C_ChestConfig{&config});
  chest.Add(C_RewardAmount{{reward.Amount}}, C_CalculatableValueDirtyTag{});
  chest.Add(
      C_ResourcePurchasing{reward, reward, parameters.GameConfig.CommonPrices.AdsSkipPrice.ToItemAmount()});
  chest.AddOff(C_WaitViewTag{}, C_Interaction{}, C_ResourcePurchasingAnimation{});
  AddCooldown(chest, config.CooldownInSeconds, saved);
  chest.Place({config.Position(), 0, config.Rotation()});  // all its circles lie around its middle
  chest.SetColliders(parameters.GameConfig.GameObjectConfigs.GetChestConfig());
  // The client switches the colliders on when the chest can be seen.
  parameters.World.Enable<CS_Collider>(chest, false);
  parameters.World.Enable<CS_InteractableColliders>(chest, false);
  chest.StandOn(hex);

  std::vector<ItemAmount> requirements = GetRequirementsFromConfig(config.HexShowRequirements);
  requirements.push_back(HexRequirement(config.Coords.ToId()));
  if ((saved && saved->IsShown) || AreRequirementsFulfilled(parameters.World, requirements)) {
    chest.Show();
  } else {
    chest.HideUntil(requirements);
  }
  chest.SaveIfNew();
}

}  // namespace

void ChestEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const MapChestConfig& config : parameters.MapConfig.Chests) {
    const std::string& id = config.FullIdTag.Id;
    const ChestSerializable* const saved = FindIn(parameters.GameSerializable.GameWorld.ChestsById, id);
    if (saved && saved->IsDissolved) continue;
    const Engine::Entity hex = FindHex(parameters, "Chest", id, config.Coords);
    if (hex) CreateChest(parameters, config, saved, hex);
  }
}

}  // namespace Varnholt::Common
