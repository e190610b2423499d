#include "Engine/Storage/DocumentStore.h"

#include <gtest/gtest.h>

#include <fstream>

#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/Files.h"
#include "Tests/Disasters.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

struct Hex {
  static const Record& Description();
  ObjectId Id;
  std::string MapId;
  int HexId = 0;
  float Health = 1;
};
DESCRIBE_WITH(Hex, .DocumentId("Id"), Id, MapId, HexId, Health);

class DocumentStores : public testing::Test {
 protected:
  void Save(int hexId, const std::string& mapId = "planet01") {
    Hex hex{.MapId = mapId, .HexId = hexId};
    Store.Save("Hexes", hex);
  }
  std::vector<int> HexIds(const DocumentMatches& matches = {}) {
    std::vector<int> ids;
    for (const Hex& hex : Store.All<Hex>("Hexes", matches)) ids.push_back(hex.HexId);
    return ids;
  }

  TemporaryFolder Folder;
  const std::filesystem::path File = Folder.Path() / "GameData.db";
  const std::filesystem::path Backup = Folder.Path() / "GameData_Backup.db";
  Clock Time;
  DocumentStore Store{Time};
};

TEST_F(DocumentStores, FindWhatWasSavedInItsOrder) {
  Store.Open(File);
  EXPECT_TRUE(HexIds().empty());
  Store.Drop("Hexes");

  Save(3);
  Time.SetUtc(DateTime::FromDate(2001, 1, 1));
  Save(1);
  Save(2, "planet02");
  Hex first = *Store.First<Hex>("Hexes");
  first.Health = 0.5f;
  Store.Save("Hexes", first);
  Store.Close();
  Store.Open(File);

  EXPECT_EQ(HexIds(), (std::vector{3, 1, 2}));
  EXPECT_EQ(HexIds({{"MapId", "planet01"}, {"HexId", 1}}), std::vector{1});
  EXPECT_EQ(Store.First<Hex>("Hexes")->Health, 0.5f);
  Store.Delete("Hexes", first.Id);
  Store.Delete("Hexes", {{"MapId", "planet02"}});
  EXPECT_EQ(HexIds(), std::vector{1});
}

TEST_F(DocumentStores, UndoAScopeThatFails) {
  Store.Open(File);
  const auto fail = [this] {
    Save(9);
    throw std::runtime_error("changed my mind");
  };
  Store.Transact([&] {
    Save(1);
    EXPECT_THROW(Store.Transact(fail), std::runtime_error);
    Save(2);
  });
  EXPECT_THROW(Store.Transact(fail), std::runtime_error);
  const auto goOnAfterRefusal = [this] {
    Save(8);
    EXPECT_THROW(Store.Drop("no\"name"), StoreError);
    Store.Transact([this] { Save(9); });
  };
  EXPECT_THROW(Store.Transact(goOnAfterRefusal), StoreError);
  EXPECT_EQ(HexIds(), (std::vector{1, 2}));
}

TEST_F(DocumentStores, SkipOnlyTheRecordWithoutAStoredForm) {
  Store.Open(File);
  Store.Transact([&] {
    Save(1);
    Hex broken{.Health = INFINITY};
    EXPECT_THROW(Store.Save("Hexes", broken), JsonError);
    Save(2);
  });
  EXPECT_EQ(HexIds(), (std::vector{1, 2}));
}

TEST_F(DocumentStores, LoseNoSaveToAFullDisk) {
  Store.Open(File);
  Save(1);
  {
    const FullDisk disk(100'000);
    // The caller goes on after each failed record; the scope fails nevertheless.
    EXPECT_THROW(Store.Transact([&] {
      for (int i = 0; i < 2000; ++i) {
        try {
          Save(i);
        } catch (const StoreError&) {
        }
      }
    }),
                 StoreError);
    EXPECT_EQ(HexIds(), std::vector{1});
  }
  Save(2);
  EXPECT_EQ(HexIds(), (std::vector{1, 2}));
}

TEST_F(DocumentStores, KeepTheOldBackupWhenTheNewOneFindsNoRoom) {
  std::ofstream(Backup) << "the old backup";
  Store.Open(File);
  Save(1);
  Store.Close();
  const FullDisk disk(5000);
  EXPECT_THROW(CopyDocumentFile(File, Backup), std::system_error);
  EXPECT_EQ(ReadFile(Backup), "the old backup");
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(Folder.Path()), {}), 2);
}

TEST_F(DocumentStores, KeepAllWholeScopesOfAKilledGame) {
  for (const int reports : {1, 20, 150}) {
    std::filesystem::remove(File);
    RunAndKill(reports, [this](const std::function<void()>& report) {
      Store.Open(File);
      for (int i = 0;; ++i) {
        Store.Transact([&] {
          Save(i);
          Save(i);
        });
        report();
      }
    });
    EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::Sound);
    Store.Open(File);
    const std::vector<int> ids = HexIds();
    EXPECT_EQ(ids.size() % 2, 0u);
    EXPECT_GE(ids.size(), reports * 2u);
    Store.Close();
  }
}

TEST_F(DocumentStores, CopyWithTheJournalAndNeverMixTwoFiles) {
  const auto saveAndDie = [&](const std::filesystem::path& file, int hexId) {
    RunAndKill(1, [&](const std::function<void()>& report) {
      Store.Open(file);
      Save(hexId);
      report();
      pause();
    });
  };
  saveAndDie(File, 1);
  saveAndDie(Backup, 2);
  CopyDocumentFile(File, Backup);

  Store.OpenCopy(Backup);
  EXPECT_EQ(HexIds(), std::vector{1});
  EXPECT_THROW(Save(3), StoreError);
  Store.Close();
  Store.Open(Backup);
  EXPECT_EQ(HexIds(), std::vector{1});
  Store.Close();
}

TEST_F(DocumentStores, ReplaceADamagedFileByItsBackup) {
  Store.Open(File);
  Store.Transact([this] {
    for (int i = 0; i < 500; ++i) Save(i);
  });
  Store.Close();
  CopyDocumentFile(File, Backup);
  const std::string whole = *ReadFile(File);

  const auto zeroed = [&](size_t page) { return std::string(whole).replace(page * 4096, 4096, 4096, '\0'); };
  const std::string damaged[] = {"", "no database", whole.substr(0, whole.size() / 2), zeroed(0), zeroed(3)};
  for (const std::string& content : damaged) {
    std::ofstream(File, std::ios::binary) << content;
    EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::RestoredFromBackup)
        << content.substr(0, 20);
    Store.Open(File);
    EXPECT_EQ(HexIds().size(), 500u);
    Store.Close();
  }
  EXPECT_EQ(ReadFile(Folder.Path() / "GameData.db.damaged2"), "no database");

  std::filesystem::remove(Backup);
  std::ofstream(File) << "no database";
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::New);
}

TEST_F(DocumentStores, LeaveAFileAloneThatAnotherGameHasOpen) {
  Store.Open(File);
  Save(1);
  const std::string before = *ReadFile(File);
  DocumentStore second(Time);
  EXPECT_THROW(second.Open(File), StoreError);
  EXPECT_THROW(PrepareDocumentFile(File, Backup), StoreError);
  EXPECT_EQ(ReadFile(File), before);
  Save(2);
  EXPECT_EQ(HexIds(), (std::vector{1, 2}));
}

}  // namespace
}  // namespace Engine
