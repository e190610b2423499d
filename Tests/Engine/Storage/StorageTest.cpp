#include <gtest/gtest.h>

#include <fstream>
#include <limits>

#include "Engine/Storage/Base64.h"
#include "Engine/Storage/Files.h"
#include "Engine/Storage/Gzip.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

TEST(KeyValueStores, KeepValuesOfTheirKind) {
  const TemporaryFolder folder;
  {
    KeyValueStore store(folder.Path() / "values.json");
    store.SetInt("SessionId", 7);
    store.SetDouble("InGameTime", 600'000.25);
    store.SetDouble("RaidMapTime", 3);
    store.SetText("RaidMapId", "raid \"1\"");
    EXPECT_THROW(store.SetDouble("Broken", std::numeric_limits<double>::quiet_NaN()), JsonError);
    store.Flush();
    store.Delete("SessionId");
  }
  const KeyValueStore store(folder.Path() / "values.json");
  EXPECT_EQ(store.GetInt("SessionId"), 7);
  EXPECT_EQ(store.GetDouble("InGameTime"), 600'000.25);
  EXPECT_EQ(store.GetDouble("RaidMapTime"), 3);
  EXPECT_EQ(store.GetText("RaidMapId"), "raid \"1\"");
  EXPECT_EQ(store.GetInt("RaidMapId", -1), -1);
  EXPECT_EQ(store.GetText("SessionId", "none"), "none");
  EXPECT_FALSE(store.Has("Broken"));
}

TEST(KeyValueStores, SetAnUnreadableFileAside) {
  const TemporaryFolder folder;
  std::ofstream(folder.Path() / "values.json") << "{\"a\": ";
  KeyValueStore store(folder.Path() / "values.json");
  EXPECT_FALSE(store.Has("a"));
  EXPECT_EQ(ReadFile(folder.Path() / "values.json.damaged"), "{\"a\": ");

  std::filesystem::create_directory(folder.Path() / "folder.json");
  KeyValueStore second(folder.Path() / "folder.json");
  second.SetInt("a", 1);
  second.Flush();
  EXPECT_EQ(KeyValueStore(folder.Path() / "folder.json").GetInt("a"), 1);
}

TEST(Files, LetOneGameAtATimeUseAFolder) {
  const TemporaryFolder folder;
  {
    const FolderLock lock(folder.Path());
    EXPECT_THROW(FolderLock(folder.Path()), std::system_error);
  }
  EXPECT_NO_THROW(FolderLock(folder.Path()));
}

TEST(Gzip, GivesBackEveryTextOrAnError) {
  for (const std::string& text : {std::string(), std::string("grüße"), std::string(300'000, 'x')}) {
    const std::string packed = Gzip(text);
    EXPECT_EQ(Gunzip(packed), text);
    EXPECT_EQ(Gunzip(packed, text.size()), text);
    EXPECT_THROW(Gunzip(packed.substr(0, packed.size() - 4)), std::runtime_error);
  }
  EXPECT_THROW(Gunzip(Gzip(std::string(300'000, 'x')), 299'999), std::runtime_error);
  EXPECT_THROW(Gunzip("plain text"), std::runtime_error);
}

TEST(Base64, AgreesWithTheStandard) {
  const std::pair<std::string, std::string> cases[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\xFF\xFE", 2), "//4="}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  for (const char* broken : {"Zg=", "Z!==", "===="}) EXPECT_EQ(FromBase64(broken), std::nullopt) << broken;
}

}  // namespace
}  // namespace Engine
