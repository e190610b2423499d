#include <gmock/gmock.h>

#include "Configs/Bonuses/BonusType.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Tests/Common/Configs/ContentCheckTest.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// One raid that keeps all rules, with one bonus for sale.
RaidsConfig& AddRaid(SmallContent& content) {
  MapConfig& map = *content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>(content.Map));
  map.Id = "raid";
  map.MapProperties.MapType = MapType::Raid;
  map.Monsters.emplace_back();
  RaidsConfig& raids = content.Config.FeaturesConfig.RaidsConfig;
  raids = {
      .EnableToken = "raids",
      .Planets = {{"Planet", {{.MinHeroLevel = 1, .MaxHeroLevel = 3, .Rewards = {{ItemType::Wood, 1}}}}}},
      .StartPrice = {ItemType::Fuel, 1},
      .MaxFuelCount = 3,
      .PossibleBonuses = {
          {.Bonus = {BonusType::SwordDamage, -1, 1.5f, true}, .Price = {ItemType::HardCurrency, 5}}}};
  raids.Planets[0].Levels[0].Map.Asset = content.Config.MapConfigs.back();
  return raids;
}

const std::vector<Breach> RaidBreaches{
    {"RaidsConfig: whoever has the EnableToken needs a raid",
     [](SmallContent& content) { AddRaid(content).Planets.clear(); }},
    {"its map must be of the type Raid",
     [](SmallContent& content) { AddRaid(content).Planets[0].Levels[0].Map = {}; }},
    {"PlanetId \"Plant\": it must be a planet of PlanetsConfig",
     [](SmallContent& content) { AddRaid(content).Planets[0].PlanetId = "Plant"; }},
    {"Levels[0].Rewards: ",
     [](SmallContent& content) { AddRaid(content).Planets[0].Levels[0].Rewards.resize(7); }},
    {"StartPrice: the tank is full at 3",
     [](SmallContent& content) { AddRaid(content).StartPrice.Amount = 4; }},
    {"RaidsConfig.StartPrice: Amount must be at least 0",
     [](SmallContent& content) { AddRaid(content).StartPrice.Amount = -1; }},
    {"StartPrice must say what it takes", [](SmallContent& content) { AddRaid(content).StartPrice = {}; }},
    {"PossibleBonuses: SwordDamage: it is there twice",
     [](SmallContent& content) {
       std::vector<RaidBonusConfig>& bonuses = AddRaid(content).PossibleBonuses;
       bonuses.push_back(bonuses[0]);
     }},
    {"RaidsConfig.RevivePrice: nobody can pay with Axe",
     [](SmallContent& content) {
       AddRaid(content).RevivePrice = {ItemType::Axe, 1};
     }},
    {"SwordDamage: it needs a Price, or IsAdsPurchaseAvailable",
     [](SmallContent& content) { AddRaid(content).PossibleBonuses[0].Price = {}; }},
};
INSTANTIATE_TEST_SUITE_P(OfRaids, ContentCheckFinds, testing::ValuesIn(RaidBreaches));

TEST(ContentCheck, RaidsThatNeverComeNeedNothing) {
  SmallContent content;
  RaidsConfig& raids = AddRaid(content);
  raids.EnableToken.clear();
  raids.StartPrice = {};
  content.Config.GameObjectConfigs.Obstacles = {{.Type = ObstacleType::RaidBonusTerminal}};
  content.Config.MapConfigs.back()->Obstacles = {On<ObstacleConfig>({0, 0})};
  content.Config.MapConfigs.back()->Obstacles[0].Type = ObstacleType::RaidBonusTerminal;
  const auto isAboutRaids = testing::HasSubstr("RaidsConfig");
  EXPECT_THAT(CheckContent(content.Config, content.Tiles), testing::Not(testing::Contains(isAboutRaids)));
  raids = {};
  EXPECT_THAT(CheckContent(content.Config, content.Tiles), testing::Not(testing::Contains(isAboutRaids)));
}

MonsterTypeConfig& AddMonster(SmallContent& content, MonsterAttackType attack) {
  return content.Config.UnitsTypeConfigs.Monsters.emplace_back(
      MonsterTypeConfig{.AttackType = attack,
                        .AttackConfig = {.Damage = 1, .HitDistance = 2, .AttackTime = 2, .HitCooldown = 1},
                        .MaxHealth = 10,
                        .AttackDistance = 1,
                        .AttentionRange = 3,
                        .ColliderData = {.Radius = 0.5f}});
}

const std::vector<Breach> MonsterBreaches{
    {"MushroomMonster is Deal, so it needs an AttackTime and a HitCooldown",
     [](SmallContent& content) {
       AddMonster(content, MonsterAttackType::Deal).AttackConfig.HitCooldown = 0;
     }},
    {"MushroomMonster is Melee, so it needs a HitDistance beyond its body",
     [](SmallContent& content) {
       AddMonster(content, MonsterAttackType::Melee).AttackConfig.HitDistance = 0.5f;
     }},
    {"MushroomMonster is Cast, so it needs an AttackDistance beyond its body",
     [](SmallContent& content) { AddMonster(content, MonsterAttackType::Cast).AttackDistance = 0; }},
};
INSTANTIATE_TEST_SUITE_P(OfMonsters, ContentCheckFinds, testing::ValuesIn(MonsterBreaches));

void GiveOutfit(SmallContent& content, BonusConfig bonus) {
  content.Config.SkinsConfig.Configs[0].Bonuses = {std::move(bonus)};
}

// A gear that does something, with a strength for each rarity but the best.
GearConfig& AddGear(SmallContent& content) {
  content.Config.BonusesConfig.Bonuses = {{.BonusType = BonusType::AxeGather, .IsPercent = true}};
  return content.Config.GearsConfig.Gears.emplace_back(
      GearConfig{.GearType = GearType::Gum,
                 .BonusType = BonusType::AxeGather,
                 .RarityValues = {{RarityType::Common, 1.1f},
                                  {RarityType::Uncommon, 1.2f},
                                  {RarityType::Rare, 1.3f},
                                  {RarityType::Epic, 1.4f}}});
}

const std::vector<Breach> BonusBreaches{
    {"SwordDamage: it is a factor, 1.25 for 25 % more, with IsPercent",
     [](SmallContent& content) {
       GiveOutfit(content, {BonusType::SwordDamage, -1, 50});
     }},
    {"SwordDamage: it is a factor",
     [](SmallContent& content) {
       GiveOutfit(content, {BonusType::SwordDamage, -1, 0, true});
     }},
    {"MaxHP_Absolute: it is what is added",
     [](SmallContent& content) {
       GiveOutfit(content, {BonusType::MaxHP_Absolute, -1, 1.5f, true});
     }},
    {"GoldDeposit: it is a chance",
     [](SmallContent& content) {
       GiveOutfit(content, {BonusType::GoldDeposit, -1, 15});
     }},
    {"MaxHP_Absolute: skins give it for ever",
     [](SmallContent& content) {
       GiveOutfit(content, {BonusType::MaxHP_Absolute, 10, 5});
     }},
    {"BusyTime: who has the skin could never fight again",
     [](SmallContent& content) {
       GiveOutfit(content, {BonusType::BusyTime, -1, 1});
     }},
    {"HeroInstantGather: only gear can give it",
     [](SmallContent& content) {
       GiveOutfit(content, {BonusType::HeroInstantGather, -1, 0.1f});
     }},
    {"ResourceGather: its AdditionalData must be ResourceBonusAdditionalData",
     [](SmallContent& content) {
       GiveOutfit(content, {BonusType::ResourceGather, -1, 1.2f, true});
     }},
    {"RespawnConfig.RespawnBonus: MoveSpeed: it is a factor",
     [](SmallContent& content) {
       content.Config.RespawnConfig.RespawnBonus.BonusType = BonusType::MoveSpeed;
     }},
    {"obstacle 1: AxeGather: it is a factor",
     [](SmallContent& content) {
       const auto bonus = std::make_shared<ObstacleBonusAdditionalConfig>();
       bonus->Type = BonusType::AxeGather;
       content.Map.Obstacles.emplace_back(On<ObstacleConfig>({0, 0})).AdditionalConfig = bonus;
     }},
    {"GearsConfig: Gum: AxeGather: the RarityValue of Legendary",
     [](SmallContent& content) { AddGear(content); }},
    {"GearsConfig: Gum: it needs NameKey", [](SmallContent& content) { AddGear(content); }},
    {"GearsConfig: Gum: AxeGather: BonusesConfig.Bonuses must have it",
     [](SmallContent& content) {
       AddGear(content);
       content.Config.BonusesConfig.Bonuses.clear();
     }},
    {"BonusesConfig.Bonuses: gear with MonsterKillGather needs MonsterKillGatherAdditional",
     [](SmallContent& content) { AddGear(content).BonusType = BonusType::MonsterKillGather; }},
    {"GearsConfig.Gears: Gum: each needs a GearType of its own",
     [](SmallContent& content) {
       const GearConfig gear = AddGear(content);
       content.Config.GearsConfig.Gears.push_back(gear);
     }},
    {"GearsConfig.Gears: the chests of ShopConfig need a gear to give",
     [](SmallContent& content) { content.Config.ShopConfig.GearChestsConfig.Chests.resize(1); }},
    {"chest 1.Reward: GearsConfig has no gear Gum",
     [](SmallContent& content) {
       content.Map.Chests.emplace_back(On<MapChestConfig>({0, 0})).Reward = {ItemType::Gum, 1};
     }},
    {"ShopConfig.GearChestsConfig: chest 0: it needs RarityWeights",
     [](SmallContent& content) { content.Config.ShopConfig.GearChestsConfig.Chests.resize(1); }},
};
INSTANTIATE_TEST_SUITE_P(OfBonuses, ContentCheckFinds, testing::ValuesIn(BonusBreaches));

}  // namespace
}  // namespace Varnholt::Common
