#include "App/Common/WorldCreation/Generators/Workshops.h"

#include "App/Common/Components/Views.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {

bool PlaceWorkshop(MapObjectBuilder& workshop, Engine::Entity hex, const PlacementConfig& config,
                   const CollidersConfig& type) {
  workshop.Add(C_RenderedAspect{});
  workshop.AddOff(C_WaitViewTag{}, C_Interaction{}, C_CameraStaticTarget{});
  workshop.Place(config.Transform());
  workshop.SetColliders(type);
  workshop.StandOn(hex);
  return workshop.ShowWithHex(config.Coords);
}

void AddContract(MapObjectBuilder& workshop, const ContractConfig& contract, int index,
                 Engine::DateTime startTime) {
  const bool isRunning = startTime.IsSet();
  workshop.Add(C_CurrentContract{&contract, index});
  workshop.AddSwitched(
      C_ContractProcess{isRunning ? ProcessState::InProcess : ProcessState::JustFinished, startTime},
      isRunning);
}

const MapConfig* FindMapOfWorkshopElsewhere(const MapEntityGeneratorParameters& parameters,
                                            const AMapObjectSerializable& saved, Engine::DateTime startTime) {
  if (saved.MapId == parameters.MapConfig.Id || !startTime.IsSet()) return nullptr;
  if (saved.EntityId == EntityRegistry::NoEntityId || saved.EntityId == EntityRegistry::DefaultEntityId) {
    // Only the server would know a new number, so the workshop is left out.
    EngineLoggerUtils::Error("Composite", "A workshop of map {} was saved without its number", saved.MapId);
    return nullptr;
  }
  const auto mapId = [](const std::shared_ptr<MapConfig>& map) { return map->Id; };
  const std::shared_ptr<MapConfig>* const map =
      FindFirst(parameters.GameConfig.MapConfigs, mapId, saved.MapId);
  return map ? map->get() : nullptr;
}

}  // namespace Varnholt::Common
