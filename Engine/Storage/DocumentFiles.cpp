#include "Engine/Storage/DocumentFiles.h"

#include <fmt/core.h>

#include "Engine/Core/Log.h"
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

bool IsSound(const Path& file, Sqlite::Access access) {
  try {
    Sqlite database(file, access);
    const bool isSound = database.Run("PRAGMA quick_check(1)") == std::vector<std::string>{"ok"};
    database.Close();
    return isSound;
  } catch (const StoreError& error) {
    if (!error.IsDamage) throw;
    return false;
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

bool IsDocumentFileSound(const Path& file) {
  if (!std::filesystem::exists(file) || IsEmpty(file)) return false;
  return IsSound(file, HasSideFiles(file) ? Sqlite::Access::Exclusive : Sqlite::Access::Immutable);
}

DocumentFileState PrepareDocumentFile(const Path& file, const Path& backup) {
  if (!std::filesystem::exists(file)) return DocumentFileState::New;
  // SQLite takes an empty file for a new database. That is what it is, unless there is a backup already.
  if (IsEmpty(file) && !std::filesystem::exists(backup)) return DocumentFileState::New;
  if (!IsEmpty(file) && IsSound(file, Sqlite::Access::Exclusive)) return DocumentFileState::Sound;

  KeepAside(file);
  if (!IsDocumentFileSound(backup)) {
    RemoveSideFiles(file);
    std::filesystem::remove(file);
    return DocumentFileState::New;
  }
  CopyDocumentFile(backup, file);
  return DocumentFileState::RestoredFromBackup;
}

}  // namespace Engine
