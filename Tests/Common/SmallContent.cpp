#include "Tests/Common/SmallContent.h"

#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/SaveVersion.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

ResourceDepositConfig Deposit(int id, ResourceDepositType type, HexCoords coords) {
  ResourceDepositConfig deposit;
  deposit.Id = id;
  deposit.Type = type;
  deposit.Coords = coords;
  deposit.Offset = {1.5f, 0, 0};
  return deposit;
}

void FillSections(GameConfig& config) {
  config.ContentVersion = SaveVersion;
  config.HeroConfig.HeroSpeed = 4;
  config.HeroConfig.ColliderData.Radius = 0.5f;
  config.HeroConfig.ExperienceLevels = {0, 10, 20, 30};
  for (const ToolType tool : {ToolType::Sword, ToolType::Axe, ToolType::Pickaxe}) {
    config.ToolsConfig.Tools.push_back({.ToolType = tool, .Tiers = {{.Damage = 1}, {.Damage = 2}}});
  }
  config.GameObjectConfigs.ResourceDeposits = {{.Type = ResourceDepositType::Tree_01_01,
                                                .ToolType = ToolType::Axe,
                                                .ResourceType = ItemType::Wood,
                                                .MaxAmount = 3,
                                                .MaxHealth = 3,
                                                .RespawnTime = 10,
                                                .ColliderData = {.Radius = 0.65f}},
                                               {.Type = ResourceDepositType::Ore_01_01,
                                                .ToolType = ToolType::Pickaxe,
                                                .ResourceType = ItemType::Coraluma,
                                                .MaxAmount = 3,
                                                .MaxHealth = 6,
                                                .RespawnTime = 10,
                                                .ColliderData = {.Radius = 0.95f}}};
  config.GameObjectConfigs.Chest.Colliders = {{.Radius = 0.8f}};
  config.GameObjectConfigs.Chest.InteractionArea.Radius = 1.9f;
  config.UnlockerPlatformViewConfig = {.Width = 1.6f, .Height = 1.4f};
  config.HexViewConfig.UnlockerPositionConfig.DistanceFromCenterToPlatform = 3.75f;
  config.AdsConfig = {.AdsLimit = 10, .AdsLimitUpdatePeriodInMinutes = 60};
  config.CommonPrices.AdsSkipPrice = {ItemType::Skipit, 1};
  config.SkinsConfig.Configs = {{.Id = 0}};
  QuestBlockConfig block{.Name = "Block"};
  const auto gather = std::make_shared<GatherResourceQuestPhaseConfig>();
  gather->Resource = {ItemType::Wood, 1};
  for (const char* const key : {"first", "second"}) {
    QuestConfig& quest = block.Quests.emplace_back();
    quest.DescriptionKey = key;
    quest.Phases = {gather};
  }
  config.QuestTreeConfig.QuestLines = {
      {std::string(QuestTreeConfig::MainLine), {{"Group", "Planet", {std::move(block)}}}}};
  config.QuestTreeConfig.UpdateIndices();
  config.PlanetsConfig.Planets = {{.Id = "Planet", .Locations = {"map"}, .MainLocation = "map"}};
}

void FillMap(MapConfig& map) {
  map.Id = "map";
  map.MapProperties.SpawnPoint.Id = "start";
  MapPointConfig start;
  start.MapPointType = MapPointType::HeroSpawnPoint;
  start.FullIdTag = {.ObjectType = ObjectType::SpawnPoint, .Id = "start"};
  map.MapPoints = {start};

  HexConfig forSale = SmallContent::Hex({0, 1});
  forSale.UnlockerPlatformParentHex = {0, 0};
  forSale.UnlockPrice = {{ItemType::Wood, 5}};
  map.HexField = {SmallContent::Hex({0, 0}), forSale};
  map.ResourceDeposits = {Deposit(1, ResourceDepositType::Tree_01_01, {0, 0}),
                          Deposit(2, ResourceDepositType::Ore_01_01, {0, 1})};
  map.CompleteTags();
}

}  // namespace

HexConfig SmallContent::Hex(HexCoords coords) {
  HexConfig hex;
  hex.Coords = coords;
  hex.BiomeId = "Meadow";
  hex.TileId = "Grass";
  return hex;
}

SmallContent::SmallContent() {
  Tiles.Biomes = {{.Name = "Meadow",
                   .Tiles = {{.Name = "Grass", .IsWalkable = true}, {.Name = "Cliff"}, {.Name = "Bridge"}}}};
  FillSections(Config);
  FillMap(Map);
}

}  // namespace Varnholt::Common
