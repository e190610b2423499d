#include <gmock/gmock.h>

#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Records/JsonValue.h"
#include "Engine/Storage/Files.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using std::filesystem::path;
using testing::AnyOf;

bool IsReadable(const std::string& row) {
  try {
    Engine::ParseJson(std::string_view(row).substr(std::min(row.find('{'), row.size())));
    return true;
  } catch (const Engine::JsonError&) {
    return false;
  }
}

// All these starts would wait for a disk most of the time.
path FindMemory() {
  const path memory = "/dev/shm";
  return std::filesystem::exists(memory) ? memory : std::filesystem::temp_directory_path();
}

TEST(DamagedSaves, GoOnWhateverLetterIsWrong) {
  const GameConfig config{.ContentVersion = 512, .PlanetsConfig = {.Planets = {{.MainLocation = "map"}}}};
  const Engine::TemporaryFolder folder(FindMemory());
  const path save = folder.Path() / StorageManager::FileName;
  // One start of the game. The hero has `coins` afterwards.
  const auto play = [&](int coins, const std::function<void(StorageManager & storage)>& begin) {
    Engine::Application application({.Data = folder.Path()});
    StorageManager storage;
    storage.Init(application, config);
    begin(storage);
    auto hero = storage.Load<HeroSerializable>();
    hero.Inventory.SetStackableItem(ItemType::HardCurrency, coins);
    storage.Save(hero);
    storage.DeactivateStorage();
  };
  PlayerSerializable before;
  play(591, [&](StorageManager& storage) {
    storage.InitStorage();
    before = storage.ChangePlayerData([](PlayerSerializable& player) {
      player.Account = "anna";
      player.Stretches = {{"phone", 3}};
    });
  });

  const std::string whole = *Engine::ReadFile(save);
  const std::vector<std::string> rows =
      Engine::Sqlite(save, Engine::Sqlite::Access::Immutable)
          .Run("SELECT id || doc FROM Players UNION ALL SELECT id || doc FROM Hero");
  for (const std::string& row : rows) {
    for (size_t i = 0; i < row.size(); ++i) {
      std::string changed = row;
      changed[i] ^= 1;
      if (!IsReadable(changed)) continue;
      SCOPED_TRACE(changed);
      const std::string version = "\"ContentVersion\":512";
      const bool isVersionWrong =
          row.find(version) != std::string::npos && changed.find(version) == std::string::npos;
      std::string damaged = whole;
      damaged.replace(whole.find(row), row.size(), changed);
      for (const bool hasWaited : {false, true}) {
        // Anna's save, while somebody else has played.
        folder.Write(hasWaited ? "GameData_616e6e61.db" : StorageManager::FileName, damaged);
        play(600, [&](StorageManager& storage) {
          if (hasWaited) storage.ReplaceSave(storage.FindKeptSave("anna").value());
          storage.InitStorage();
          const PlayerSerializable player = storage.LoadPlayerData();
          EXPECT_THAT(player.Account, AnyOf("anna", hasWaited ? "anna" : ""));
          // Without a sound version, the other records may be of an older game.
          EXPECT_THAT(player.ContentVersion, AnyOf(510, isVersionWrong ? 510 : 512));
          EXPECT_NE(player.LacksRecords, Contains(player.Stretches, before.Stretches));
        });
        play(700, [&](StorageManager& storage) {
          storage.InitStorage();
          EXPECT_EQ(storage.LoadAll<PlayerSerializable>().size(), 1u);
          EXPECT_EQ(storage.LoadAll<HeroSerializable>().size(), 1u);
          const HeroSerializable hero = storage.LoadWorld("map").Hero;
          EXPECT_EQ(hero.EntityId, 1);
          EXPECT_EQ(hero.Inventory.GetStackableItemBy(ItemType::HardCurrency), 600);
          EXPECT_GE(hero.Inventory.TieredItems.size(), 3u);
        });
      }
    }
  }
}

TEST(DamagedSaves, GiveNoNumberTwice) {
  const GameConfig config{.ContentVersion = 512, .PlanetsConfig = {.Planets = {{.MainLocation = "map"}}}};
  const Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  StorageManager storage;
  storage.Init(application, config);
  storage.InitStorage();
  HexSerializable land;
  land.EntityId = 9;
  storage.Save(land);
  UnlockerSerializable platform;
  platform.EntityId = 8;
  storage.Save(platform);
  storage.DeactivateStorage();

  // The platform's number becomes that of the land.
  const path save = folder.Path() / StorageManager::FileName;
  std::string content = *Engine::ReadFile(save);
  content[content.find("\"EntityId\":8") + 11] = '9';
  std::ofstream(save, std::ios::binary) << content;
  storage.InitStorage();
  EXPECT_EQ(storage.Find<HexSerializable>()->EntityId, 9);
  EXPECT_EQ(storage.Find<UnlockerSerializable>()->EntityId, 10);
  EXPECT_EQ(storage.LoadPlayerData().LastAvailableEntityId, 11);
}

}  // namespace
}  // namespace Varnholt::Server
