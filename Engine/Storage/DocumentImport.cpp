#include "Engine/Storage/DocumentImport.h"

#include <fmt/core.h>

#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentSeal.h"
#include "Engine/Storage/DocumentStore.h"

namespace Engine {
namespace {

// The save of a finished game takes less than one megabyte.
constexpr uintmax_t MostMegabytes = 32;

[[noreturn]] void Refuse(const std::filesystem::path& file, std::string_view reason) {
  throw StoreError(fmt::format("{} is refused: {}", file.string(), reason), true);
}

}  // namespace

void ImportDocuments(const std::filesystem::path& source, const std::filesystem::path& target,
                     const std::vector<std::string>& collections, const Clock& clock) {
  if (std::filesystem::file_size(source) > MostMegabytes << 20) Refuse(source, "it is too large");
  Sqlite database(source, Sqlite::Access::Foreign);
  if (!AreDocumentsWhole(database)) Refuse(source, "it is damaged");

  DeleteDocumentFile(target);
  DocumentStore store(clock);
  store.Open(target);
  store.Transact([&] {
    for (const std::string& collection : collections) {
      if (database.Run("SELECT 1 FROM sqlite_master WHERE name = ?", {collection}).empty()) continue;
      for (std::string& row :
           database.Run(fmt::format("SELECT id || doc FROM \"{}\" ORDER BY rowid", collection)))
        store.SaveDocument(collection, ReadRow(collection, std::move(row)));
    }
  });
  store.Close();
}

}  // namespace Engine
