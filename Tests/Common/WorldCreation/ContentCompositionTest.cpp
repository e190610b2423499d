#include <gmock/gmock.h>

#include "Engine/Core/Log.h"
#include "Tests/Common/TestGame.h"
#include "Tests/ProjectFile.h"

namespace Varnholt::Common {
namespace {

TEST(ContentComposition, EveryMapOfTheGameIsMadeWithoutAnError) {
  std::vector<std::string> errors;
  const Engine::Subscription listener = Engine::Log::Listen([&](const Engine::LogEntry& entry) {
    if (entry.Severity == Engine::LogSeverity::Error) errors.push_back(entry.Text);
  });
  const std::filesystem::path content = ProjectFile("Content");
  const std::shared_ptr<const GameConfig> config = TestGame(content).Config;
  for (const std::shared_ptr<MapConfig>& map : config->MapConfigs) {
    TestGame game(content);
    game.Save.GameWorld.Map.MapName = map->Id;
    game.Save.GameWorld.HeroSpawnPointOnStart = map->MapProperties.SpawnPoint;
    game.Step();
    EXPECT_THAT(std::exchange(errors, {}), testing::IsEmpty()) << map->Id;
  }
}

}  // namespace
}  // namespace Varnholt::Common
