#include <gmock/gmock.h>

#include "Configs/Lookup.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Tests/Common/SmallContent.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using testing::ElementsAre;

template <class Ask>
std::string MessageOf(Ask ask) {
  try {
    ask();
  } catch (const VarnholtException& error) {
    return error.what();
  }
  return "";
}

TEST(Lookups, TellWhatIsMissing) {
  const SmallContent content;
  const GameObjectConfigs& objects = content.Config.GameObjectConfigs;
  EXPECT_EQ(MessageOf([&] { content.Config.GetMapConfig("moon"); }), "Config for map 'moon' not found");
  EXPECT_EQ(MessageOf([&] { objects.GetObstacleTypeConfig(ObstacleType::Sign); }),
            "Obstacle type config for type=Sign not found");
  EXPECT_EQ(MessageOf([&] { content.Tiles.GetTileConfig("Moon", "Grass"); }),
            "Trying to get a undeclared biome for id=Moon");
  EXPECT_EQ(MessageOf([&] { content.Tiles.GetTileConfig("Meadow", "Dust"); }),
            "Trying to get a undeclared tile type for id=Dust");
}

TEST(Lookups, PreferTheLaterTypeAndTheEarlierPlanet) {
  SmallContent content;
  std::vector<ResourceDepositTypeConfig>& deposits = content.Config.GameObjectConfigs.ResourceDeposits;
  deposits.push_back(deposits[0]);
  EXPECT_EQ(&content.Config.GameObjectConfigs.GetResourceDepositType(deposits[0].Type), &deposits.back());

  std::vector<PlanetConfig>& planets = content.Config.PlanetsConfig.Planets;
  planets.push_back(planets[0]);
  EXPECT_EQ(content.Config.PlanetsConfig.GetPlanetByMap("map"), &planets[0]);
  EXPECT_EQ(content.Config.PlanetsConfig.GetPlanetByMap("moon"), nullptr);
}

TEST(Lookups, FindDepositsByToolAndLevel) {
  SmallContent content;
  GameObjectConfigs& objects = content.Config.GameObjectConfigs;
  ResourceDepositTypeConfig thick = objects.ResourceDeposits[0];
  thick.MinToolLevel = 2;
  ResourceDepositTypeConfig web = thick;
  web.ToolType = ToolType::Sword;
  objects.ResourceDeposits.insert(objects.ResourceDeposits.end(), {thick, web});
  const std::vector<ResourceDepositTypeConfig>& all = objects.ResourceDeposits;
  EXPECT_THAT(objects.GetResourceDepositsByTool(ToolType::Axe, 0, 2), ElementsAre(&all[0], &all[2]));
  EXPECT_THAT(objects.GetResourceDepositsByTool(ToolType::Axe, 2, 2), ElementsAre(&all[2]));
  EXPECT_THAT(objects.GetResourceDepositsByTool(ToolType::Sword, 0, 9), ElementsAre());
}

TEST(Lookups, TakeTheNearestContractAndCoefficient) {
  const WorkbenchTypeConfig axe = [] {
    WorkbenchTypeConfig type;
    type.Contracts = {{.Reward = {ItemType::Axe, 1}}, {.Reward = {ItemType::Axe, 2}}};
    return type;
  }();
  EXPECT_EQ(&axe.GetContract(-1), &axe.Contracts[0]);
  EXPECT_EQ(&axe.GetContract(99), &axe.Contracts[1]);
  EXPECT_EQ(axe.GetContractForRewardTierOrLast(1), 0);
  EXPECT_EQ(axe.GetContractForRewardTierOrLast(7), 1);
  const WorkbenchResourcePurchaseCoefficientsConfig prices{.Coefficients = {1, 2}};
  EXPECT_EQ(prices.GetCoefficientByLevel(-5), 1);
  EXPECT_EQ(prices.GetCoefficientByLevel(5), 2);
}

TEST(Lookups, MultiplyContracts) {
  ContractConfig contract{.Reward = {ItemType::Plank, 1},
                          .Requirements = {{ItemType::Wood, 5}, {ItemType::Ingot, 2}}};
  EXPECT_THAT(contract.GetRequirementsForNContracts(3),
              ElementsAre(ItemAmount{ItemType::Wood, 15}, ItemAmount{ItemType::Ingot, 6}));
  EXPECT_THAT(contract.GetContractItemTypes(), ElementsAre(ItemType::Wood, ItemType::Ingot, ItemType::Plank));
  EXPECT_EQ(MessageOf([&] { contract.GetSingleRequirement(); }),
            "The contract config is not a single requirement contract, requirements n=2");
}

TEST(Lookups, GiveMapsTheirMusicOrTheCommonOne) {
  SoundsConfig sounds;
  sounds.MapSoundsByMapId = {{"", {.AudioClipKey = "Calm"}}, {"moon", {.AudioClipKey = "Eerie"}}};
  sounds.SoundsData = {{.SoundType = SoundType::Step_1}};
  EXPECT_EQ(sounds.GetSoundData(SoundType::Background, "moon")->AudioClipKey, "Eerie");
  EXPECT_EQ(sounds.GetSoundData(SoundType::Background, "sun")->AudioClipKey, "Calm");
  EXPECT_TRUE(sounds.GetSoundData(SoundType::Step_1));
  EXPECT_FALSE(sounds.GetSoundData(SoundType::Step_2));
}

}  // namespace
}  // namespace Varnholt::Common
