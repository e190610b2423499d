/*
 * Checks that documents survive failed scopes, full disks, killed processes and damaged files. The
 * fixture gives each test its own folder with a place for a file and for its backup, and a store.
 * Most tests save numbered records, close the store, damage or copy the file, let
 * PrepareDocumentFile judge and repair it, and then open it again to compare the numbers. The
 * store is closed before that, because a file that is open elsewhere is refused.
 */
#include "Engine/Storage/DocumentStore.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "Engine/Core/Random.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentImport.h"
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
  // Makes a new document at each call, so the same number saved twice gives two documents. Saving
  // a record that was read from the store replaces it instead.
  void Save(int hexId, const std::string& mapId = "planet01") {
    Hex hex{.MapId = mapId, .HexId = hexId};
    Store.Save("Hexes", hex);
  }
  std::vector<int> HexIds(const DocumentMatches& matches = {}) {
    std::vector<int> ids;
    for (const Hex& hex : Store.All<Hex>("Hexes", matches)) ids.push_back(hex.HexId);
    return ids;
  }

  // Files that were kept under another name.
  long CountDamaged() const {
    // The extension is what follows the last dot, so "GameData.db.damaged2" counts as well as
    // "GameData.db.damaged".
    return std::ranges::count_if(std::filesystem::directory_iterator(Folder.Path()), [](const auto& entry) {
      return entry.path().extension().string().starts_with(".damaged");
    });
  }

  TemporaryFolder Folder;
  const std::filesystem::path File = Folder.Path() / "GameData.db";
  const std::filesystem::path Backup = Folder.Path() / "GameData_Backup.db";
  Clock Time;
  // Declared last and so destroyed first: it lets go of its file before the folder goes, and of
  // the clock it was given.
  DocumentStore Store{Time};
};

TEST_F(DocumentStores, FindWhatWasSavedInItsOrder) {
  Store.Open(File);
  // Reading or dropping a collection that does not exist yet is no error.
  EXPECT_TRUE(HexIds().empty());
  Store.Drop("Hexes");

  Save(3);
  // With the clock set back, an order by time would put 1 and 2 before 3. The order of saving must
  // hold, also after a record is saved again.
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
  // The first document brings its collection, which goes with it.
  EXPECT_THROW(Store.Transact(fail), std::runtime_error);
  // A scope within a scope is undone on its own: the inner 9 goes, while 1 and 2 around it stay.
  Store.Transact([&] {
    Save(1);
    EXPECT_THROW(Store.Transact(fail), std::runtime_error);
    Save(2);
  });
  EXPECT_THROW(Store.Transact(fail), std::runtime_error);
  // Here the caller swallows an error of the store and goes on. The outer scope must fail all the
  // same, and neither 8 nor 9 may stay.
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
    // Infinity has no JSON form. This error concerns the one record, so unlike a StoreError it
    // leaves the scope intact.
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
    // The disk is full only within this block; afterwards the same open store must save again.
    const FullDisk disk(100'000);
    // The caller goes on after each failed record; the scope fails nevertheless.
    EXPECT_THROW(Store.Transact([&] {
      // All errors are swallowed here, so only the scope itself can report that records are
      // missing.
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
  // The content needs no meaning, as only its bytes are compared: a failed copy may not touch
  // them.
  std::ofstream(Backup) << "the old backup";
  Store.Open(File);
  Save(1);
  Store.Close();
  const FullDisk disk(5000);
  EXPECT_THROW(CopyDocumentFile(File, Backup), std::system_error);
  EXPECT_EQ(ReadFile(Backup), "the old backup");
  // The file and the old backup, and no half-written copy beside them.
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(Folder.Path()), {}), 2);
}

TEST_F(DocumentStores, KeepAllWholeScopesOfAKilledGame) {
  // Kills the game early and late, to meet the file in different states.
  for (const int reports : {1, 20, 150}) {
    std::filesystem::remove(File);
    RunAndKill(reports, [this](const std::function<void()>& report) {
      Store.Open(File);
      // Has no end of its own; the killing ends it, without a Close.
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
    // Each scope saves two documents, so an odd number would mean half a scope. There may be more
    // than were reported, as the game can get further before it dies, but never fewer.
    EXPECT_EQ(ids.size() % 2, 0u);
    EXPECT_GE(ids.size(), reports * 2u);
    Store.Close();
  }
}

TEST_F(DocumentStores, CopyWithTheJournalAndNeverMixTwoFiles) {
  // Dies with the store open, so that the saved document may still stand in the journal beside the
  // file. The pause keeps the process from ending in an orderly way.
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
  // Both files were left by a killed process. The copy must contain what the journal of the source
  // holds, and the journal of the old backup must not be applied to the new one.
  CopyDocumentFile(File, Backup);

  Store.OpenCopy(Backup);
  EXPECT_EQ(HexIds(), std::vector{1});
  // A store opened as a copy can be read but not written. Opened normally afterwards, it takes
  // saves again and has the same content.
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

  // Blanks one page of 4096 bytes, counted from 0: page 3 covers the bytes 12288 to 16383.
  const auto zeroed = [&](size_t page) { return std::string(whole).replace(page * 4096, 4096, 4096, '\0'); };
  // As if a newer SQLite had written it.
  const std::string unknownFormat = std::string(whole).replace(47, 1, 1, '\x14');
  const std::string damaged[] = {"",        "no database", whole.substr(0, whole.size() / 2),
                                 zeroed(0), zeroed(3),     unknownFormat};
  // The same backup has to serve every round, so restoring must copy it and not move it.
  for (const std::string& content : damaged) {
    std::ofstream(File, std::ios::binary) << content;
    EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::RestoredFromBackup)
        << content.substr(0, 20);
    Store.Open(File);
    EXPECT_EQ(HexIds().size(), 500u);
    Store.Close();
  }
  // The empty file of the first round already has the plain name, so the second one gets a number
  // and overwrites nothing.
  EXPECT_EQ(ReadFile(Folder.Path() / "GameData.db.damaged2"), "no database");

  std::filesystem::remove(Backup);
  std::filesystem::remove(File);
  // With neither file nor backup there is nothing to mourn: this is a new game, not a loss.
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::New);
}

TEST_F(DocumentStores, KeepWhatCanStillBeRead) {
  Store.Open(File);
  Store.Transact([this] {
    for (int i = 100; i < 130; ++i) Save(i);
  });
  Store.Close();
  const std::string whole = *ReadFile(File);
  // A date can be read, but is no document.
  {
    Sqlite database(File, Sqlite::Access::Exclusive);
    database.Run(R"(UPDATE Hexes SET doc = '{"$date":"2025-01-01T12:00:00Z"}' WHERE doc ->> 'HexId' = 104)");
    database.Close();
  }
  // A number that became another one still is a number.
  std::string torn = *ReadFile(File);
  // Both replacements are as long as what they replace, 11 characters, so nothing else in the file
  // moves. 105 is no JSON any more, while 106 reads as 906.
  torn.replace(torn.find("\"HexId\":105"), 11, "\"HexId\";105");
  torn.replace(torn.find("\"HexId\":106"), 11, "\"HexId\":906");
  const std::string nothing = "no database";
  using enum DocumentFileState;
  // A sound backup wins and brings back all 30. Otherwise the readable rest is taken from the
  // file, or from the backup if the file gives nothing: 104 and 105 are gone, 906 stays, which
  // makes 28. Kept counts the damaged files set aside, so a damaged backup that had to be used
  // adds one.
  const struct {
    // Empty for a missing file.
    std::string File, Backup;
    DocumentFileState Expected;
    size_t Documents;
    long Kept;
  } cases[] = {
      {torn, whole, RestoredFromBackup, 30, 1},
      {torn, "", Incomplete, 28, 1},
      {torn, torn, Incomplete, 28, 2},
      {nothing, torn, Incomplete, 28, 2},
      {"", torn, Incomplete, 28, 1},
      {nothing, "", Lost, 0, 1},
      {nothing, nothing, Lost, 0, 2},
  };
  for (const auto& [file, backup, expected, documents, kept] : cases) {
    for (const auto& entry : std::filesystem::directory_iterator(Folder.Path()))
      std::filesystem::remove_all(entry.path());
    if (!file.empty()) std::ofstream(File, std::ios::binary) << file;
    if (!backup.empty()) std::ofstream(Backup, std::ios::binary) << backup;
    if (!file.empty()) {
      // Without room the repair must fail before it sets anything aside, so that the next attempt
      // still finds the same files.
      const FullDisk disk(5);
      EXPECT_THROW(PrepareDocumentFile(File, Backup), std::runtime_error);
      EXPECT_EQ(CountDamaged(), 0);
    }
    EXPECT_EQ(PrepareDocumentFile(File, Backup), expected);
    EXPECT_EQ(CountDamaged(), kept);
    // A second look finds the repaired file sound, or a new game where nothing could be saved.
    EXPECT_EQ(PrepareDocumentFile(File, Backup), documents > 0 ? Sound : New);
    Store.Open(File);
    EXPECT_EQ(HexIds().size(), documents);
    Store.Close();
  }
}

TEST_F(DocumentStores, SetAFolderAsideThatLiesInTheirPlace) {
  std::filesystem::create_directories(File / "something");
  // The folder is moved aside with all that is in it, and the place is free for a new file.
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::New);
  Store.Open(File);
  EXPECT_TRUE(std::filesystem::is_directory(Folder.Path() / "GameData.db.damaged/something"));
}

// VARNHOLT_BITS=100000 does it more thoroughly.
TEST_F(DocumentStores, NoticeEveryBitThatChanges) {
  Store.Open(File);
  for (int i = 0; i < 30; ++i) Save(i);
  Hex other{.HexId = 7};
  Store.Save("Other", other);
  Store.Close();
  CopyDocumentFile(File, Backup);
  const std::string whole = *ReadFile(File);
  const char* const wish = std::getenv("VARNHOLT_BITS");
  // A fixed seed, so that a failure comes back in the next run.
  Random chance(7);
  for (int i = wish ? std::atoi(wish) : 300; i > 0; --i) {
    // Both upper ends must be exclusive: the size itself lies behind the last byte, and a byte has
    // no bit 8.
    const int place = chance.Range(0, static_cast<int>(whole.size())), bit = chance.Range(0, 8);
    std::string changed = whole;
    changed[place] ^= static_cast<char>(1 << bit);
    std::ofstream(File, std::ios::binary) << changed;
    // The state is not checked, as some bits change nothing that matters. What counts is that all
    // documents are there afterwards.
    PrepareDocumentFile(File, Backup);
    std::filesystem::remove(Folder.Path() / "GameData.db.damaged");
    Store.Open(File);
    EXPECT_EQ(HexIds().size(), 30u) << "bit " << bit << " of " << place;
    // A missing document becomes a fresh one with number 0, so it fails the comparison instead of
    // throwing.
    EXPECT_EQ(Store.First<Hex>("Other").value_or(Hex{}).HexId, 7) << "bit " << bit << " of " << place;
    // The file must also take new saves. The next round writes it anew, so this document does not
    // add up.
    Save(99);
    Store.Close();
  }
}

TEST_F(DocumentStores, TakeAChangedDocumentForDamage) {
  Store.Open(File);
  Save(500);
  Store.Close();
  // Throws if the text is not found, so a test can't pass because its damage never happened. Each
  // pair has equal lengths, which keeps the rest of the file in place.
  const auto change = [this](std::string_view from, std::string_view to) {
    std::string content = *ReadFile(File);
    content.replace(content.find(from), from.size(), to);
    std::ofstream(File, std::ios::binary) << content;
  };
  change("\"HexId\":500", "\"HexId\":900");
  // 900 is as good a number as 500; only the checksum shows that it was not saved this way.
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::Incomplete);
  // A document from before there were checksums.
  change(",\"_sum\":\"", ",\"_old\":\"");
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::Sound);
  change("\"HexId\":", "\"HexId\";");
  CopyDocumentFile(File, Backup);
  // The only document is unreadable in the file and in its backup, so nothing is left to take
  // over.
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::Lost);
}

TEST_F(DocumentStores, ReadOnAroundDamage) {
  Store.Open(File);
  for (int i = 0; i < 200; ++i) Save(i);
  const std::vector<JsonValue> before = Store.Documents("Hexes");
  Store.Close();
  const std::string whole = *ReadFile(File);
  const std::string id = ToText(*before[100].Find("_id")->As<ObjectId>());
  // In the table the id stands directly before the text, which repeats it near its start. This
  // sequence finds the row, while the id alone is first met in the index.
  const std::string row = id + "{\"_id\":{\"$oid\":\"" + id;
  const size_t inTable = whole.find(row), inText = inTable + row.size() - 1, inIndex = whole.find(id);
  // Were both the same place, the case about the index would damage the table instead.
  ASSERT_NE(inTable, inIndex);
  // One flipped bit in each place. The last digit of 100 becomes 1: readable but doubtful, since
  // the checksum no longer fits. The first bracket becomes a "z", and the text is lost. The id
  // beside the text and the index can be made again from the rest, so nothing is missing or
  // doubtful.
  const struct {
    const char* Name;
    size_t Place;
    size_t Missing;
    std::set<std::string> Doubtful;
  } cases[] = {
      {"the id beside the text", inTable + id.size() - 1, 0, {}},
      {"the id in the text", inText, 0, {"Hexes"}},
      {"a number", whole.find("\"HexId\":100") + 10, 0, {"Hexes"}},
      {"the text's first bracket", inTable + id.size(), 1, {}},
      {"the length of a row", inTable - 7, 1, {}},
      {"the index", inIndex + id.size() - 1, 0, {}},
      {"the names of the members", whole.find("id TEXT PRIMARY KEY"), 0, {}},
  };
  for (const auto& [name, place, missing, doubtful] : cases) {
    SCOPED_TRACE(name);
    std::string damaged = whole;
    damaged[place] ^= 1;
    std::ofstream(File, std::ios::binary) << damaged;
    std::set<std::string> named;
    // Copies the names, since they are compared after the call is over.
    const auto note = [&](const auto&, DocumentFileState, const std::set<std::string>& doubtful) {
      named = doubtful;
    };
    EXPECT_EQ(PrepareDocumentFile(File, Backup, note), DocumentFileState::Incomplete);
    EXPECT_EQ(named, doubtful);
    Store.Open(File);
    const std::vector<JsonValue> after = Store.Documents("Hexes");
    Store.Close();
    EXPECT_EQ(after.size(), before.size() - missing);
    for (size_t i = 0; i < 100; ++i) EXPECT_EQ(after[i], before[i]);
    // If the damaged document is missing, its successor has moved up to place 100. If it is only
    // doubtful, it must have its right id, even where the id in the text was damaged: the one
    // beside it is still good.
    EXPECT_EQ(*after[100].Find("_id"), *before[100 + missing].Find("_id"));
    EXPECT_EQ(after.back(), before.back());
  }
}

TEST_F(DocumentStores, KnowTheChecksumOfEarlierVersions) {
  const std::string id = "0102030405060708090a0b0c";
  // Writes the row past the store, with a checksum that stays the same whatever the number is. It
  // belongs to the number 5.
  const auto write = [&](int hexId) {
    const std::string text =
        fmt::format(R"({{"_id":{{"$oid":"{}"}},"HexId":{},"_sum":"afbd7ccf"}})", id, hexId);
    Sqlite database(File, Sqlite::Access::Exclusive);
    database.Run("CREATE TABLE IF NOT EXISTS \"Hexes\" (id TEXT PRIMARY KEY, doc TEXT)");
    database.Run("REPLACE INTO Hexes VALUES (?, ?)", {id, text});
  };
  write(5);
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::Sound);
  Store.Open(File);
  const JsonValue document = *Store.FirstDocument("Hexes");
  // The checksum is a matter of storage and does not show in the document.
  EXPECT_EQ(PrintJson(document), fmt::format(R"({{"_id":{{"$oid":"{}"}},"HexId":5}})", id));
  const StoredDocument now = Store.ToDocument("Hexes", document);
  // The stored row counts as unchanged although its checksum is of the earlier kind.
  EXPECT_TRUE(Store.Find("Hexes", now.Id)->HasContentOf(now));
  Store.Close();
  write(4);
  // The old checksum is really compared: with a 4 in place of the 5 it must not fit.
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::Incomplete);
}

TEST_F(DocumentStores, BringBackAMissingFile) {
  Store.Open(File);
  Save(1);
  Store.Close();
  CopyDocumentFile(File, Backup);
  std::filesystem::remove(File);
  EXPECT_EQ(PrepareDocumentFile(File, Backup), DocumentFileState::RestoredFromBackup);
  Store.Open(File);
  EXPECT_EQ(HexIds(), std::vector{1});
}

TEST_F(DocumentStores, TakeNothingButDocumentsFromAFileOfAStranger) {
  Store.Open(File);
  Save(1);
  Hex unknown;
  Store.Save("Unknown", unknown);
  Store.Close();
  // Only the named collections are taken. "Heroes" is named but not in the file, which is no
  // error.
  ImportDocuments(File, Backup, {"Hexes", "Heroes"}, Time);
  Store.Open(Backup);
  EXPECT_EQ(HexIds(), std::vector{1});
  EXPECT_FALSE(Store.First<Hex>("Unknown"));
  Store.Close();

  // A query without an end: an import that read such a view would never return, so it must be
  // refused for being a view.
  const std::string endless =
      "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) SELECT i AS id, i AS doc FROM n";
  // In turn a view in place of a table, a trigger, a computed column and a text that is no JSON.
  // Each goes into a fresh copy, so that it alone causes the refusal.
  for (const std::string& statement : {
           "CREATE VIEW Heroes AS " + endless,
           std::string(
               "CREATE TRIGGER Fill AFTER UPDATE ON Hexes BEGIN INSERT INTO Hexes SELECT '', '{}'; END"),
           std::string("CREATE TABLE Heroes (id TEXT PRIMARY KEY, doc TEXT AS (hex(id)))"),
           std::string("UPDATE Hexes SET doc = '{'"),
       }) {
    SCOPED_TRACE(statement);
    const std::filesystem::path bad = Folder.Path() / "bad.db";
    CopyDocumentFile(File, bad);
    {
      Sqlite database(bad, Sqlite::Access::Exclusive);
      database.Run(statement);
    }
    EXPECT_THROW(ImportDocuments(bad, Backup, {"Hexes", "Heroes"}, Time), StoreError);
  }
}

TEST_F(DocumentStores, LeaveAFileAloneThatAnotherGameHasOpen) {
  Store.Open(File);
  Save(1);
  const std::string before = *ReadFile(File);
  DocumentStore second(Time);
  EXPECT_THROW(second.Open(File), StoreError);
  // A file in use must not be taken for a damaged one: nothing is set aside or rewritten, and the
  // first store can go on saving.
  EXPECT_THROW(PrepareDocumentFile(File, Backup), StoreError);
  EXPECT_EQ(ReadFile(File), before);
  Save(2);
  EXPECT_EQ(HexIds(), (std::vector{1, 2}));
}

}  // namespace
}  // namespace Engine
