#include "Tests/Common/Configs/ContentCheckTest.h"

#include <gmock/gmock.h>

#include "Configs/Checks/AssetCheck.h"
#include "Configs/Checks/TextCheck.h"
#include "Configs/Decors/DecorObjectType.h"
#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/LoadGameConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Text/Language.h"
#include "Tests/Common/SmallContent.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;

TEST(ContentCheck, TheGameKeepsAllRules) {
  Engine::Assets assets(ProjectFile("Content"));
  const std::shared_ptr<GameConfig> config = LoadGameConfig(assets);
  const Engine::AssetRef<TileRegistry> tiles = assets.Get<TileRegistry>("TileRegistry");
  EXPECT_THAT(CheckContent(*config, *tiles), IsEmpty());
  EXPECT_THAT(CheckAssets(*config, *tiles, assets), IsEmpty());
}

TEST(AssetCheck, NamesWhatAMapLacks) {
  const Engine::Assets none("");
  SmallContent content;
  content.Map.Decors.emplace_back().Type = DecorObjectType::DryIvy;
  EXPECT_THAT(CheckAssets(content.Config, content.Tiles, none),
              Contains("maps/map: there is no asset Decor_DryIvy"));
}

TEST(AssetCheck, NamesPicturesThatAreMissing) {
  const Engine::Assets none("");
  SmallContent content;
  content.Config.SkinsConfig.Configs[0].NameKey = "pirate";
  content.Config.ShopConfig.GearChestsConfig.Chests = {{.RarityType = RarityType::Common}};
  EXPECT_THAT(CheckAssets(content.Config, content.Tiles, none),
              IsSupersetOf({"SkinsConfig: there is no sprite Skin_pirate",
                            "ShopConfig.GearChestsConfig: there is no sprite GearChest_Common_Open"}));
}

TEST(TextCheck, FindsWhatALanguageLacks) {
  SmallContent content;
  content.Config.SkinsConfig.Configs[0].NameKey = "pirate";
  const Engine::Language language{
      .Tables = {{"Planets", {{"pirate", "Pirate"}}}, {"Quests", {{"first", ""}, {"second", ""}}}}};
  EXPECT_THAT(CheckTexts(content.Config, language),
              ElementsAre("SkinsConfig.Configs[0].NameKey: there is no text \"pirate\" in Skins"));
}

TEST(TextCheck, FindsWhatATranslationLacksAndPutsTogetherWrong) {
  const Engine::Language first{.Tables = {{"Page", {{"begin", "Play"}, {"end", "Leave"}}},
                                          {"UI",
                                           {{"level", "<color=FF0000>Level</color> {0}"},
                                            {"price", "{0} for {1:F0} coins"},
                                            {"hint", "<3 <b>"},
                                            {"end", "Done"}}}}};
  const Engine::Language second{.Tables = {{"UI",
                                            {{"level", "<color=FF0000>Stufe {1}"},
                                             {"price", "Nur {1} Münzen"},
                                             {"hint", "<3 <b>"},
                                             {"new", "{0}"}}}}};
  EXPECT_THAT(
      CheckTranslation(second, first),
      ElementsAre("Page: the table is missing", "UI/end: the text is missing",
                  HasSubstr("UI/hint: <b> is no tag"), "UI/level: it has {1}, which the first language lacks",
                  "UI/level: a <color> or <nobr> ends in one language only",
                  "UI/new: the first language lacks this text"));
}

TEST(TextCheck, NamesWhatTheGameWouldNotUnderstand) {
  const Engine::Language language{.Tables = {{"Page", {{"old_browser", "<b>Oh</b>"}}},
                                             {"UI",
                                              {{"key", "Press <Enter>, <color={0}>{1:F0}</color>"},
                                               {"level", "Level {0:N0}"},
                                               {"latin_1", "\xC4lv\xF6n"},
                                               {"months_short", "Jan Feb Mar"}}}}};
  EXPECT_THAT(CheckTranslation(language, language),
              ElementsAre(HasSubstr("UI/level: No number is written as \"N0\""),
                          "UI: its file must be saved as UTF-8", HasSubstr("UI/months_short: ")));
}

TEST(TextCheck, NamesTheCharactersThatTheFontOfALanguageLacks) {
  const Engine::TemporaryFolder folder;
  folder.Write("fonts/Main.json", R"({"Faces": ["comfortaa/Comfortaa-Bold.ttf"]})");
  Engine::Assets assets(folder.Path());
  Engine::Language language{.Tables = {{"Fonts", {{"font", "Main"}}}, {"UI", {{"cat", "猫\nKočka, 猫"}}}}};
  EXPECT_THAT(CheckFont(language, assets), ElementsAre(HasSubstr("Main lacks 猫: ")));
  language.Tables["Fonts"]["font"] = "Brush";
  EXPECT_THAT(CheckFont(language, assets), ElementsAre(HasSubstr("Brush")));
}

TEST(ContentCheck, ASmallGameIsEnough) {
  const SmallContent content;
  EXPECT_THAT(CheckContent(content.Config, content.Tiles), IsEmpty());
}

TEST(ContentCheck, OneGiftForAnAdNeedsNoId) {
  SmallContent content;
  content.Config.ShopConfig.HardCurrencyShopBlockConfig.HardCurrencyPurchases = {
      {.HardCurrencyCount = 8, .IsAds = true}};
  content.Config.ShopConfig.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs = {
      {.Amount = 1, .IsAds = true}};
  EXPECT_THAT(CheckContent(content.Config, content.Tiles), IsEmpty());
}

TeleportConfig& AddTeleport(SmallContent& content) {
  content.Config.GameObjectConfigs.Teleports.resize(1);
  TeleportConfig& teleport = content.Map.Teleports.emplace_back(On<TeleportConfig>({0, 0}));
  teleport.Offset = {-2, 0, 0};
  teleport.TargetSpawnPoint = content.Map.MapProperties.SpawnPoint;
  return teleport;
}

ContractConfig& AddTrade(SmallContent& content) {
  return content.Map.ContractProviders.emplace_back().Contracts.emplace_back();
}

TEST(ContentCheck, LandMayWaitForOtherLandAndForWhatStandsThere) {
  SmallContent content;
  HexConfig& hex = content.Map.HexField[1];
  hex.UnlockPrice.push_back({ItemType::HexUnlocked, 0, "0_0"});
  hex.PlatformUnlockRequirements = {{ItemType::HexUnlocked, 0, "0_0"}};
  content.Config.GameObjectConfigs.LockableObjects.resize(1);
  LockableObjectConfig& door = content.Map.LockableObjects.emplace_back();
  door.FullIdTag.Id = "7";
  hex.ShowRequirements = {{ItemType::LockableObjectUnlocked, 7}};
  AddTeleport(content);
  hex.PlatformShowRequirements = {{ItemType::Teleport, 1}};
  content.Map.CompleteTags();
  EXPECT_THAT(CheckContent(content.Config, content.Tiles), IsEmpty());
}

TEST_P(ContentCheckFinds, Breach) {
  SmallContent content;
  GetParam().Break(content);
  content.Map.CompleteTags();
  EXPECT_THAT(CheckContent(content.Config, content.Tiles), Contains(HasSubstr(GetParam().Finding)));
}

const std::vector<Breach> HexBreaches{
    {"maps/map: hex 0_0: there is another hex in the same place",
     [](SmallContent& content) {
       content.Map.HexField.push_back(SmallContent::Hex({0, 0}));
     }},
    {"hex 0_5000: rows go from -4999 to 4999",
     [](SmallContent& content) {
       content.Map.HexField.push_back(SmallContent::Hex({0, 5000}));
     }},
    {"hex 0_1: Trying to get a undeclared tile type for id=Lava",
     [](SmallContent& content) { ForSale(content).TileId = "Lava"; }},
    {"hex 0_0: Trying to get a undeclared tile type for id=Lava",
     [](SmallContent& content) { content.Map.HexField[0].TileId = "Lava"; }},
    {"hex 0_1: Angle must be a multiple of 60", [](SmallContent& content) { ForSale(content).Angle = 90; }},
    {"hex 0_1: UnlockerPlatformParentHex",
     [](SmallContent& content) { ForSale(content).UnlockerPlatformParentHex.reset(); }},
    {"hex 0_1: UnlockerPlatformParentHex",
     [](SmallContent& content) {
       content.Map.HexField.push_back(SmallContent::Hex({0, 3}));
       ForSale(content).UnlockerPlatformParentHex = {0, 3};
     }},
    {"hex 0_1: UnlockerPlatformParentHex: the hero cannot walk on 0_0",
     [](SmallContent& content) { content.Map.HexField[0].TileId = "Cliff"; }},
    {"hex 0_1: bridges", [](SmallContent& content) { ForSale(content).TileId = "Bridge"; }},
    {"there is no hero spawn point map/SpawnPoint/cave",
     [](SmallContent& content) { content.Map.MapProperties.SpawnPoint.Id = "cave"; }},
    {"map point start: there is another HeroSpawnPoint with this FullIdTag",
     [](SmallContent& content) { content.Map.MapPoints.push_back(content.Map.MapPoints[0]); }},
    {"the hero must arrive on a hex that is open",
     [](SmallContent& content) {
       content.Map.MapPoints[0].Coords = {0, 1};
     }},
    {"the hero cannot walk where he arrives",
     [](SmallContent& content) { content.Map.HexField[0].TileId = "Cliff"; }},
};
INSTANTIATE_TEST_SUITE_P(OfHexes, ContentCheckFinds, testing::ValuesIn(HexBreaches));

TEST(ContentCheck, NamesOnlyTheHexesThatWaitForEachOther) {
  SmallContent content;
  // 0_3 waits for 0_2, which waits for 0_1, which waits for 0_2.
  for (const int row : {2, 3}) {
    HexConfig hex = SmallContent::Hex({0, row});
    hex.ShowRequirements = {{ItemType::HexUnlocked, 0, fmt::format("0_{}", row - 1)}};
    content.Map.HexField.push_back(hex);
  }
  ForSale(content).PlatformShowRequirements = {{ItemType::HexUnlocked, 0, "0_2"}};
  content.Map.CompleteTags();
  EXPECT_THAT(CheckContent(content.Config, content.Tiles),
              ElementsAre("maps/map: hex 0_1: it can never open: it waits for 0_2, which waits for it",
                          "maps/map: hex 0_2: it can never open: it waits for 0_1, which waits for it"));
}

const std::vector<Breach> RequirementBreaches{
    {"hex 0_1: UnlockPrice: HardCurrency: this cannot be asked for here: ask for goods",
     [](SmallContent& content) {
       ForSale(content).UnlockPrice = {{ItemType::HardCurrency, 5}};
     }},
    {"hex 0_1: UnlockPrice: Wood: Amount must be more than 0",
     [](SmallContent& content) {
       ForSale(content).UnlockPrice = {{ItemType::Wood, 0}};
     }},
    {"hex 0_1: UnlockPrice: Wood: it can only be asked for once",
     [](SmallContent& content) {
       ForSale(content).UnlockPrice = {{ItemType::Wood, 1}, {ItemType::Wood, 2}};
     }},
    {"hex 0_1: UnlockPrice: only teleports open with other objects",
     [](SmallContent& content) {
       AddDoor(content, "7");
       ForSale(content).UnlockPrice = {{ItemType::LockableObjectUnlocked, 7}};
     }},
    {"hex 0_1: it can never open",
     [](SmallContent& content) {
       AddDoor(content, "7").Coords = {0, 1};
       ForSale(content).ShowRequirements = {{ItemType::LockableObjectUnlocked, 7}};
     }},
    {"hex 0_1: ShowRequirements: HexUnlocked: Data must name a hex",
     [](SmallContent& content) {
       ForSale(content).ShowRequirements = {{ItemType::HexUnlocked, 0, "here"}};
     }},
    {"hex 0_1: ShowRequirements: HexUnlocked: Data must name a hex",
     [](SmallContent& content) {
       ForSale(content).ShowRequirements = {{ItemType::HexUnlocked, 0, "9_9"}};
     }},
    {"hex 0_1: who lacks the Token would get no hint: put it into PlatformShowRequirements",
     [](SmallContent& content) {
       ForSale(content).PlatformUnlockRequirements = {{ItemType::Token, 0, "key"}};
     }},
    {"hex 0_1: who lacks the Token would get no hint: put it into PlatformShowRequirements",
     [](SmallContent& content) {
       ForSale(content).UnlockPrice.push_back({ItemType::Token, 0, "key"});
     }},
    {"chest 1: HexShowRequirements: Token: Data must name the token",
     [](SmallContent& content) {
       content.Map.Chests = {On<MapChestConfig>({0, 0})};
       content.Map.Chests[0].HexShowRequirements = {{ItemType::Token, 1}};
     }},
    {"teleport 1: UnlockPrice: LockableObjectUnlocked: Amount must be the id",
     [](SmallContent& content) {
       AddTeleport(content).UnlockPrice = {{ItemType::LockableObjectUnlocked, 8}};
     }},
    {"it lies on the way between the platforms of hexes 0_1 and 0_-1",
     [](SmallContent& content) {
       HexConfig south = ForSale(content);
       south.Coords = {0, -1};
       content.Map.HexField.push_back(south);
       AddTeleport(content).Offset = {0, 0, 1.2f};
       ColliderConfig& ring = content.Config.GameObjectConfigs.Teleports[0].InteractablePanelConfig;
       ring = {.Type = ColliderType::Circle, .Radius = 0.6f};
     }},
    {"teleport 1: who lacks the LockableObjectUnlocked would get no hint",
     [](SmallContent& content) {
       AddDoor(content, "7");
       AddTeleport(content).UnlockPrice = {{ItemType::Wood, 5}, {ItemType::LockableObjectUnlocked, 7}};
     }},
    {"hex 0_1: UnlockPrice: a platform has room for 6 kinds of goods",
     [](SmallContent& content) {
       for (const ItemType goods : {ItemType::Plank, ItemType::Slime, ItemType::Bomb, ItemType::Iron,
                                    ItemType::Gold, ItemType::Cactus})
         ForSale(content).UnlockPrice.push_back({goods, 1});
     }},
    {"hex 0_1: UnlockPrice: HeroLevel: this cannot be asked for here, but in ShowRequirements or ",
     [](SmallContent& content) {
       ForSale(content).UnlockPrice = {{ItemType::HeroLevel, 5}};
     }},
    {"lockable object door: FullIdTag.Id must be a number",
     [](SmallContent& content) { AddDoor(content, "door").DepositGenerator.emplace(); }},
    {"lockable object 7: MonsterSpawner.MonsterConfig.FullIdTag.Id must be the same as its Id",
     [](SmallContent& content) { AddDoor(content, "7").MonsterSpawner.emplace(); }},
};
INSTANTIATE_TEST_SUITE_P(OfRequirements, ContentCheckFinds, testing::ValuesIn(RequirementBreaches));

const std::vector<Breach> ObjectBreaches{
    {"deposit 1: there is no hex 5_5",
     [](SmallContent& content) {
       content.Map.ResourceDeposits[0].Coords = {5, 5};
     }},
    {"decor on 5_5: there is no hex 5_5",
     [](SmallContent& content) {
       content.Map.Decors.emplace_back().Coords = {5, 5};
     }},
    {"deposit 1: it covers the platform of hex 0_1",
     [](SmallContent& content) {
       content.Map.ResourceDeposits[0].Offset = {0, 0, 1.5f};
     }},
    {"deposit 2: the Id is taken", [](SmallContent& content) { content.Map.ResourceDeposits[0].Id = 2; }},
    {"deposit 1: Resource deposit type config for type=LabSafe not found",
     [](SmallContent& content) { content.Map.ResourceDeposits[0].Type = ResourceDepositType::LabSafe; }},
    {"monster 0: Monster type config for type=Rat not found",
     [](SmallContent& content) { content.Map.Monsters.emplace_back().Type = MonsterType::Rat; }},
    {"chest 1: FullIdTag.Id must be its own among all maps",
     [](SmallContent& content) {
       content.Config.MapConfigs.push_back(std::make_shared<MapConfig>(content.Map));
       content.Map.Chests = {On<MapChestConfig>({0, 0})};
       content.Config.MapConfigs[1]->Chests = {On<MapChestConfig>({0, 0})};
     }},
    {"converter 0: RequirementAmount needs a number for each requirement",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Converters.emplace_back().Contract.Requirements = {
           {ItemType::Wood, 1}};
       content.Map.Converters.emplace_back().RewardAmount = 1;
     }},
    {"contract provider 0: it needs one contract, and never gets to a second one",
     [](SmallContent& content) { content.Map.ContractProviders.emplace_back().Contracts.resize(2); }},
    {"contract provider 0: only workbenches have the ContractKind TierSequence",
     [](SmallContent& content) {
       content.Map.ContractProviders.emplace_back().ContractKind = ContractKind::TierSequence;
     }},
    {"contract provider 0.Contracts[0].Requirements: needs 1 to 3 entries",
     [](SmallContent& content) { content.Map.ContractProviders.emplace_back().Contracts.resize(1); }},
    {"contract provider 0: Requirements: HardCurrency: a contract asks for goods of the backpack",
     [](SmallContent& content) {
       AddTrade(content).Requirements = {{ItemType::HardCurrency, 5}};
     }},
    {"contract provider 0: Requirements: Wood: it can only be asked for once",
     [](SmallContent& content) {
       AddTrade(content).Requirements = {{ItemType::Wood, 5}, {ItemType::Wood, 1}};
     }},
    {"contract provider 0: Requirements: Wood: Amount must be more than 0",
     [](SmallContent& content) { AddTrade(content).Requirements = {{ItemType::Wood}}; }},
    {"workbench 1: its type needs Contracts",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Workbenches.resize(1);
       content.Map.Workbenches = {On<WorkbenchConfig>({0, 0})};
     }},
    {"obstacle 1: AdditionalConfig: a bonus with IsSavable needs DurationInSeconds",
     [](SmallContent& content) {
       const auto bonus = std::make_shared<ObstacleBonusAdditionalConfig>();
       bonus->IsSavable = true;
       content.Map.Obstacles.emplace_back(On<ObstacleConfig>({0, 0})).AdditionalConfig = bonus;
     }},
    {"obstacle 1: nobody can step through it without",
     [](SmallContent& content) {
       content.Map.Obstacles.emplace_back(On<ObstacleConfig>({0, 0})).Type = ObstacleType::TimePortal;
     }},
    {"obstacle 1: its AdditionalConfig does nothing without",
     [](SmallContent& content) {
       content.Map.Obstacles.emplace_back(On<ObstacleConfig>({0, 0})).AdditionalConfig =
           std::make_shared<InteractableObjectDamageConfig>();
     }},
    {"obstacle 1: AdditionalConfig: there is no skin 9",
     [](SmallContent& content) {
       const auto outfit = std::make_shared<SkinPlatformAdditionalConfig>();
       outfit->SkinId = 9;
       content.Map.Obstacles.emplace_back(On<ObstacleConfig>({0, 0})).AdditionalConfig = outfit;
     }},
    {"stateable obstacle 1: AdditionalConfig: it can only be a TransformsAdditionalConfig",
     [](SmallContent& content) {
       content.Map.StateableObstacles.emplace_back(On<StateableObstacleConfig>({0, 0})).AdditionalConfig =
           std::make_shared<ObstacleBonusAdditionalConfig>();
     }},
    {"interaction button 1: it needs the Scenario that it begins",
     [](SmallContent& content) { AddButton(content, nullptr); }},
    {"lockable object 7: its platform lies where nobody can walk",
     [](SmallContent& content) {
       AddDoor(content, "7").UnlockPrice = {{ItemType::Wood, 1}};
       content.Config.GameObjectConfigs.LockableObjects[0].UnlockerConfig.DistanceFromCenterToPlatform = -5;
     }},
    {"hex 0_1: its platform is so near the ring of workbench 1",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Workbenches.resize(1);
       content.Config.GameObjectConfigs.Workbenches[0].InteractionArea.Radius = 0.6f;
       content.Map.Workbenches = {On<WorkbenchConfig>({0, 0})};
       content.Map.Workbenches[0].Offset = {0, 0, 0.3f};
     }},
    {"workbench 1: its ring lies where nobody can walk",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Workbenches.resize(1);
       content.Config.GameObjectConfigs.Workbenches[0].InteractionArea = {.DistanceFromObjectCenter = 1.6f,
                                                                          .Radius = 0.6f};
       content.Map.Workbenches = {On<WorkbenchConfig>({0, 0})};
       content.Map.Workbenches[0].Offset = {0, 0, -2};
       content.Map.Workbenches[0].Angle = 180;
     }},
    {"lockable object 7: the hero arrives on its platform",
     [](SmallContent& content) {
       AddDoor(content, "7").UnlockPrice = {{ItemType::Wood, 1}};
       content.Map.MapProperties.IsNeedLandingModule = true;
     }},
    {"lockable object 7: DepositGenerator: deposit 1 must stand on a neighbouring hex",
     [](SmallContent& content) {
       AddDoor(content, "7").DepositGenerator = DepositGeneratorConfig{.GeneratedDepositList = {1}};
     }},
    {"lockable object 7: DepositGenerator: there is no deposit 9",
     [](SmallContent& content) {
       AddDoor(content, "7").DepositGenerator = DepositGeneratorConfig{.GeneratedDepositList = {9}};
     }},
    {"lockable object 7: DepositGenerator: deposit 2 must stand on the same hex as the others",
     [](SmallContent& content) {
       content.Map.ResourceDeposits[0].Coords = {0, 1};
       content.Map.ResourceDeposits[1].Coords = {1, 0};
       AddDoor(content, "7").DepositGenerator = DepositGeneratorConfig{.GeneratedDepositList = {1, 2}};
     }},
    {"monster 0: ShieldDepositIds: there is no deposit 9",
     [](SmallContent& content) { content.Map.Monsters.emplace_back().ShieldDepositIds = {9}; }},
    {"lockable object 7: nobody can pay for it",
     [](SmallContent& content) {
       LockableObjectConfig& door = AddDoor(content, "7");
       door.UnlockPrice = {{ItemType::Wood, 5}};
       door.IsInteractionAreaShown = true;
     }},
    {"tree 1 must be at least 3 units away from it",
     [](SmallContent& content) { content.Map.Monsters.emplace_back(); }},
    {"teleport 1: TargetSpawnPoint: there is no hero spawn point map/SpawnPoint/roof",
     [](SmallContent& content) { AddTeleport(content).TargetSpawnPoint.Id = "roof"; }},
};
INSTANTIATE_TEST_SUITE_P(OfObjects, ContentCheckFinds, testing::ValuesIn(ObjectBreaches));

const std::vector<Breach> SectionBreaches{
    {"InterstitialsConfig.InterstitialDynamicPartConfigsList[0].CooldownInSeconds: must be more than 0",
     [](SmallContent& content) {
       content.Config.InterstitialsConfig.InterstitialDynamicPartConfigsList.emplace_back();
     }},
    {"for a game without these ads, state \"CanBeShown\": false",
     [](SmallContent& content) {
       content.Config.InterstitialsConfig.InterstitialDynamicPartConfigsList.emplace_back();
     }},
    {"GameObjectConfigs.ResourceDeposits[0].MaxAmount: must be more than 0",
     [](SmallContent& content) { content.Config.GameObjectConfigs.ResourceDeposits[0].MaxAmount = 0; }},
    {"config/ContentVersion.json: it must be",
     [](SmallContent& content) { --content.Config.ContentVersion; }},
    {"config/ContentVersion.json: it must be",
     [](SmallContent& content) { ++content.Config.ContentVersion; }},
    {"QuestTreeConfig: MainLine/Group/Block: Quests[1] \"rest\" needs Phases",
     [](SmallContent& content) {
       QuestBlockConfig& block = content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0];
       block.Quests[1] = {};
       block.Quests[1].DescriptionKey = "rest";
     }},
    {"QuestTreeConfig: MainLine/Group/Block: Quests[1] needs a DescriptionKey",
     [](SmallContent& content) {
       content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests[1].DescriptionKey =
           "";
     }},
    {"QuestTreeConfig: MainLine/Group/Block: it needs Quests",
     [](SmallContent& content) {
       content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests.clear();
     }},
    {"QuestTreeConfig: twice: another quest has this DescriptionKey",
     [](SmallContent& content) {
       QuestBlockConfig& block = content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0];
       for (QuestConfig& quest : block.Quests) quest.DescriptionKey = "twice";
     }},
    {"maps/map: there is another map of this name",
     [](SmallContent& content) {
       content.Config.MapConfigs.push_back(std::make_shared<MapConfig>(content.Map));
     }},
    {"maps/map: no planet has it",
     [](SmallContent& content) { content.Config.PlanetsConfig.Planets[0].Locations.clear(); }},
    {"PlanetsConfig: Twin: its MainLocation map must be among its own Locations only",
     [](SmallContent& content) {
       content.Config.PlanetsConfig.Planets.push_back(content.Config.PlanetsConfig.Planets[0]);
       content.Config.PlanetsConfig.Planets[1].Id = "Twin";
     }},
    {"PlanetsConfig: Planet: there is no map moon",
     [](SmallContent& content) { content.Config.PlanetsConfig.Planets[0].MainLocation = "moon"; }},
    {"HeroConfig.ExperienceLevels",
     [](SmallContent& content) { content.Config.HeroConfig.ExperienceLevels = {0}; }},
    {"HeroConfig.HeroSpeed", [](SmallContent& content) { content.Config.HeroConfig.HeroSpeed = 0.025f; }},
    {"HeroConfig.GatherDistance: it must be more than his Radius",
     [](SmallContent& content) { content.Config.HeroConfig.GatherDistance = 0.5f; }},
    {"HeroConfig.EvasionInPersent: it is a factor",
     [](SmallContent& content) { content.Config.HeroConfig.EvasionInPersent = 10; }},
    {"DoubleGatherFeatureConfig.BonusConfig: BonusTime must be more than 0",
     [](SmallContent& content) {
       content.Config.FeaturesConfig.DoubleGatherFeatureConfig = {.EnableToken = "x2",
                                                                  .BonusConfig = {.BonusTime = -1}};
     }},
    {"SoundsConfig.SoundsData: DoorUse is there twice",
     [](SmallContent& content) {
       content.Config.SoundsConfig.SoundsData.assign(2, {.SoundType = SoundType::DoorUse});
     }},
    {"ToolsConfig: Pickaxe needs its first tier",
     [](SmallContent& content) { content.Config.ToolsConfig.Tools.pop_back(); }},
    {"DistanceFromCenterToPlatform: the platform must reach",
     [](SmallContent& content) {
       content.Config.HexViewConfig.UnlockerPositionConfig.DistanceFromCenterToPlatform = 2.1f;
     }},
    {"GameObjectConfigs.Chest: only circles without offset",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Chest.Colliders[0].Type = ColliderType::Rect;
     }},
    {"UnitsTypeConfigs.Monsters: MushroomMonster is there twice",
     [](SmallContent& content) { content.Config.UnitsTypeConfigs.Monsters.resize(2); }},
    {"MushroomMonster is Ranged, so it needs a RangedAttackConfig",
     [](SmallContent& content) {
       content.Config.UnitsTypeConfigs.Monsters.emplace_back().AttackType = MonsterAttackType::Ranged;
     }},
    {"Converters: WoodToPlanks: only workbenches have the ContractKind TierSequence",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Converters.emplace_back().ContractKind = ContractKind::TierSequence;
     }},
    {"Converters: WoodToPlanks: only contract providers have the ContractKind OneTime",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Converters.emplace_back().ContractKind = ContractKind::OneTime;
     }},
    {"Converters: WoodToPlanks: its Reward is made again and again",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Converters.emplace_back().Contract.Reward = {ItemType::Axe, 1};
     }},
    {"Workbenches: Axe: only contract providers have the ContractKind OneTime",
     [](SmallContent& content) {
       WorkbenchTypeConfig& axe = content.Config.GameObjectConfigs.Workbenches.emplace_back();
       axe.ToolType = ToolType::Axe;
       axe.ContractKind = ContractKind::OneTime;
     }},
    {"LockableObjects: PowerGenerator.InteractionArea: nobody can touch it",
     [](SmallContent& content) {
       AddDoor(content, "7");
       content.Config.GameObjectConfigs.LockableObjects[0].Colliders = {{.Radius = 0.8f}};
     }},
    {"teleport 1: who arrives at map/SpawnPoint/start stands in its ring",
     [](SmallContent& content) { AddTeleport(content).Offset = {}; }},
    {"ResourceDeposits: Tree_01_01 needs the ToolType that works it",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.ResourceDeposits[0].ToolType = ToolType::None;
     }},
    {"SavableStackableItems: who begins anew begins with the first level",
     [](SmallContent& content) {
       content.Config.FeaturesConfig.TimeRiftConfig = {.EnableToken = "anew",
                                                       .SavableStackableItems = {ItemType::Experience}};
     }},
    {"TimeRiftDoubleGatherTime: there is no double gathering",
     [](SmallContent& content) {
       const TieredBonusType family = TieredBonusType::TimeRiftDoubleGatherTime;
       content.Config.FeaturesConfig.TimeRiftConfig = {.EnableToken = "anew",
                                                       .TieredBonusPriceConfigs = {{family, {}}}};
       content.Config.BonusesConfig.TieredBonuses[family];
     }},
    {"FeaturesConfig.RaidsConfig: heroes of level 4 to 6 have no raid",
     [](SmallContent& content) {
       std::vector<RaidPlanetConfig>& planets = content.Config.FeaturesConfig.RaidsConfig.Planets;
       planets.emplace_back().Levels = {{.GlobalIdx = 1, .MinHeroLevel = 1, .MaxHeroLevel = 3},
                                        {.GlobalIdx = 2, .MinHeroLevel = 7, .MaxHeroLevel = 9}};
     }},
    {"raid 2: MinHeroLevel: the raid before is for heroes up to level 3",
     [](SmallContent& content) {
       std::vector<RaidPlanetConfig>& planets = content.Config.FeaturesConfig.RaidsConfig.Planets;
       planets.emplace_back().Levels = {{.GlobalIdx = 1, .MinHeroLevel = 1, .MaxHeroLevel = 3},
                                        {.GlobalIdx = 2, .MinHeroLevel = 3, .MaxHeroLevel = 9}};
     }},
    {"raid 1: Rewards need something that the player sees",
     [](SmallContent& content) {
       content.Config.FeaturesConfig.RaidsConfig.Planets.emplace_back().Levels = {
           {.GlobalIdx = 1, .Rewards = {{ItemType::Token, 0, "won"}}}};
     }},
    {"ShopConfig.Offers: one offer at most may open OnLaunch",
     [](SmallContent& content) {
       content.Config.ShopConfig.Offers.assign(2, {.PossibleShowTriggerData = {{}}});
     }},
    {"GameObjectConfigs.Workbenches: Axe: the Reward of contract 1 must be Axe with the Amount 2",
     [](SmallContent& content) {
       WorkbenchTypeConfig& axe = content.Config.GameObjectConfigs.Workbenches.emplace_back();
       axe.ToolType = ToolType::Axe;
       axe.Contracts = {{.Reward = {ItemType::Axe, 1}}, {.Reward = {ItemType::Axe, 3}}};
     }},
    {"QuestTreeConfig: Holiday: nobody ever gets to these quests: make them QuestBlocks of MainLine",
     [](SmallContent& content) {
       std::vector<QuestLineConfig>& lines = content.Config.QuestTreeConfig.QuestLines;
       lines.push_back({"Holiday", lines[0].QuestGroups});
     }},
    {"QuestTreeConfig: the first line must be MainLine",
     [](SmallContent& content) { content.Config.QuestTreeConfig.QuestLines[0].Name = "Holiday"; }},
    {"QuestTreeConfig: Group: EventOrPlanetName: there is no planet Plant; the nearest are Planet",
     [](SmallContent& content) {
       content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].EventOrPlanetName = "Plant";
     }},
    {"no map has the MapPoint map/Hex/0_1",
     [](SmallContent& content) {
       QuestGroupConfig& group = content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0];
       group.QuestBlocks[0].Quests[1].Pointers = {{"map", ObjectType::Hex, "0_1"}};
     }},
    {"Quests[second].Phases[0].DialogId: there is no dialogue hello",
     [](SmallContent& content) { FirstPhase<ShowDialogQuestPhaseConfig>(content).DialogId = "hello"; }},
    {"ShowDialog hello needs a WaitingFinishDialog hello behind it",
     [](SmallContent& content) { FirstPhase<ShowDialogQuestPhaseConfig>(content).DialogId = "hello"; }},
    {"ShowDialog hello needs a WaitingFinishDialog hello behind it",
     [](SmallContent& content) {
       const auto talk = std::make_shared<ShowDialogQuestPhaseConfig>();
       talk->DialogId = "hello";
       FirstPhase<ParallelSubQuestPhaseConfig>(content).Quests.emplace_back().Phases = {talk};
     }},
    {"DialogsConfig: hello: it needs Nodes, or it never ends",
     [](SmallContent& content) { content.Config.DialogsConfig.Dialogs = {{.Id = "hello"}}; }},
    {"DialogsConfig.Dialogs: \"hello\": each needs a name of its own",
     [](SmallContent& content) { content.Config.DialogsConfig.Dialogs.assign(2, {.Id = "hello"}); }},
    {"registries/TileRegistry: Biomes",
     [](SmallContent& content) { content.Tiles.Biomes.push_back(content.Tiles.Biomes[0]); }},
    {"Quests[second].Phases[0].LockableId: there is no map/Hex/7_7",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "7_7"};
     }},
    {"Quests[second].Phases[0].LockableId: nothing can name a trader",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::ContractProvider,
                                                                         "1"};
     }},
    {"InternetConfig.ReachabilityAddresses: one is the least",
     [](SmallContent& content) {
       content.Config.InternetConfig = {.PlayWithoutInternet = true, .ReachabilityAddresses = {}};
     }},
    {"AdBannerConfig: nothing gives the token banner",
     [](SmallContent& content) { content.Config.AdBannerConfig.Token = "banner"; }},
    {R"(nothing gives the token deals: let a quest give it, or state "FreeDealsNotificationStartToken": "")",
     [](SmallContent& content) {
       content.Config.ShopConfig.ShopBlockOrder = {ShopBlockType::GearChests};
       content.Config.ShopConfig.FreeDealsNotificationStartToken = "deals";
     }},
    {"TimeRiftHP needs prices, and tiers in BonusesConfig",
     [](SmallContent& content) {
       content.Config.FeaturesConfig.TimeRiftConfig.EnableToken = "anew";
       content.Config.BonusesConfig.TieredBonuses[TieredBonusType::TimeRiftHP] = {};
     }},
    {"SubscriptionConfig.ProductId: DefaultIAPConfig has no product club",
     [](SmallContent& content) { content.Config.SubscriptionConfig.ProductId = "club"; }},
    {"SubscriptionConfig.StaticRewards.SkinId: it must be -1, for none, or a skin",
     [](SmallContent& content) {
       content.Config.SubscriptionConfig = {.ProductId = "club", .StaticRewards = {.SkinId = 0}};
     }},
    {"SkinsConfig.DefaultSkinId",
     [](SmallContent& content) { content.Config.SkinsConfig.DefaultSkinId = 4; }},
};
INSTANTIATE_TEST_SUITE_P(OfSections, ContentCheckFinds, testing::ValuesIn(SectionBreaches));

const std::vector<Breach> ShopBreaches{
    {"ShopConfig.SkipitShopBlockConfig: one: it has no price",
     [](SmallContent& content) {
       content.Config.ShopConfig.SkipitShopBlockConfig.Configs = {{.Id = "one", .SkipitCount = 1}};
     }},
    {"ShopConfig.StyleTokensShopBlockConfig: five: it has no price",
     [](SmallContent& content) {
       content.Config.ShopConfig.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs = {
           {.Id = "five", .Amount = 5}};
     }},
    {"SkinsConfig.Configs: 1: it has no price",
     [](SmallContent& content) { content.Config.SkinsConfig.Configs.push_back({.Id = 1}); }},
    {"ToolsConfig: Axe: tier 1: it has no price",
     [](SmallContent& content) { content.Config.ShopConfig.ShopBlockOrder = {ShopBlockType::ToolUpgrades}; }},
    {"tier 0: Damage must be a whole number, and more than 0",
     [](SmallContent& content) { content.Config.ToolsConfig.Tools[0].Tiers[0].Damage = 0.5f; }},
    {"tier 1: Damage must be a whole number, and more than 1",
     [](SmallContent& content) { content.Config.ToolsConfig.Tools[0].Tiers[1].Damage = 1; }},
    {"ShopConfig.Offers: sun: it gives nothing",
     [](SmallContent& content) { content.Config.ShopConfig.Offers = {{.InternalId = "sun"}}; }},
    {"ShopConfig.Offers: knight: it follows the offer squire, which does not exist",
     [](SmallContent& content) {
       content.Config.ShopConfig.Offers = {
           {.InternalId = "knight", .StartTriggersData = {{OfferStartTriggerType::OfferFinished, "squire"}}}};
     }},
    {"ShopConfig.Offers: sun: it never begins: no token leads to it",
     [](SmallContent& content) {
       content.Config.ShopConfig.Offers = {
           {.InternalId = "sun", .StartTriggersData = {{OfferStartTriggerType::OfferFinished, "rain"}}},
           {.InternalId = "rain", .StartTriggersData = {{OfferStartTriggerType::OfferFinished, "sun"}}}};
     }},
    {"ShopConfig.Offers: rain: its token would begin it out of turn",
     [](SmallContent& content) {
       content.Config.ShopConfig.Offers = {
           {.InternalId = "sun", .StartTriggersData = {{OfferStartTriggerType::OfferFinished, "rain"}}},
           {.InternalId = "rain",
            .StartTriggersData = {{OfferStartTriggerType::TokenAdded, "wet"},
                                  {OfferStartTriggerType::OfferFinished, "sun"}}}};
     }},
    {"InterstitialDynamicPartConfigsList: one needs the StartTimeInMinutes 0",
     [](SmallContent& content) {
       content.Config.InterstitialsConfig.InterstitialDynamicPartConfigsList = {
           {.StartTimeInMinutes = 30, .CooldownInSeconds = 60}};
     }},
    {"ShopConfig.Offers: sun: IsRepeatable: it would come only once",
     [](SmallContent& content) {
       content.Config.ShopConfig.Offers = {
           {.InternalId = "sun",
            .StartTriggersData = {{OfferStartTriggerType::TokenAdded, "warm"}},
            .IsRepeatable = true}};
     }},
    {"ShopConfig.Offers: sun: ConditionsOffData must name what some heroes have",
     [](SmallContent& content) {
       content.Config.ShopConfig.Offers = {{.InternalId = "sun",
                                            .ConditionsOffData = {{{ItemType::Wood}}},
                                            .Rewards = {{ItemType::Wood, 1}}}};
     }},
    {"ShopConfig.SkipitShopBlockConfig: \"one\": each pack needs an id of its own",
     [](SmallContent& content) {
       content.Config.ShopConfig.SkipitShopBlockConfig.Configs = {
           {.Id = "one", .IAPId = "skipits", .SkipitCount = 10},
           {.Id = "one", .SkipitCount = 1, .HardCurrencyPrice = 8}};
     }},
    {"SkinsConfig.Configs: 0: each skin needs an Id of its own",
     [](SmallContent& content) { content.Config.SkinsConfig.Configs.resize(2, {.Id = 0}); }},
    {"ShopConfig.GearChestsConfig: 1: it has no price",
     [](SmallContent& content) { content.Config.ShopConfig.GearChestsConfig.Chests = {{.Id = 1}}; }},
    {"ShopConfig.ShopDailyDealsConfig.RefreshPrice: nobody can pay with Axe",
     [](SmallContent& content) {
       content.Config.ShopConfig.ShopBlockOrder = {ShopBlockType::DailyDeals};
       content.Config.ShopConfig.ShopDailyDealsConfig.RefreshPrice = {ItemType::Axe, 1};
     }},
    {"ShopDailyDealsConfig.Multiplier: ",
     [](SmallContent& content) { content.Config.ShopConfig.ShopDailyDealsConfig.Multiplier = 0; }},
    {"DefaultIAPConfig.Products: \"s.coins\": each needs a name of its own",
     [](SmallContent& content) {
       content.Config.DefaultIAPConfig.Products = {{.ProductId = "s.coins", .InternalId = "coins"},
                                                   {.ProductId = "s.coins", .InternalId = "more"}};
     }},
    {"coins: its product must be Consumable",
     [](SmallContent& content) {
       content.Config.DefaultIAPConfig.Products = {
           {.ProductId = "s.coins", .InternalId = "coins", .Type = ProductType::NonConsumable}};
       content.Config.ShopConfig.HardCurrencyShopBlockConfig.HardCurrencyPurchases = {{.IAPId = "coins"}};
     }},
    {"hat: only the club's product can be a Subscription",
     [](SmallContent& content) {
       content.Config.DefaultIAPConfig.Products = {
           {.ProductId = "s.hat", .InternalId = "hat", .Type = ProductType::Subscription}};
       content.Config.SkinsConfig.Configs.push_back(
           {.Id = 1, .IsRealPrice = true, .RealPriceProductId = "hat"});
     }},
    {"club: its product must be a Subscription",
     [](SmallContent& content) {
       content.Config.DefaultIAPConfig.Products = {{.ProductId = "s.club", .InternalId = "club"}};
       content.Config.SubscriptionConfig.ProductId = "club";
     }},
    {"ShopConfig.NoAdsOfferConfig.Rewards: it gives its Token alone",
     [](SmallContent& content) {
       content.Config.ShopConfig.NoAdsOfferConfig = {.InternalId = "no_ads",
                                                     .Rewards = {{ItemType::HardCurrency, 100}}};
     }},
    {"ShopConfig.NoAdsOfferConfig.Rewards: without its Token",
     [](SmallContent& content) {
       content.Config.ShopConfig.NoAdsOfferConfig = {.InternalId = "no_ads", .Rewards = {{ItemType::Token}}};
     }},
};
INSTANTIATE_TEST_SUITE_P(OfTheShop, ContentCheckFinds, testing::ValuesIn(ShopBreaches));

// Two sound days on each track.
DailyRewardFeatureConfig& AddCalendar(SmallContent& content) {
  DailyRewardFeatureConfig& calendar = content.Config.FeaturesConfig.DailyRewardFeatureConfig;
  const DayRewardConfig day{.CommonReward = {ItemType::Wood, 1}};
  calendar = {.EnableToken = "calendar", .Free = {day, day}, .Paid = {day, day}};
  calendar.UpdateDayIds();
  return calendar;
}

const std::vector<Breach> RewardBreaches{
    {"equally long", [](SmallContent& content) { AddCalendar(content).Paid.pop_back(); }},
    {"the id f_c_0 is there twice",
     [](SmallContent& content) { AddCalendar(content).Paid[1].CommonRewardId = "f_c_0"; }},
    {"f_c_1: what comes in each cycle must be there, and no skin",
     [](SmallContent& content) {
       AddCalendar(content).Free[1].CommonReward = {ItemType::Skin, 0};
     }},
    {"Paid[0].UniqueReward: there is no skin 7",
     [](SmallContent& content) {
       AddCalendar(content).Paid[0].UniqueReward = {ItemType::Skin, 7};
     }},
    {"Quests[stock_up].Rewards[0]: Amount must be more than 0",
     [](SmallContent& content) {
       QuestBlockConfig& block = content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0];
       block.Quests[1].DescriptionKey = "stock_up";
       block.Quests[1].Rewards = {{ItemType::HardCurrency}};
     }},
    {"chest 1.Reward: Amount must be more than 0",
     [](SmallContent& content) {
       content.Map.Chests.emplace_back(On<MapChestConfig>({0, 0})).Reward = {ItemType::HardCurrency, -5};
     }},
    {"contract provider 0.Contracts[0].Reward: Amount must be more than 0",
     [](SmallContent& content) {
       content.Map.ContractProviders.emplace_back().Contracts = {{.Reward = {ItemType::Wood}}};
     }},
    {"chest 1.Reward: Axe has no tier 2",
     [](SmallContent& content) {
       content.Map.Chests.emplace_back(On<MapChestConfig>({0, 0})).Reward = {ItemType::Axe, 2};
     }},
    {"lockable object 7.RewardsOnUnlock[0]: Data must name the token",
     [](SmallContent& content) {
       AddDoor(content, "7").RewardsOnUnlock = {{ItemType::Token, 1}};
     }},
    {"chest 1.Reward: ItemType must say what it is",
     [](SmallContent& content) {
       content.Map.Chests = {On<MapChestConfig>({0, 0})};
     }},
    {"Loot[0]: HexUnlocked is nothing that can be given",
     [](SmallContent& content) {
       content.Config.UnitsTypeConfigs.Monsters.emplace_back().Loot = {{ItemType::HexUnlocked, 1, "0_1"}};
     }},
    {"RewardsOnUnlock[0]: Data must be the rarity of the gear",
     [](SmallContent& content) {
       AddDoor(content, "7").RewardsOnUnlock = {{ItemType::Gum, 1, "Epic"}};
     }},
    {"RewardsOnUnlock[0]: only the calendar gives the bonus of a feature",
     [](SmallContent& content) {
       AddDoor(content, "7").RewardsOnUnlock = {{ItemType::BonusFeature, 0, "double"}};
     }},
    {"DailyDealFreeItems[0]: Amount must be more than 0",
     [](SmallContent& content) {
       content.Config.ShopConfig.ShopDailyDealsConfig.DailyDealFreeItems = {{ItemType::Wood}};
     }},
    {"RewardsOnUnlock[0]: it opens nothing: the shop needs its block GearChests",
     [](SmallContent& content) {
       AddDoor(content, "7").RewardsOnUnlock = {{ItemType::LegendaryChestKey, 1}};
     }},
    {"RewardsOnUnlock[0]: the club takes its outfit back",
     [](SmallContent& content) {
       const int outfit = content.Config.SkinsConfig.DefaultSkinId;
       content.Config.SubscriptionConfig.StaticRewards.SkinId = outfit;
       AddDoor(content, "7").RewardsOnUnlock = {{ItemType::Skin, outfit}};
     }},
    {"TimerRewardConfig.Rewards[0]: it comes again and again, and who has it gets nothing",
     [](SmallContent& content) {
       content.Config.ToolsConfig.Tools[0].Tiers.resize(2);
       content.Config.PeriodicEventsConfig.TimerRewardConfig.Rewards = {
           {ToItemType(content.Config.ToolsConfig.Tools[0].ToolType), 1}};
     }},
    {"chest 1.Reward: it comes again and again, and who has it gets nothing: the skin needs",
     [](SmallContent& content) {
       content.Map.Chests = {On<MapChestConfig>({0, 0})};
       content.Map.Chests[0].Reward = {ItemType::Skin, content.Config.SkinsConfig.DefaultSkinId};
       content.Map.Chests[0].IsRepeatable = true;
     }},
    {"only gathering has a bonus to give",
     [](SmallContent& content) {
       content.Config.FeaturesConfig.DoubleGatherFeatureConfig.EnableToken = "gathering";
       AddCalendar(content).Free[0].CommonReward = {ItemType::BonusFeature, 0, "raids"};
     }},
    {"there is no double gathering to give",
     [](SmallContent& content) {
       AddCalendar(content).Free[0].CommonReward = {ItemType::BonusFeature, 0, ""};
     }},
};
INSTANTIATE_TEST_SUITE_P(OfRewards, ContentCheckFinds, testing::ValuesIn(RewardBreaches));

}  // namespace
}  // namespace Varnholt::Common
