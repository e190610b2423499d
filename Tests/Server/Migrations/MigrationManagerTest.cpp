#include "App/Server/Migrations/MigrationManager.h"

#include <gtest/gtest.h>

#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Tests/Disasters.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

bool isBroken = false;
std::function<void()> report;

// Each script leaves an offer behind that is called like its version.
template <int Version>
void Leave(StorageManager& storage, const GameConfig&) {
  OfferSerializable offer{.InternalId = std::to_string(Version)};
  storage.Save(offer);
  if (isBroken) throw std::runtime_error("The save is not what it seems");
}

TEST(Migrations, RunOnceEachAndWholeOrNotAtAll) {
  const Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  const GameConfig config{.ContentVersion = 455, .PlanetsConfig = {.Planets = {{.MainLocation = "map"}}}};
  StorageManager storage;
  storage.Init(application, config);
  storage.InitStorage();
  MigrationManager migrations;
  migrations.Init(storage, config, {{400, &Leave<400>}, {451, &Leave<451>}, {500, &Leave<500>}});
  const auto left = [&] {
    std::vector<std::string> versions;
    for (const OfferSerializable& offer : storage.LoadAll<OfferSerializable>())
      versions.push_back(offer.InternalId);
    return versions;
  };

  EXPECT_TRUE(migrations.TryMigrate());
  EXPECT_TRUE(left().empty()) << "a new save needs none";

  storage.ChangePlayerData([](PlayerSerializable& player) { player.ContentVersion = 450; });
  isBroken = true;
  EXPECT_FALSE(migrations.TryMigrate());
  EXPECT_TRUE(left().empty());
  EXPECT_EQ(storage.LoadPlayerData().ContentVersion, 450);

  isBroken = false;
  EXPECT_TRUE(migrations.TryMigrate());
  EXPECT_TRUE(migrations.TryMigrate());
  EXPECT_EQ(left(), (std::vector<std::string>{"451", "500"}));
  EXPECT_EQ(storage.LoadPlayerData().ContentVersion, 500);
}

// Two documents that belong together, and time to end the game between them.
void LeaveTwo(StorageManager& storage, const GameConfig& config) {
  Leave<500>(storage, config);
  report();
  Leave<501>(storage, config);
}

TEST(Migrations, GoOnAfterAKill) {
  const Engine::TemporaryFolder folder;
  const GameConfig config{.ContentVersion = 500, .PlanetsConfig = {.Planets = {{.MainLocation = "map"}}}};
  const auto migrate = [&](int hour, const std::function<void()>& tell) {
    report = tell;
    Engine::Application application({.Data = folder.Path()});
    // Forked processes would give the same ids, unless each begins later than all that came before.
    application.GetClock().SetUtc(Engine::DateTime::FromDate(2030, 1, 1, hour));
    StorageManager storage;
    storage.Init(application, config);
    storage.InitStorage();
    if (!storage.Find<PlayerSerializable>())
      storage.ChangePlayerData([](PlayerSerializable& player) { player.ContentVersion = 450; });
    MigrationManager migrations;
    migrations.Init(storage, config, {{451, &Leave<451>}, {500, &LeaveTwo}});
    EXPECT_TRUE(migrations.TryMigrate());
    return storage.LoadAll<OfferSerializable>().size();
  };
  Engine::RunAndKill(1, [&](const auto& tell) {
    migrate(1, [&] {
      tell();
      pause();
    });
  });
  EXPECT_EQ(migrate(2, [] {}), 3u);
  EXPECT_EQ(migrate(3, [] {}), 3u);
}

}  // namespace
}  // namespace Varnholt::Server
