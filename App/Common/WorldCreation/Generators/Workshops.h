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

// Puts the workshop on its hex, and shows it once the hex is open. Gives whether it is shown already.
bool PlaceWorkshop(MapObjectBuilder& workshop, Engine::Entity hex, const PlacementConfig& config,
                   const CollidersConfig& type);

// Gives the workshop the contract in force. With a `startTime`, the contract has been running since then.
void AddContract(MapObjectBuilder& workshop, const ContractConfig& contract, int index,
                 Engine::DateTime startTime);

// What the save says has been paid in.
template <class Record>
C_Inventory SavedInventory(const Record* saved) {
  return saved ? C_Inventory{DeserializeInventory(saved->Inventory)} : C_Inventory{};
}

// The map of a workshop that works while the hero is away. Null when there is no need for it here: it
// belongs to the loaded map, it rests, or there is no such map any more.
const MapConfig* FindMapOfWorkshopElsewhere(const MapEntityGeneratorParameters& parameters,
                                            const AMapObjectSerializable& saved, Engine::DateTime startTime);

}  // namespace Varnholt::Common
