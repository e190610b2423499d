#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "Engine/Core/Random.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentStore.h"
#include "Engine/Storage/Files.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Tests/Disasters.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

struct Progress {
  static const Record& Description();
  ObjectId Id;
  int Count = 0;
};
DESCRIBE_WITH(Progress, .DocumentId("Id"), Id, Count);

// A game that saves all the time: twice in one scope, its settings, and now and then a backup.
class SavingGame {
 public:
  explicit SavingGame(const std::filesystem::path& folder) : _folder(folder) {}

  void Save(int count) {
    if (!_store.IsOpen()) _store.Open(File());
    _store.Transact([&] {
      for (const char* const collection : {"Hero", "Map"}) {
        Progress progress = _store.First<Progress>(collection).value_or(Progress{});
        progress.Count = count;
        _store.Save(collection, progress);
      }
    });
    KeyValueStore settings(Settings());
    settings.SetInt("Count", count);
    settings.Flush();
    if (count % 3 == 0) ReplaceFile(Backup(), _store.Snapshot());
  }
  // The number of the last save that a kill has left; -1 when the files do not fit together.
  int Count() {
    const DocumentFileState state = PrepareDocumentFile(File(), Backup());
    if (state == DocumentFileState::RestoredFromBackup) return -1;
    if (std::filesystem::exists(Backup()) && !IsDocumentFileSound(Backup())) return -1;
    _store.Open(File());
    const int hero = _store.First<Progress>("Hero").value_or(Progress{}).Count;
    const int map = _store.First<Progress>("Map").value_or(Progress{}).Count;
    _store.Close();
    const int settings = KeyValueStore(Settings()).GetInt("Count");
    return hero == map && (settings == hero || settings == hero - 1) ? hero : -1;
  }

 private:
  std::filesystem::path File() const { return _folder / "GameData.db"; }
  std::filesystem::path Backup() const { return _folder / "GameData_Backup.db"; }
  std::filesystem::path Settings() const { return _folder / "KeyValues.json"; }

  std::filesystem::path _folder;
  Clock _clock;
  DocumentStore _store{_clock};
};

// VARNHOLT_KILLS=2000 does it more thoroughly.
TEST(Faults, NoKillCostsASave) {
  const char* const wish = std::getenv("VARNHOLT_KILLS");
  const int kills = wish ? std::atoi(wish) : 30;
  const TemporaryFolder folder;
  Random chance(7);
  int count = 0;
  for (int i = 0; i < kills; ++i) {
    const int reports = chance.Range(1, 6);
    const auto saveForEver = [&](const std::function<void()>& report) {
      SavingGame game(folder.Path());
      for (int next = count + 1;; ++next) {
        game.Save(next);
        report();
      }
    };
    RunAndKill(reports, saveForEver, chance.Range(0, 5000));
    const int found = SavingGame(folder.Path()).Count();
    ASSERT_GE(found, count + reports) << "after " << i << " kills";
    count = found;
  }
  for (const auto& file : std::filesystem::directory_iterator(folder.Path())) {
    EXPECT_EQ(file.path().string().find("damaged"), std::string::npos) << file.path();
  }
}

TEST(Faults, AFolderOfSomebodyElseIsLeftAsItIs) {
  const TemporaryFolder folder;
  const std::filesystem::path save = folder.Path() / "GameData.db";
  SavingGame(folder.Path()).Save(1);
  ASSERT_EQ(SavingGame(folder.Path()).Count(), 1);
  folder.Write("Broken.json", "{");
  const std::string before = *ReadFile(save);
  std::filesystem::permissions(folder.Path(), std::filesystem::perms(0555));

  EXPECT_TRUE(RunWithoutRights([&] {
    KeyValueStore settings(folder.Path() / "KeyValues.json"), broken(folder.Path() / "Broken.json");
    settings.SetInt("Count", 2);
    settings.Flush();
    broken.SetInt("Count", 3);
    broken.Flush();
    return settings.GetInt("Count") == 2 && broken.GetInt("Count") == 3;
  }));
  EXPECT_TRUE(RunWithoutRights([&] {
    try {
      SavingGame(folder.Path()).Save(2);
      return false;
    } catch (const StoreError& error) {
      return !error.IsDamage;
    }
  }));
  std::filesystem::permissions(folder.Path(), std::filesystem::perms(0755));
  EXPECT_EQ(ReadFile(save), before);
  EXPECT_EQ(SavingGame(folder.Path()).Count(), 1);
  EXPECT_EQ(ReadFile(folder.Path() / "Broken.json"), "{");
}

}  // namespace
}  // namespace Engine
