#include <gtest/gtest.h>

#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Settings/InGameSettings.h"
#include "App/Client/Settings/KeyValueRecordStorage.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Client {
namespace {

class ClientSaves : public testing::Test {
 protected:
  Engine::TemporaryFolder Folder;
  Engine::KeyValueStore Store{Folder.Path() / "values.json"};
};

TEST_F(ClientSaves, KeepListsOfTexts) {
  using enum ClientSaveType;
  ClientSaveManager saves;
  saves.Init(Store);
  EXPECT_TRUE(saves.LoadStringList(ABTestGroupNames).empty());
  const std::vector<std::string> groups{"music%_%_%_%loud|er", "map%_%_%_%2", std::string(255, 'x')};
  for (const std::string& group : groups) saves.SaveToArray(ABTestGroupNames, group);
  saves.SaveToArray(ABTestGroupNames, "");
  saves.SaveToArray(ABTestGroupNames, std::string(256, 'x'));
  EXPECT_EQ(saves.LoadStringList(ABTestGroupNames), groups);

  // Kind 3 with lengths 1 and 2, and what may have become of it.
  saves.Save(ABTestGroupNames, "AwEC|abc");
  EXPECT_EQ(saves.LoadStringList(ABTestGroupNames), (std::vector<std::string>{"a", "bc"}));
  for (const char* broken : {"", "AwEC", "AwEC|ab", "AgEC|abc", "|abc", "?|abc"}) {
    saves.Save(ABTestGroupNames, broken);
    EXPECT_TRUE(saves.LoadStringList(ABTestGroupNames).empty()) << broken;
  }
}

TEST_F(ClientSaves, ForgetNumbersThatNobodyCouldStoreAgain) {
  ClientSaveManager saves;
  saves.Init(Store);
  Store.SetDouble("RaidMapTime", 1e300);
  EXPECT_EQ(saves.LoadFloat(ClientSaveType::RaidMapTime), 0);
}

TEST_F(ClientSaves, OutliveAKill) {
  using enum ClientSaveType;
  ClientSaveManager saves;
  saves.Init(Store);
  saves.Save(FPS, 1);
  saves.Save(RaidMapTime, 2.5f);
  saves.SaveToArray(ABTestGroupNames, "music%_%_%_%loud");
  const Engine::KeyValueStore found(Folder.Path() / "values.json");
  for (const char* const key : {"FPS", "RaidMapTime", "ABTestGroupNames"}) EXPECT_TRUE(found.Has(key)) << key;
}

TEST_F(ClientSaves, StartWithoutSettingsThatCannotBeRead) {
  KeyValueRecordStorage<InGameSettings> storage(Store);
  EXPECT_FALSE(storage.GetData());
  storage.SaveData({.IsMusicEnable = false});
  EXPECT_FALSE(storage.GetData()->IsMusicEnable);
  EXPECT_TRUE(storage.GetData()->IsSoundsEnable);
  for (const char* broken : {"{", "[]", R"({"IsMusicEnable": "no"})"}) {
    Store.SetText("InGameSettingsData", broken);
    EXPECT_FALSE(storage.GetData()) << broken;
  }
}

}  // namespace
}  // namespace Varnholt::Client
