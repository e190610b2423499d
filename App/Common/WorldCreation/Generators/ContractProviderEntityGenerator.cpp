#include "App/Common/Components/Colliders.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/Generators/Workshops.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Common {
namespace {

void AddWork(MapObjectBuilder& provider, const MapEntityGeneratorParameters& parameters,
             const ContractProviderConfig& config, const std::string& mapId,
             const ContractProviderSerializable* saved) {
  const ContractProviderTypeConfig& type =
      parameters.GameConfig.GameObjectConfigs.GetContractProviderTypeConfig(config.ContractProviderType);
  provider.Add(C_ContractProviderTag{}, C_ContractProviderConfig{&config},
               C_ContractProviderTypeConfig{&type}, C_MainMapId{mapId},
               C_ContractProvider{config.ContractKind, SoundType::ResourceContract}, SavedInventory(saved));
  const bool isDone = saved && saved->WasCompletedContracts && config.ContractKind == ContractKind::OneTime;
  provider.AddSwitched(C_WasCompletedContracts{}, isDone);
  if (!isDone) {
    AddContract(provider, config.Contracts.front(), 0,
                saved ? saved->CurrentContractStartTime : Engine::DateTime{});
  }
}

void CreateProvider(const MapEntityGeneratorParameters& parameters, const ContractProviderConfig& config,
                    Engine::Entity hex) {
  const ContractProviderSerializable* const saved =
      FindIn(parameters.GameSerializable.GameWorld.ContractProvidersById, config.Id);
  MapObjectBuilder provider(parameters);
  const int id = provider.Register(saved);
  provider.SetName(fmt::format("ContractProvider_{}:eId_{}:Id_{}", config.Coords.ToText(), id, config.Id));
  AddWork(provider, parameters, config, parameters.MapConfig.Id, saved);
  PlaceWorkshop(provider, hex, config,
                *parameters.World.At<C_ContractProviderTypeConfig>(provider).TypeConfig);
  if (!parameters.World.IsEnabled<C_WasCompletedContracts>(provider)) {
    // The trader deals with nobody until the server lets him.
    provider.AddOff(C_ContractProcessAvailableTag{});
    parameters.World.Enable<CS_InteractableColliders>(provider, false);
  }
  provider.SaveIfNew();
}

void CreateProviderOfOtherMap(const MapEntityGeneratorParameters& parameters,
                              const ContractProviderSerializable& saved) {
  const MapConfig* const map = FindMapOfWorkshopElsewhere(parameters, saved, saved.CurrentContractStartTime);
  const ContractProviderConfig* const config =
      map ? FindFirst(map->ContractProviders, &ContractProviderConfig::Id, saved.Id) : nullptr;
  if (!config) return;
  MapObjectBuilder provider(parameters,
                            fmt::format("ContractProvider_restored:Id_{}:Id_{}", saved.EntityId, saved.Id));
  provider.Register(&saved);
  provider.Add(C_ContractProcessFromOtherMapTag{}, C_ContractProcessAvailableTag{});
  AddWork(provider, parameters, *config, saved.MapId, &saved);
}

}  // namespace

void ContractProviderEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const ContractProviderConfig& config : parameters.MapConfig.ContractProviders) {
    const Engine::Entity hex = FindHex(parameters, "Contract provider", config.Id, config.Coords);
    if (hex) CreateProvider(parameters, config, hex);
  }
  if (!parameters.StorageManager) return;
  for (const ContractProviderSerializable& saved : parameters.StorageManager->LoadAllContractProviders()) {
    CreateProviderOfOtherMap(parameters, saved);
  }
}

}  // namespace Varnholt::Common
