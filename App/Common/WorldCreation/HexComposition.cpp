#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/WorldCreation/CompositionSteps.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "App/Common/WorldCreation/Unlockers.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

Engine::Entity CreateHex(const MapEntityGeneratorParameters& parameters, const HexConfig& config,
                         const TileConfig& tile) {
  const HexSerializable* const saved =
      FindIn(parameters.GameSerializable.GameWorld.HexesByHexId, config.Coords.ToId());
  const std::string name = config.Coords.ToText();
  MapObjectBuilder hex(parameters, "Hex_" + name);
  hex.Register(saved);
  hex.Add(C_HexTag{}, C_StaticGOTag{}, C_FullIdTag{config.FullIdTag}, C_HexConfig{&config, &tile});
  hex.AddOff(C_WaitViewTag{}, C_ClientUnlockTrackTag{});
  hex.Add(std::vector<CS_HexChildrenGO>{}, std::vector<CS_ChildrenForShow>{},
          std::vector<CS_ChildrenForUnlock>{});
  hex.Place({.Position = config.Coords.ToFloat3()});

  if (saved ? saved->IsShown : config.IsShown()) {
    hex.Show();
  } else {
    hex.Add(C_LockableShowState_Hidden{});
  }
  // A hex that costs nothing has no platform on which it could be paid for.
  if (!config.IsLocked() || (saved && saved->IsUnlocked)) {
    hex.Unlock();
  } else {
    hex.Add(C_LockableLockState_Locked{});
    CreateUnlocker(parameters, hex, hex, "UnlockerForHex_" + name);
  }
  hex.SaveIfNew();
  return hex;
}

std::vector<CS_HexNeighbors> NeighborsOf(HexCoords coords, const C_HexesCache& hexes) {
  std::vector<CS_HexNeighbors> neighbors;
  for (int i = 0; i < 6; ++i) neighbors.push_back({i, hexes.Find(coords.GetNeighbor(i).ToId())});
  return neighbors;
}

// The platform stands towards the hex from which the hero pays. It is seen once that hex is open and the
// hex for sale itself can be seen.
void PlaceHexUnlocker(const MapEntityGeneratorParameters& parameters, Engine::Entity hex,
                      const HexConfig& config) {
  const HexCoords payingHex = config.UnlockerPlatformParentHex.value();
  ItemAmounts showRequirements = config.PlatformShowRequirements;
  showRequirements.push_back({.ItemType = ItemType::HexUnlocked, .Data = payingHex.ToText()});
  showRequirements.insert(showRequirements.end(), config.ShowRequirements.begin(),
                          config.ShowRequirements.end());
  PlaceUnlocker(parameters, parameters.World.At<C_UnlockerLink>(hex).UnlockerEntity, config.TowardsPlatform(),
                parameters.GameConfig.HexViewConfig.UnlockerPositionConfig, showRequirements,
                config.PlatformConditions());
}

}  // namespace

void CompositeHexes(const MapEntityGeneratorParameters& parameters) {
  const TileRegistry& tiles = ServicesOf(parameters.World).Need<TileRegistry>();
  std::unordered_map<int, Engine::Entity>& hexes = parameters.World.Single<C_HexesCache>().Hexes;
  hexes.reserve(parameters.MapConfig.HexField.size());
  for (const HexConfig& config : parameters.MapConfig.HexField) {
    hexes[config.Coords.ToId()] =
        CreateHex(parameters, config, tiles.GetTileConfig(config.BiomeId, config.TileId));
  }
}

void CompositeHexesLockShowStates(const MapEntityGeneratorParameters& parameters) {
  for (const HexConfig& config : parameters.MapConfig.HexField) {
    MapObjectBuilder hex(parameters, parameters.Hexes.Find(config.Coords.ToId()));
    hex.Add(NeighborsOf(config.Coords, parameters.Hexes));
    if (parameters.World.Has<C_LockableShowState_Hidden>(hex)) {
      hex.HideUntil(GetRequirementsFromConfig(config.ShowRequirements));
    }
    if (parameters.World.Has<C_LockableLockState_Locked>(hex)) {
      hex.LockUntil(GetRequirementsFromConfig(config.UnlockPrice));
      PlaceHexUnlocker(parameters, hex, config);
    }
  }
}

}  // namespace Varnholt::Common
