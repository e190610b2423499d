#include "Engine/Storage/DocumentRescue.h"

#include <fmt/core.h>

#include <functional>
#include <vector>

#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentSeal.h"
#include "Engine/Storage/DocumentStore.h"

namespace Engine {
namespace {

using Path = std::filesystem::path;

struct Rest {
  std::vector<StoredDocument> Documents;
  std::set<std::string> Doubtful;
  // In how many places documents are missing.
  int Gaps = 0;
};

// False when the file is too damaged for it.
bool TryTo(const std::function<void()>& read) {
  try {
    read();
    return true;
  } catch (const StoreError& error) {
    if (!error.IsDamage) throw;
    return false;
  }
}

// All collections have one shape. What the file says of them may be damaged as well, so it is written anew.
void MendShapes(const Path& file) {
  constexpr const char* Update =
      "UPDATE sqlite_master SET type = 'table', "
      "sql = 'CREATE TABLE \"' || name || '\" (id TEXT PRIMARY KEY, doc TEXT)' WHERE sql IS NOT NULL";
  Sqlite(file, Sqlite::Access::Damaged).Run(Update);
}

// Reads on from the other end where a damaged place lies in the way. Returns whether there was none.
bool ReadRows(Sqlite& database, const std::string& collection, std::vector<std::string>& rows) {
  // The index may be damaged, too.
  const std::string select =
      fmt::format("SELECT id || doc FROM \"{}\" NOT INDEXED ORDER BY rowid", collection);
  if (TryTo([&] { database.Run(select, {}, rows); })) return true;
  std::vector<std::string> last;
  TryTo([&] { database.Run(select + " DESC", {}, last); });
  rows.insert(rows.end(), last.rbegin(), last.rend());
  return false;
}

void ReadDocuments(const std::string& collection, const std::vector<std::string>& rows, Rest& rest) {
  const Clock clock;
  const DocumentStore store(clock);
  for (const std::string& row : rows) {
    try {
      const StoredDocument& document =
          rest.Documents.emplace_back(store.ToDocument(collection, ReadRow(collection, row)));
      const std::string_view text = std::string_view(row).substr(row.find('{'));
      if (!IsDocumentWhole(collection, ToText(document.Id), text)) rest.Doubtful.insert(collection);
    } catch (const JsonError&) {
      ++rest.Gaps;
    }
  }
}

Rest Read(const Path& file) {
  Rest rest;
  if (!std::filesystem::exists(file)) return rest;
  if (!TryTo([&] { MendShapes(file); })) ++rest.Gaps;
  const bool isOpen = TryTo([&] {
    Sqlite database(file, Sqlite::Access::Damaged);
    for (const std::string& collection :
         database.Run("SELECT name FROM sqlite_master WHERE type = 'table'")) {
      std::vector<std::string> rows;
      if (!ReadRows(database, collection, rows)) ++rest.Gaps;
      ReadDocuments(collection, rows, rest);
    }
  });
  if (!isOpen) ++rest.Gaps;
  return rest;
}

}  // namespace

std::optional<std::set<std::string>> RescueDocuments(const Path& file, const Path& backup,
                                                     const Path& target) {
  Rest rest = Read(file);
  if (rest.Gaps > 0 || rest.Documents.empty()) {
    Rest older = Read(backup);
    const bool lacksLess = !older.Documents.empty() && older.Gaps < rest.Gaps;
    if (lacksLess || rest.Documents.empty()) rest = std::move(older);
  }
  DeleteDocumentFile(target);
  if (rest.Documents.empty()) return std::nullopt;
  const Clock clock;
  DocumentStore store(clock);
  store.Open(target);
  store.Transact([&] {
    for (const StoredDocument& document : rest.Documents) store.Write(document);
  });
  store.Close();
  return std::move(rest.Doubtful);
}

}  // namespace Engine
