#include "Engine/Storage/DocumentFiles.h"

#include <fmt/core.h>

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "Engine/Core/Log.h"
#include "Engine/Storage/DocumentRescue.h"
#include "Engine/Storage/DocumentSeal.h"
#include "Engine/Storage/Files.h"
#include "Engine/Storage/Sqlite.h"

namespace Engine {
namespace {

using Path = std::filesystem::path;

constexpr std::string_view SideFiles[] = {"-wal", "-shm", "-journal"};

Path With(Path file, std::string_view ending) {
  return file += ending;
}

bool HasSideFiles(const Path& file) {
  return std::any_of(std::begin(SideFiles), std::end(SideFiles),
                     [&](std::string_view ending) { return std::filesystem::exists(With(file, ending)); });
}

void RemoveSideFiles(const Path& file) {
  for (const std::string_view ending : SideFiles) std::filesystem::remove(With(file, ending));
}

// Opening folds the journal in, closing removes it.
void SettleJournal(const Path& file) {
  if (HasSideFiles(file)) Sqlite(file, Sqlite::Access::Exclusive).Close();
}

// For a file that is about to be deleted or replaced. If it is damaged, its journal is worth nothing either.
void DropJournal(const Path& file) {
  try {
    SettleJournal(file);
  } catch (const StoreError& error) {
    if (!error.IsDamage) throw;
  }
  RemoveSideFiles(file);
}

// Incomplete stands for any damage.
DocumentFileState Examine(const Path& file, Sqlite::Access access) {
  if (!std::filesystem::exists(file)) return DocumentFileState::New;
  // SQLite takes an empty file for a new database.
  if (std::filesystem::file_size(file) == 0) return DocumentFileState::Incomplete;
  try {
    Sqlite database(file, access);
    const bool isWhole = AreDocumentsWhole(database);
    database.Close();
    return isWhole ? DocumentFileState::Sound : DocumentFileState::Incomplete;
  } catch (const StoreError& error) {
    if (!error.IsDamage) throw;
    return DocumentFileState::Incomplete;
  }
}

DocumentFileState ExamineCopy(const Path& file) {
  return Examine(file, HasSideFiles(file) ? Sqlite::Access::Exclusive : Sqlite::Access::Immutable);
}

// Changes a damaged file, or puts another one in its place. A copy of it stays under another name.
void Replace(const Path& file, const std::function<void()>& replace) {
  if (!std::filesystem::exists(file)) {
    // Side files of the missing file would be mixed into the new one.
    RemoveSideFiles(file);
    return replace();
  }
  const Path aside = NameForDamaged(file);
  try {
    std::filesystem::copy_file(file, aside);
    for (const std::string_view ending : SideFiles) {
      if (std::filesystem::exists(With(file, ending)))
        std::filesystem::copy_file(With(file, ending), With(aside, ending));
    }
    replace();
  } catch (...) {
    // Otherwise each further try would leave another copy on a disk that is full already.
    RemoveSideFiles(aside);
    std::filesystem::remove(aside);
    throw;
  }
  Log::Error("{} is damaged and was kept as {}", file.string(), aside.string());
}

}  // namespace

void CopyDocumentFile(const Path& source, const Path& target) {
  SettleJournal(source);
  const std::optional<std::string> content = ReadFile(source);
  if (!content) throw StoreError(fmt::format("{} cannot be read", source.string()));
  if (std::filesystem::exists(target)) DropJournal(target);
  ReplaceFile(target, *content);
}

void DeleteDocumentFile(const Path& file) {
  if (std::filesystem::exists(file)) DropJournal(file);
  std::filesystem::remove(file);
}

bool AreDocumentsWhole(Sqlite& database) {
  // First, because views, triggers and computed columns would run when the tables are read.
  constexpr const char* OtherThings =
      "SELECT name FROM sqlite_master WHERE NOT (type = 'index' AND sql IS NULL) AND "
      "(type <> 'table' OR sql <> 'CREATE TABLE \"' || name || '\" (id TEXT PRIMARY KEY, doc TEXT)')";
  if (!database.Run(OtherThings).empty()) return false;
  if (database.Run("PRAGMA integrity_check(1)") != std::vector<std::string>{"ok"}) return false;
  for (const std::string& collection : database.Run("SELECT name FROM sqlite_master WHERE type = 'table'")) {
    for (const std::string& row : database.Run(fmt::format("SELECT id || doc FROM \"{}\"", collection)))
      if (!IsRowWhole(collection, row)) return false;
  }
  return true;
}

bool IsDocumentFileSound(const Path& file) {
  return ExamineCopy(file) == DocumentFileState::Sound;
}

DocumentFileState PrepareDocumentFile(const Path& file, const Path& backup,
                                      const DocumentFileChange& change) {
  using enum DocumentFileState;
  for (const Path& path : {file, backup}) {
    if (std::filesystem::is_directory(path)) SetAside(path, "it is a folder");
  }
  const DocumentFileState state = Examine(file, Sqlite::Access::Exclusive);
  if (state == Sound) return Sound;
  const DocumentFileState stateOfBackup = ExamineCopy(backup);
  if (state == New && stateOfBackup == New) return New;

  DocumentFileState result = RestoredFromBackup;
  const auto replace = [&] {
    const Path rest = With(file, ".rest");
    std::optional<std::set<std::string>> doubtful;
    if (stateOfBackup == Sound) {
      CopyDocumentFile(backup, rest);
    } else {
      doubtful = RescueDocuments(file, backup, rest);
      result = doubtful ? Incomplete : Lost;
    }
    if (change) change(rest, result, doubtful.value_or(std::set<std::string>()));
    if (!std::filesystem::exists(rest)) return DeleteDocumentFile(file);
    CopyDocumentFile(rest, file);
    DeleteDocumentFile(rest);
  };
  if (stateOfBackup == Sound) {
    Replace(file, replace);
  } else {
    // The next backup would be written over this one.
    Replace(backup, [&] {
      Replace(file, replace);
      DeleteDocumentFile(backup);
    });
  }
  return result;
}

}  // namespace Engine
