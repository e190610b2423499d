#include <gtest/gtest.h>

#include "App/Common/Components/Identity.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Engine/Records/Json.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

TEST(WorldSaves, BringBackTheWorldThatWasSaved) {
  const Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  std::shared_ptr<const GameConfig> config;
  StorageManager storage;
  std::string mapId;
  // Composes the map from the save, saves all of it, and tells how much the save had not known.
  const auto play = [&] {
    TestGame game(ProjectFile("Content"));
    config = game.Config;
    storage.Init(application, *config);
    storage.InitStorage();
    mapId = game.Save.GameWorld.Map.MapName;
    const FullIdTag start = game.Save.GameWorld.HeroSpawnPointOnStart;
    game.Save = *storage.LoadSave(mapId);
    game.Save.GameWorld.HeroSpawnPointOnStart = start;
    game.Step();
    for (const auto& [entity, id] : game.Server.World.Query<const C_ObjectId>()) storage.SaveData(entity);
    storage.SaveAll(game.Server.World);
    return game.Storage.Saved.size();
  };
  const auto saved = [&] {
    const auto save = storage.LoadSave(mapId);
    // The stretches of play are all that may differ from one save to the next.
    save->Player.Stretches.clear();
    return Engine::ToJsonText(*save, Engine::JsonForm::Typed);
  };

  EXPECT_GT(play(), 10u);
  const std::string first = saved();
  EXPECT_EQ(play(), 0u);
  EXPECT_EQ(saved(), first);
}

void SetNumbers(Engine::JsonValue& value, int64_t number) {
  if (value.As<int64_t>()) value = number;
  if (auto* const members = value.As<Engine::JsonValue::Object>()) {
    for (auto& [name, member] : *members) {
      // An old save would be brought up to date first, and a raid is left when it is over.
      if (name != "ContentVersion" && name != "Status") SetNumbers(member, number);
    }
  } else if (auto* const list = value.As<Engine::JsonValue::List>()) {
    for (Engine::JsonValue& element : *list) SetNumbers(element, number);
  }
}

TEST(WorldSaves, CanBePlayedWhateverNumbersTheyHold) {
  const Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  StorageManager storage;
  for (const int64_t number : {std::numeric_limits<int64_t>::max(), int64_t{std::numeric_limits<int>::max()},
                               int64_t{std::numeric_limits<int>::min()}, int64_t{-1'000'000}, int64_t{-1}}) {
    SCOPED_TRACE(number);
    TestGame game(ProjectFile("Content"));
    storage.Init(application, *game.Config);
    storage.InitStorage();
    const std::string mapId = game.Save.GameWorld.Map.MapName;
    const FullIdTag start = game.Save.GameWorld.HeroSpawnPointOnStart;
    storage.LoadSave(mapId);
    storage.DeactivateStorage();
    Engine::DocumentStore file(application.GetClock());
    file.Open(folder.Path() / "GameData.db");
    for (const std::string& collection : AllCollections()) {
      for (Engine::JsonValue& document : file.Documents(collection)) {
        SetNumbers(document, number);
        file.SaveDocument(collection, document);
      }
    }
    file.Close();
    storage.InitStorage();
    game.Save = *storage.LoadSave(mapId);
    game.Save.GameWorld.HeroSpawnPointOnStart = start;
    game.Step();
    for (const auto& [entity, id] : game.Server.World.Query<const C_ObjectId>())
      storage.SaveData(entity, false);
    storage.SaveAll(game.Server.World);
    EXPECT_TRUE(game.Server.Find("HeroEntity"));
    for (const StretchesSerializable& stretches : storage.LoadPlayerData().Stretches)
      EXPECT_GE(stretches.v, 0);
  }
}

TEST(WorldSaves, LoseWhatHasLeftWhateverElseWasToBeSaved) {
  const Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  SmallContent content;
  TestGame game(content);
  StorageManager storage;
  storage.Init(application, *game.Config);
  storage.InitStorage();
  game.Step();
  const Engine::Entity platform = game.Server.Find("UnlockerForHex_0_1");
  const auto savePlatform = [&] {
    storage.SaveData(platform);
    storage.SaveAll(game.Server.World);
    return storage.LoadAll<UnlockerSerializable>().size();
  };
  EXPECT_EQ(savePlatform(), 1u);
  storage.DeleteEntity(platform);
  EXPECT_EQ(savePlatform(), 0u);
}

// A map with one thing of each kind, and its save.
struct SavedMap {
  SavedMap() {
    Content.Config.GameObjectConfigs.ResourceDeposits[1].NonRecoverable = true;
    Content.Config.SkinsConfig.Configs.push_back({.Id = 1});
    Storage.Init(Application, Content.Config);
    Storage.InitStorage();
  }

  // Composes the map from the save, and saves all of it.
  void Play() {
    TestGame game(Content);
    const FullIdTag start = game.Save.GameWorld.HeroSpawnPointOnStart;
    game.Save = *Storage.LoadSave("map");
    game.Save.GameWorld.HeroSpawnPointOnStart = start;
    game.Step(0);
    for (const auto& [entity, id] : game.Server.World.Query<const C_ObjectId>()) Storage.SaveData(entity);
    Storage.SaveAll(game.Server.World);
  }
  // Changes all records, and tells what they are then.
  std::string Read(void (*change)(Engine::JsonValue& record)) {
    std::string records;
    Storage.DeactivateStorage();
    Engine::DocumentStore file(Application.GetClock());
    file.Open(Folder.Path() / "GameData.db");
    for (const std::string& collection : AllCollections()) {
      // The hero has left his last raid.
      if (TellsOfPlay(collection) || collection == "Raids") continue;
      for (Engine::JsonValue& record : file.Documents(collection)) {
        change(record);
        file.SaveDocument(collection, record);
        records += collection + Engine::PrintJson(record) + "\n";
      }
    }
    file.Close();
    Storage.InitStorage();
    return records;
  }
  std::string Read() {
    return Read([](Engine::JsonValue&) {});
  }

  Engine::TemporaryFolder Folder;
  Engine::Application Application{{.Data = Folder.Path()}};
  FullMap Content;
  StorageManager Storage;
};

// Changes what a record tells, but not which thing it is about, nor what each start sets anew.
void ChangeValues(Engine::JsonValue& value) {
  static const std::set<std::string> Fixed{"EntityId",   "Id",  "HexId",  "QuestLocator", "k",
                                           "TutorialId", "Idx", "Health", "CycleDay",     "AdsViewTime"};
  if (bool* const flag = value.As<bool>()) *flag = true;
  if (int64_t* const count = value.As<int64_t>()) ++*count;
  if (double* const number = value.As<double>()) *number /= 2;
  if (Engine::DateTime* const start = value.As<Engine::DateTime>())
    *start = Engine::Clock().UtcNow().AddDays(-1);
  if (auto* const members = value.As<Engine::JsonValue::Object>()) {
    for (auto& [name, member] : *members) {
      if (!Fixed.contains(name)) ChangeValues(member);
    }
  } else if (auto* const list = value.As<Engine::JsonValue::List>()) {
    for (Engine::JsonValue& element : *list) ChangeValues(element);
  }
}

TEST(WorldSaves, ForgetNothingThatTheyTell) {
  SavedMap map;
  map.Play();
  const std::string told = map.Read(&ChangeValues);
  map.Play();
  EXPECT_EQ(map.Read(), told)
      << "What a record tells must come into the world, and back into the record with "
         "its Fill (docs/adding-things.md, A record). If each start rightly sets it anew, name it in Fixed.";
}

TEST(WorldSaves, KnowNothingOfMapsThatBeginAnew) {
  SavedMap map;
  map.Play();
  map.Storage.DeleteAllMapsSaves();
  EXPECT_EQ(map.Read().find("\"MapId\""), std::string::npos);
  // No raid has a trader.
  map.Content.Map.ContractProviders.clear();
  map.Play();
  map.Storage.DeleteMap("map");
  EXPECT_EQ(map.Read().find("\"MapId\""), std::string::npos);
}

}  // namespace
}  // namespace Varnholt::Server
