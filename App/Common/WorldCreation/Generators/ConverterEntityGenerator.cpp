#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/Generators/Workshops.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Common {
namespace {

void AddWork(MapObjectBuilder& converter, const ConverterConfig& config, const ConverterTypeConfig& type,
             const std::string& mapId, const ConverterSerializable* saved) {
  converter.Add(C_ConverterTag{}, C_ConverterConfig{&config}, C_ConverterTypeConfig{&type},
                C_MainMapId{mapId}, C_ContractProvider{type.ContractKind, SoundType::ResourceContract},
                SavedInventory(saved), C_ConverterContract{config.ContractFor(type)});
  AddContract(converter, converter.GetWorld().At<C_ConverterContract>(converter).Contract, 0,
              saved ? saved->CurrentContractStartTime : Engine::DateTime{});
}

void CreateConverter(const MapEntityGeneratorParameters& parameters, const ConverterConfig& config,
                     Engine::Entity hex) {
  const ConverterTypeConfig& type =
      parameters.GameConfig.GameObjectConfigs.GetConverterTypeConfig(config.ConverterType);
  const ConverterSerializable* const saved =
      FindIn(parameters.GameSerializable.GameWorld.ConvertersById, config.Id);
  MapObjectBuilder converter(parameters);
  const int id = converter.Register(saved);
  converter.SetName(fmt::format("Converter_{}:eId_{}:Id_{}", config.Coords.ToText(), id, config.Id));
  const bool isShown = PlaceWorkshop(converter, hex, config, type);
  converter.AddSwitched(C_ContractProcessAvailableTag{}, isShown);
  converter.Add(C_ResourcePurchasing{});
  converter.AddOff(C_ResourcePurchasingAnimation{});
  AddWork(converter, config, type, parameters.MapConfig.Id, saved);
  converter.SaveIfNew();
}

void CreateConverterOfOtherMap(const MapEntityGeneratorParameters& parameters,
                               const ConverterSerializable& saved) {
  const MapConfig* const map = FindMapOfWorkshopElsewhere(parameters, saved, saved.CurrentContractStartTime);
  const ConverterConfig* const config = map ? map->GetConverterConfig(saved.Id) : nullptr;
  if (!config) return;
  MapObjectBuilder converter(parameters,
                             fmt::format("Converter_restored:Id_{}:Id_{}", saved.EntityId, saved.Id));
  converter.Register(&saved);
  converter.Add(C_ContractProcessFromOtherMapTag{}, C_ContractProcessAvailableTag{});
  AddWork(converter, *config,
          parameters.GameConfig.GameObjectConfigs.GetConverterTypeConfig(config->ConverterType), saved.MapId,
          &saved);
}

}  // namespace

void ConverterEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const ConverterConfig& config : parameters.MapConfig.Converters) {
    const Engine::Entity hex = FindHex(parameters, "Converter", config.Id, config.Coords);
    if (hex) CreateConverter(parameters, config, hex);
  }
  if (!parameters.StorageManager) return;
  for (const ConverterSerializable& saved : parameters.StorageManager->LoadAllConverters()) {
    CreateConverterOfOtherMap(parameters, saved);
  }
}

}  // namespace Varnholt::Common
