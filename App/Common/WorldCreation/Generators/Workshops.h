#pragma once

#include <memory>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/Maps/PlacementConfig.h"

// What converters, contract providers and workbenches have in common.
namespace Varnholt::Common {

struct GameConfig;
struct MapConfig;

// Stands on its hex and can be seen. Returns whether it is shown already.
bool PlaceWorkshop(MapObjectBuilder& workshop, Engine::Entity hex, const PlacementConfig& config,
                   const CollidersConfig& type);

// The contract in force; it has been running since `startTime`, if that is set.
void AddContract(MapObjectBuilder& workshop, const ContractConfig& contract, int index,
                 Engine::DateTime startTime);

// What has been paid in.
template <class Record>
C_Inventory SavedInventory(const Record* saved) {
  return saved ? C_Inventory{DeserializeInventory(saved->Inventory)} : C_Inventory{};
}

// The map of a workshop that works while the hero is away. Null when there is no need for it here: it
// belongs to the loaded map, it rests, or there is no such map any more.
const MapConfig* FindMapOfWorkshopElsewhere(const MapEntityGeneratorParameters& parameters,
                                            const AMapObjectSerializable& saved, Engine::DateTime startTime);

}  // namespace Varnholt::Common
