/*
 * Composes a world in one run of OnUpdate. It resets the registry, makes the god and map entities,
 * packs the services, design data and save into one parameter object and hands that to each
 * composition step in turn. The steps share the hex cache on the map entity and the hero's
 * inventory, so later steps can use what earlier ones have made. SetGameSerializable must be
 * called before the first update, because OnUpdate reads the save from the start.
 */
#include "App/Common/WorldCreation/S_CompositeGameWorld.h"

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/WorldCreation/CompositionSteps.h"
#include "App/Common/WorldCreation/EntityBuilder.h"
#include "App/Common/WorldCreation/MapEntityGenerators.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

// The god entity is the other party when items are given to the hero or taken away, as in the
// debug cheats. It is registered under the fixed GodEntityId, so that a message can name it
// without a lookup.
void CreateGodEntity(Engine::World& world, EntityRegistry& registry) {
  EntityBuilder god(world, "GodEntity");
  C_Inventory inventory;
  inventory.Inventory->SetGodInventory();
  god.Add(C_GodTag{}, std::move(inventory));
  registry.RegisterEntity(world, god, EntityRegistry::GodEntityId);
}

// Compares the planets' config pointers, so two maps of one planet count as no change. When no
// planet is found for `from`, the answer is false, whatever `to` is.
bool DidPlanetChange(const PlanetsConfig& planets, const std::string& from, const std::string& to) {
  const PlanetConfig* const previous = planets.GetPlanetByMap(from);
  return previous && previous != planets.GetPlanetByMap(to);
}

// The map's entity also carries the table of hexes, which is filled as they are made.
Engine::Entity CreateMapEntity(Engine::World& world, const MapConfig& map, const MapSerializable& saved,
                               const std::string& previousMapId, const PlanetsConfig& planets) {
  EntityBuilder entity(world, "Map");
  entity.Add(C_CurrentMapConfig{&map}, C_PreviousMapId{previousMapId}, C_HexesCache{});
  entity.AddObjectId(saved.ObjectId);
  entity.AddSwitched(C_DidPlanetChanged{}, DidPlanetChange(planets, previousMapId, map.Id));
  return entity;
}

}  // namespace

void S_CompositeGameWorld::SetGameSerializable(std::shared_ptr<const GameSerializable> save,
                                               std::string previousMapId) {
  _save = std::move(save);
  _previousMapId = std::move(previousMapId);
}

void S_CompositeGameWorld::OnUpdate() {
  // The system runs once, even if it fails: nothing may be made twice.
  SwitchOn(false);
  Engine::World& world = GetWorld();
  const DiContext& services = ServicesOf(world);
  const GameConfig& config = services.Need<ConfigManager>().GetGameConfig();
  const MapConfig& map = config.GetMapConfig(_save->GameWorld.Map.MapName);
  // An invalid map is only reported. Composition goes on with it.
  if (!map.IsValidMap) EngineLoggerUtils::Error("MapBuilder", "Build invalid map with id {}", map.Id);

  EntityRegistry& registry = services.Need<EntityRegistry>();
  // The reset comes first, then the counter takes up the saved value. Both worlds start from the
  // same number and, registering in the same order, hand out the same ones.
  registry.Reset();
  registry.SetLastAvailableEntityId(_save->Player.LastAvailableEntityId);
  CreateGodEntity(world, registry);
  const Engine::Entity mapEntity =
      CreateMapEntity(world, map, _save->GameWorld.Map, _previousMapId, config.PlanetsConfig);
  // CompositeHero gets this shared pointer and the other steps a reference to the same inventory,
  // so all of them see one state.
  const std::shared_ptr<Inventory> heroInventory = DeserializeInventory(_save->GameWorld.Hero.Inventory);
  // StorageManager is fetched with Get and may be null, while the other services are fetched with
  // Need. Steps test this pointer to tell the server from the client.
  const MapEntityGeneratorParameters parameters{.World = world,
                                                .GameConfig = config,
                                                .MapConfig = map,
                                                .GameSerializable = *_save,
                                                .Hexes = world.At<C_HexesCache>(mapEntity),
                                                .HeroInventory = *heroInventory,
                                                .EntityRegistry = registry,
                                                .BonusManager = services.Need<BonusManager>(),
                                                .StorageManager = services.Get<IStorageManager>()};
  parameters.BonusManager.SetWorld(world);

  // The order matters. CompositeShop looks up hexes for its offer objects, so CompositeHexes must
  // have run, and moving a step that registers objects would change the numbers that new objects
  // get.
  CompositeHero(parameters, heroInventory);
  CompositeHexes(parameters);
  CompositeShop(parameters);
  for (const std::unique_ptr<IMapEntityGenerator>& generator : CreateMapEntityGenerators()) {
    generator->GenerateEntities(parameters);
  }
  CompositeFeatures(parameters);
  CompositeRaids(parameters);
  CompositeAds(parameters);
  CompositeQuests(parameters);
  CompositeHexesLockShowStates(parameters);
  RestoreHero(parameters);

  // Subscribing after composition means that the numbers given out during it do not each cause a
  // save. The subscription is kept in a member, because it has to outlast this method.
  if (IStorageManager* const storage = parameters.StorageManager) {
    _savedCounter = registry.LastAvailableEntityId().Subscribe([storage](int next) {
      // A registry that begins anew has given out no number yet.
      if (next != 0) storage->SaveLastAvailableEntityId(next);
    });
  }
}

}  // namespace Varnholt::Common
