#include "Engine/Storage/DocumentFiles.h"

#include <fmt/core.h>

#include "Engine/Core/Log.h"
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

// For a file that is about to go: of a damaged one the journal is worth nothing either.
void DropJournal(const Path& file) {
  try {
    SettleJournal(file);
  } catch (const StoreError& error) {
    if (!error.IsDamage) throw;
  }
  RemoveSideFiles(file);
}

bool IsEmpty(const Path& file) {
  return std::filesystem::file_size(file) == 0;
}

DocumentFileState Examine(const Path& file, Sqlite::Access access) {
  try {
    Sqlite database(file, access);
    const bool isWhole = AreDocumentsWhole(database);
    database.Close();
    return isWhole ? DocumentFileState::Sound : DocumentFileState::Incomplete;
  } catch (const StoreError& error) {
    if (!error.IsDamage) throw;
    return DocumentFileState::New;
  }
}

// Copies it, so that there is a file in its place at every moment.
void KeepAside(const Path& file) {
  const Path aside = NameForDamaged(file);
  std::filesystem::copy_file(file, aside);
  for (const std::string_view ending : SideFiles) {
    if (std::filesystem::exists(With(file, ending)))
      std::filesystem::copy_file(With(file, ending), With(aside, ending));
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
  if (!database.Run(OtherThings).empty()) throw StoreError("The file holds more than documents", true);
  if (database.Run("PRAGMA integrity_check(1)") != std::vector<std::string>{"ok"})
    throw StoreError("The pages of the file do not fit together", true);
  for (const std::string& collection : database.Run("SELECT name FROM sqlite_master WHERE type = 'table'")) {
    for (const std::string& row : database.Run(fmt::format("SELECT id || doc FROM \"{}\"", collection))) {
      const size_t idSize = std::min(row.find('{'), row.size());
      const std::string_view id = std::string_view(row).substr(0, idSize);
      if (!IsDocumentWhole(collection, id, std::string_view(row).substr(idSize))) return false;
    }
  }
  return true;
}

bool IsDocumentFileSound(const Path& file) {
  if (!std::filesystem::exists(file) || IsEmpty(file)) return false;
  const auto access = HasSideFiles(file) ? Sqlite::Access::Exclusive : Sqlite::Access::Immutable;
  return Examine(file, access) == DocumentFileState::Sound;
}

DocumentFileState PrepareDocumentFile(const Path& file, const Path& backup) {
  // SQLite takes an empty file for a new database.
  const bool isThere = std::filesystem::exists(file) && !IsEmpty(file);
  const DocumentFileState state = isThere ? Examine(file, Sqlite::Access::Exclusive) : DocumentFileState::New;
  if (state == DocumentFileState::Sound) return state;

  const bool hasBackup = IsDocumentFileSound(backup);
  if (!hasBackup && !isThere) return state;
  if (!hasBackup && state == DocumentFileState::Incomplete) {
    Log::Error("{} has lost documents, and there is no backup", file.string());
    return state;
  }
  if (std::filesystem::exists(file)) KeepAside(file);
  RemoveSideFiles(file);
  if (!hasBackup) {
    std::filesystem::remove(file);
    return DocumentFileState::New;
  }
  CopyDocumentFile(backup, file);
  return DocumentFileState::RestoredFromBackup;
}

void ClearDocumentFile(const Path& file) {
  Path empty = file;
  empty += ".empty";
  DeleteDocumentFile(empty);
  Sqlite database(empty, Sqlite::Access::Exclusive);
  // Without any change there would be no file.
  database.Run("PRAGMA user_version = 1");
  database.Close();
  CopyDocumentFile(empty, file);
  DeleteDocumentFile(empty);
}

}  // namespace Engine
