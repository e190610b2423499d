/*
 * Builds the entity that carries the raid state of a world from the save and the raid design data.
 * CompositeRaids first gives it the components it has in every case, then RestoreRaid tries to add
 * the level, map and bonuses of a raid that was under way. If that fails, UpdateActualRaidLevel is
 * called with the hero's level instead.
 */
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/CompositionSteps.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// A raid that had begun when the game was saved goes on. False when there is none.
bool RestoreRaid(const MapEntityGeneratorParameters& parameters, MapObjectBuilder& raids) {
  const RaidsSerializable& saved = parameters.GameSerializable.RaidsSerializable;
  // The locator is tested first, because it is dereferenced right below.
  if (!saved.LevelLocator || saved.Status == RaidState::None || saved.Status == RaidState::Finished)
    return false;
  const RaidLevelLocator& locator = *saved.LevelLocator;
  const RaidsConfig& config = parameters.GameConfig.FeaturesConfig.RaidsConfig;
  const RaidLevelConfig* const level = FindRaidLevel(config, locator);
  if (!level) {
    EngineLoggerUtils::Error("S_CompositeGameWorld",
                             "Try restore raid [{}], but planet does not found in config",
                             locator.ToString());
    return false;
  }
  // The empty C_RaidBonuses that CompositeRaids has added gives way to the saved bonuses here.
  raids.Add(C_RaidPlanetConfig{config.GetPlanetConfigByName(locator.Planet)},
            C_RaidLevelConfig{level, locator}, C_RaidLevelLocator{locator}, C_MainMapId{saved.MainMapId},
            C_RaidsRewardBonus{saved.BonusPercents, saved.BonusGettingType},
            C_RaidBonuses{saved.HasDamageBonus, saved.HasHpBonus, saved.HasRegenBonus});
  raids.AddSwitched(C_RaidRevived{saved.ReviveGettingType}, saved.WasRevived);
  // A start type of -1 means that none was saved, so it must not be cast to the enum. Only the
  // server has a StorageManager and gets this component.
  if (parameters.StorageManager && saved.RaidStartType != -1)
    raids.Add(C_RaidStart{static_cast<RaidLevelStartType>(saved.RaidStartType)});
  return true;
}

}  // namespace

void CompositeRaids(const MapEntityGeneratorParameters& parameters) {
  const RaidsSerializable& saved = parameters.GameSerializable.RaidsSerializable;
  MapObjectBuilder raids(parameters, "Raids");
  raids.Register(saved);
  raids.Add(C_RaidTag{}, C_RaidState{saved.Status}, C_RaidsFeatureData{saved.IsEnabled}, C_RaidBonuses{},
            C_RaidsDates{saved.LastAdsStart, saved.LastFuelRecovery});
  raids.AddOff(C_RaidRevived{});
  raids.SaveIfNew();
  if (!RestoreRaid(parameters, raids)) {
    // A raid that was under way but whose level has gone from the config ends up as Finished. A
    // status of None stays None.
    if (saved.Status != RaidState::None) raids.Add(C_RaidState{RaidState::Finished});
    UpdateActualRaidLevel(parameters.World, raids,
                          parameters.HeroInventory.GetItemAmount(ItemType::HeroLevel));
  }
}

}  // namespace Varnholt::Common
