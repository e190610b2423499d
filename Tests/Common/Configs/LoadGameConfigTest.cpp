#include "Configs/LoadGameConfig.h"

#include <gmock/gmock.h>

#include "Configs/GameConfig.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Records/Json.h"
#include "Engine/Text/Language.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Common {
namespace {

struct LoadedContent : testing::Test {
  Engine::TemporaryFolder Folder;

  std::shared_ptr<GameConfig> Load() {
    Engine::Assets assets(Folder.Path());
    return LoadGameConfig(assets);
  }
};

TEST_F(LoadedContent, ComesFromAFileForEachSectionAndMap) {
  Folder.Write("config/HeroConfig.json", R"({"HeroSpeed": 4})");
  Folder.Write("config/ContentVersion.json", "512");
  Folder.Write("maps/moon.json", R"({
    "MapProperties": {"SpawnPoint": {"Id": "start"}},
    "HexField": [{"Coords": "1_-2"}],
    "Chests": [{"Coords": "1_-2", "FullIdTag": {"Id": "attic"}}]
  })");
  const std::shared_ptr<GameConfig> config = Load();
  EXPECT_EQ(config->ContentVersion, 512);
  EXPECT_EQ(config->HeroConfig.HeroSpeed, 4);
  EXPECT_EQ(config->HeroConfig.FieldOfViewAngle, HeroConfig().FieldOfViewAngle);
  const MapConfig& moon = config->GetMapConfig("moon");
  EXPECT_EQ(moon.HexField[0].FullIdTag.ToString(), "moon/Hex/1_-2");
  EXPECT_EQ(moon.Chests[0].FullIdTag.ToString(), "moon/Chest/attic");
  EXPECT_EQ(moon.MapProperties.SpawnPoint.ToString(), "moon/SpawnPoint/start");
}

TEST_F(LoadedContent, LeavesOutWhatEditorsKeepBesideIt) {
  for (const std::string folder : {"config/", "maps/", "languages/", "texts/de/"}) {
    for (const char* const copy :
         {"HeroConfig.json~", ".HeroConfig.json.swp", "#HeroConfig.json#", ".DS_Store"})
      Folder.Write(folder + copy, R"({"HeroSpeed": 3})");
  }
  Folder.Write("maps/.trash/HeroConfig.json", "{}");
  Folder.Write("config/HeroConfig.json", R"({"HeroSpeed": 4})");
  Folder.Write("languages/Locale-de.json", "{}");
  Folder.Write("texts/de/UI.json", R"({"yes": "Ja"})");
  const std::shared_ptr<GameConfig> config = Load();
  EXPECT_EQ(config->HeroConfig.HeroSpeed, 4);
  EXPECT_TRUE(config->MapConfigs.empty());
  Engine::Assets assets(Folder.Path());
  EXPECT_EQ(Engine::LoadLanguages(assets).at(0)->Tables.size(), 1u);
}

TEST_F(LoadedContent, SharesWhatIsNamedById) {
  Folder.Write("config/InternetConfig.json", "{}");
  Folder.Write("scenarios/landing.json", R"({"Phases": [{"type": "Fade", "FadeIn": true}]})");
  Folder.Write("maps/moon.json", R"({"MapProperties": {"DefaultStartPlanetScenario": "landing"}})");
  Folder.Write("maps/sun.json", R"({"HexField": [{"OnUnlockScenario": "landing"}]})");
  const std::shared_ptr<GameConfig> config = Load();
  const ScenarioConfig* const scenario =
      config->GetMapConfig("moon").MapProperties.DefaultStartPlanetScenario.Get();
  ASSERT_TRUE(scenario);
  EXPECT_EQ(scenario->Phases.size(), 1u);
  EXPECT_EQ(scenario, config->ScenariosConfig.GetScenarioById("landing"));
  EXPECT_EQ(scenario, config->GetMapConfig("sun").HexField[0].OnUnlockScenario.Get());
}

TEST_F(LoadedContent, NamesEveryMistake) {
  Folder.Write("config/HeroConfig.json", R"({"HeroSped": 4})");
  Folder.Write("config/Moods.json", "{}");
  Folder.Write("scenarios/LandingOnMoon.json", "{}");
  Folder.Write("maps/moon.json",
               "{\"HexField\": [\n{\"Coords\": \"1-2\", \"OnUnlockScenario\": \"landing\"}]}");
  try {
    Load();
    FAIL() << "mistakes went through";
  } catch (const Engine::JsonError& error) {
    const std::string folder = Folder.Path().string();
    EXPECT_EQ(
        error.what(),
        folder + "/maps/moon.json:2: HexField[0].Coords: \"1-2\" is no hex like \"3_-2\"\n" +  //
            folder +
            "/maps/moon.json:2: HexField[0].OnUnlockScenario: There is no Scenario \"landing\" in "
            "scenarios; the nearest are LandingOnMoon\n" +
            folder +
            "/config/HeroConfig.json:1: HeroSped: HeroConfig has no such field; the nearest are HeroSpeed, "
            "GatherDistance, MaxHealth\n" +  //
            folder +
            "/config/Moods.json: there is no such section");
  }
}

}  // namespace
}  // namespace Varnholt::Common
