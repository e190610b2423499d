#include <gmock/gmock.h>

#include "Configs/Checks/AssetCheck.h"
#include "Configs/Checks/FolderCheck.h"
#include "Configs/Checks/MonsterPrefabCheck.h"
#include "Configs/Checks/TextCheck.h"
#include "Configs/Checks/ViewChecks.h"
#include "Configs/GameConfig.h"
#include "Configs/LoadGameConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/App/Application.h"
#include "Engine/Render/Models/Material.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Render/Palette.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Text/Language.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/TouchHandlers.h"
#include "Settings/GameSettings.h"
#include "Tests/Common/FullMap.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Engine {
namespace {

// Colours are named in models and resolved only when they are drawn, so a wrong name would show up late.
TEST(Content, EachModelFindsItsColoursOnEachPlanet) {
  Application application({ProjectFile("Content")});
  Assets& assets = application.GetAssets();
  std::vector<AssetRef<Palette>> palettes;
  for (const std::string& key : assets.Keys(Palette::AssetKind)) palettes.push_back(assets.Get<Palette>(key));
  ASSERT_FALSE(palettes.empty());

  for (const std::string& key : assets.Keys(Prefab::AssetKind)) {
    const AssetRef<Prefab> prefab = assets.Get<Prefab>(key);
    prefab->Template().VisitTree<Model>([&](const Model& model) {
      if (!model.GetMesh()) return;
      for (const std::string& color : model.GetMesh()->Colors()) {
        for (const AssetRef<Palette>& palette : palettes) EXPECT_NO_THROW(palette->Mix(color)) << key;
      }
    });
  }
  for (const std::string& key : assets.Keys(Material::AssetKind)) {
    const Repainting* const repainting = assets.Get<Material>(key)->GetRepainting();
    if (!repainting) continue;
    for (const auto& [name, color] : *repainting) {
      EXPECT_NO_THROW(palettes.front()->Mix(name)) << key;
      EXPECT_NO_THROW(palettes.front()->Mix(color)) << key;
    }
  }
}

// Whether the graphic takes a finger from the joystick for nothing. Beside a button it may, for a finger that
// misses.
bool IsInTheWay(const Graphic& graphic) {
  const SceneObject& object = graphic.Object();
  return graphic.IsTouchTarget() && CanvasGroup::BlocksTouches(object) &&
         !object.FindInParents<PressHandler>() && !object.Parent()->FindInTree<PressHandler>();
}

TEST(Content, LeavesTheThumbToTheJoystickWhereNothingInTheWorldCanBePressed) {
  Application application({ProjectFile("Content")});
  Assets& assets = application.GetAssets();
  int count = 0;
  for (const std::string& key : assets.Keys(Prefab::AssetKind)) {
    assets.Get<Prefab>(key)->Template().VisitTree<Graphic>([&](const Graphic& graphic) {
      const Canvas* const canvas = Canvas::Above(graphic.Object());
      if (!canvas || !canvas->IsInWorld()) return;
      ++count;
      EXPECT_FALSE(IsInTheWay(graphic)) << key << ": " << graphic.Object().Path();
    });
  }
  EXPECT_GT(count, 0);
}

TEST(Content, KeepsAllRulesWhereverItLies) {
  using Varnholt::Common::CheckFolder;
  EXPECT_THAT(CheckFolder(ProjectFile("Content")), testing::IsEmpty());
  EXPECT_THAT(CheckFolder(ProjectFile("docs")), testing::Not(testing::IsEmpty()));
}

TEST(Content, IsReadToTheLastFileAndTellsEachMistakeOnce) {
  const TemporaryFolder folder;
  folder.Write("prefabs/Lamp.json", R"({"name": "Lamp", "Image": {"Sprite": "Lihgt"}})");
  folder.Write("prefabs/Pier.json", R"({"name": "Pier", "children": [{"name": "Left", "prefab": "Lamp"}]})");
  folder.Write("prefabs/Wood.json", R"({"name": "Wood"})");
  folder.Write("materials/Night.json", "{");
  Application application({folder.Path()});
  EXPECT_THAT(Varnholt::Common::CheckAssetFiles(application.GetAssets()),
              testing::ElementsAre(testing::HasSubstr("materials/Night.json:1: "),
                                   testing::HasSubstr("Sprite: There is no Sprite \"Lihgt\"")));

  folder.Write("prefabs/Lamp.json", R"({"name": "Lamp", "children": [{"name": "Below", "prefab": "Pier"}]})");
  folder.Write("materials/Night.json", "{}");
  EXPECT_THAT(Varnholt::Common::CheckAssetFiles(application.GetAssets()),
              testing::Contains(testing::HasSubstr("contains itself")));

  folder.Write("prefabs/Lamp.json", R"({"name": "Lamp"})");
  EXPECT_THAT(Varnholt::Common::CheckAssetFiles(application.GetAssets()),
              testing::ElementsAre(testing::HasSubstr("Wood: ")));
}

TEST(Content, HasTheTextsOfItsPrefabs) {
  const TemporaryFolder folder;
  folder.Write("prefabs/Door.json", R"({"name": "Door", "Text": {"Key": "UI/dor"}})");
  folder.Write(
      "prefabs/Gate.json",
      R"({"name": "Gate", "Text": {"Key": "UI/ok"}, "children": [{"name": "Left", "prefab": "Door"}]})");
  Application application({folder.Path()});
  const Language language{.Tables = {{"UI", {{"ok", "OK"}}}}};
  EXPECT_THAT(Varnholt::Common::CheckPrefabTexts(application.GetAssets(), language),
              testing::ElementsAre("prefab Door: there is no text \"UI/dor\""));
}

TEST(Content, HasTheBlocksOfTheShopThatItOrders) {
  using namespace Varnholt::Common;
  Application application({ProjectFile("Content")});
  const auto findings =
      CheckShopBlocks({ShopBlockType::None, ShopBlockType::Skipits}, application.GetAssets());
  EXPECT_THAT(findings, testing::Contains(testing::HasSubstr("has no block None")));
  EXPECT_THAT(findings, testing::Contains(testing::HasSubstr("HardCurrency has no place")));
  EXPECT_THAT(findings, testing::Not(testing::Contains(testing::HasSubstr("Skipits"))));
  Assets none("");
  EXPECT_THAT(CheckShopBlocks({}, none), testing::IsEmpty());
}

TEST(Content, HasMonstersThatCanStrikeAsTheyShall) {
  using namespace Varnholt::Common;
  Application application({ProjectFile("Content")});
  Assets& assets = application.GetAssets();
  GameConfig config;
  GameSettings settings;
  const auto findings = [&](MonsterType type, MonsterAttackType attack, float attention = 3) {
    config.UnitsTypeConfigs.Monsters = {{.Type = type, .AttackType = attack, .AttentionRange = attention}};
    return CheckMonsterPrefabs(config, settings, assets);
  };
  using enum MonsterAttackType;
  EXPECT_THAT(findings(MonsterType::Grump, Melee), testing::IsEmpty());
  EXPECT_THAT(findings(MonsterType::Grump, Cast), testing::IsEmpty());
  EXPECT_THAT(findings(MonsterType::Grump, Ranged), testing::SizeIs(1));
  EXPECT_THAT(findings(MonsterType::Grump, Deal), testing::SizeIs(1));
  EXPECT_THAT(findings(MonsterType::GrumpThrower, Melee), testing::SizeIs(1));
  // It only lets itself be beaten.
  EXPECT_THAT(findings(MonsterType::GrumpThrower, Melee, 0), testing::IsEmpty());
  settings.MonstersSettings.MonsterViews[MonsterType::Rat].ProjectilePrefab = assets.Get<Prefab>("Wood");
  EXPECT_THAT(findings(MonsterType::GrumpThrower, Ranged),
              testing::ElementsAre(testing::HasSubstr("Rat: its ProjectilePrefab needs a ProjectileView")));
}

TEST(Content, HasPrefabsThatDoWhatMapsAndScenesAsk) {
  using namespace Varnholt::Common;
  Application application({ProjectFile("Content")});
  Assets& assets = application.GetAssets();
  SmallContent content;
  ObstacleConfig obstacle = On<ObstacleConfig>({0, 0});
  const auto findings = [&](ObstacleType type, std::shared_ptr<IObstacleAdditionalConfig> config) {
    obstacle.Type = type;
    obstacle.AdditionalConfig = std::move(config);
    content.Map.Obstacles = {obstacle};
    content.Map.CompleteTags();
    return CheckViews(content.Config, assets);
  };
  const auto damage = std::make_shared<InteractableObjectDamageConfig>();
  EXPECT_THAT(findings(ObstacleType::AcidPuddle, damage), testing::IsEmpty());
  EXPECT_THAT(
      findings(ObstacleType::Bonfire, damage),
      testing::ElementsAre(testing::HasSubstr("needs a prefab with a InteractableObstacleWithDamage")));
  EXPECT_THAT(findings(ObstacleType::Sign, nullptr),
              testing::ElementsAre(testing::HasSubstr("it must be a SignObstacleAdditionalConfig")));

  const auto land = std::make_shared<LandModule_ScenarioPhaseConfig>();
  const auto landing = std::make_shared<ScenarioConfig>(ScenarioConfig{"landing", {land}});
  content.Config.ScenariosConfig.Scenarios = {landing};
  content.Map.MapProperties.IsNeedLandingModule = true;
  content.Map.MapProperties.ChangedPlanetTemplateScenario.Asset = landing;
  EXPECT_THAT(findings(ObstacleType::PlanetLandingModule, nullptr),
              testing::ElementsAre(testing::HasSubstr("LandingModuleTagId must name what lands")));
  content.Map.MapProperties.LandingModuleTagId = {"map", ObjectType::Obstacle, "1"};
  EXPECT_THAT(findings(ObstacleType::PlanetLandingModule, nullptr), testing::IsEmpty());
  land->FullIdTag = content.Map.MapProperties.LandingModuleTagId;
  EXPECT_THAT(findings(ObstacleType::Captain, nullptr), testing::SizeIs(2)) << "as a template, and by itself";

  content.Config.GameObjectConfigs.StateableObstacles.emplace_back().States.resize(9);
  EXPECT_THAT(findings(ObstacleType::PlanetLandingModule, nullptr),
              testing::ElementsAre(testing::HasSubstr("CavePlant: it has 9 States")));
}

TEST(Content, HasTheFingersOfLessons) {
  const TemporaryFolder folder;
  Application application({folder.Path()});
  Varnholt::Common::GameConfig config;
  const testing::Matcher<std::vector<std::string>> lacksFinger =
      testing::Contains(testing::HasSubstr("prefab Hud: a lesson needs a TutorialFinger"));
  EXPECT_THAT(CheckViews(config, application.GetAssets()), testing::Not(lacksFinger)) << "There is no gear";
  config.ShopConfig.GearChestsConfig.Chests.resize(1);
  EXPECT_THAT(CheckViews(config, application.GetAssets()), lacksFinger);
}

TEST(Content, HasACellForEachPlanet) {
  using namespace Varnholt::Common;
  const JsonValue window = ParseJson(R"({"PlanetWindow": {"Cells": ["First", "Second"]}})");
  PlanetsConfig planets{{{.Id = "Near", .Index = 0}, {.Id = "Far", .Index = 1}}};
  EXPECT_THAT(CheckPlanetCells(planets, window), testing::IsEmpty());
  planets.Planets.push_back({.Id = "Moon", .Index = 2});
  planets.Planets.push_back({.Id = "Twin", .Index = 1});
  EXPECT_THAT(
      CheckPlanetCells(planets, window),
      testing::ElementsAre("PlanetsConfig: Moon: Index 2: prefabs/windows/PlanetWindow.json has 2 Cells",
                           "PlanetsConfig: Twin: Index 1 is another planet's"));
}

TEST(Content, HasAllTextsThatTheDesignDataName) {
  using namespace Varnholt::Common;
  Assets assets(ProjectFile("Content"));
  const AssetRef<Language> english = assets.Get<Language>("Locale-en");
  EXPECT_THAT(CheckTexts(*LoadGameConfig(assets), *english), testing::IsEmpty());
  EXPECT_THAT(CheckTexts(*LoadGameSettings(assets), *english), testing::IsEmpty());
}

}  // namespace
}  // namespace Engine
