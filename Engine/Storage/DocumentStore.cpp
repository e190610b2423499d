#include "Engine/Storage/DocumentStore.h"

#include <fmt/core.h>

#include <algorithm>

#include "Engine/Core/Log.h"
#include "Engine/Storage/DocumentSeal.h"

namespace Engine {
namespace {

constexpr std::string_view IdMember = "_id";

SqlValue ToSqlValue(const JsonValue& value) {
  if (const std::string* const text = value.As<std::string>()) return *text;
  if (const int64_t* const integer = value.As<int64_t>()) return *integer;
  if (const double* const number = value.As<double>()) return *number;
  if (const bool* const flag = value.As<bool>()) return *flag;
  return nullptr;
}

// The condition, and the values for its question marks. A document that is no JSON any more matches nothing,
// where SQLite would refuse to look at the whole collection.
std::string Conditions(const DocumentMatches& matches, std::vector<SqlValue>& values) {
  std::string conditions;
  for (const DocumentMatch& match : matches) {
    conditions += conditions.empty() ? " WHERE " : " AND ";
    conditions += "CASE WHEN json_valid(doc) THEN doc ->> ? END = ?";
    values.emplace_back(match.Member);
    values.push_back(ToSqlValue(match.Value));
  }
  return conditions;
}

StoredDocument Seal(const std::string& collection, const ObjectId& id, std::string text) {
  return {collection, id, SealDocument(collection, ToText(id), std::move(text))};
}

}  // namespace

JsonValue StoredDocument::Parse() const {
  return ParseJson(UnsealDocument(Text));
}

bool StoredDocument::HasContentOf(const StoredDocument& other) const {
  return UnsealDocument(Text) == UnsealDocument(other.Text);
}

void DocumentStore::Open(const std::filesystem::path& file) {
  _database = std::make_unique<Sqlite>(file, Sqlite::Access::Exclusive);
  _writing.clear();
}

void DocumentStore::OpenCopy(const std::filesystem::path& file) {
  _database = std::make_unique<Sqlite>(file, Sqlite::Access::Immutable);
}

void DocumentStore::Close() {
  if (!_database) return;
  const std::unique_ptr<Sqlite> closing = std::move(_database);
  closing->Close();
}

void DocumentStore::Transact(const std::function<void()>& work) {
  try {
    Database().Transact(work);
  } catch (...) {
    // Collections that were made within `work` are undone as well.
    _writing.clear();
    throw;
  }
}

StoredDocument DocumentStore::ToDocument(const std::string& collection, const Record& description,
                                         void* record) const {
  const auto field = std::ranges::find_if(description.Fields(), &Field::IsDocumentId);
  if (field == description.Fields().end())
    throw std::logic_error(fmt::format("{} has no id to be saved by", description.Name()));
  ObjectId& id = *static_cast<ObjectId*>(field->In(record));
  if (!id.IsSet()) id = ObjectId::Make(_clock.UtcNow());
  return Seal(collection, id, ToJsonText(description, record, JsonForm::Document));
}

StoredDocument DocumentStore::ToDocument(const std::string& collection, JsonValue document) const {
  JsonValue& id = document[IdMember];
  if (!id.As<ObjectId>() || !id.As<ObjectId>()->IsSet()) id = ObjectId::Make(_clock.UtcNow());
  return Seal(collection, *id.As<ObjectId>(), PrintJson(document));
}

void DocumentStore::Sync() {
  Database().Sync();
}

DatabaseCopy DocumentStore::Snapshot() {
  return Database().Snapshot();
}

std::vector<JsonValue> DocumentStore::Documents(const std::string& collection,
                                                const DocumentMatches& matches) {
  return Select(collection, matches, "");
}

std::optional<JsonValue> DocumentStore::FirstDocument(const std::string& collection,
                                                      const DocumentMatches& matches) {
  std::vector<JsonValue> documents = Select(collection, matches, " LIMIT 1");
  if (documents.empty()) return std::nullopt;
  return std::move(documents[0]);
}

void DocumentStore::Write(const StoredDocument& document) {
  const Writing& writing = PrepareWriting(document.Collection);
  const std::string id = ToText(document.Id);
  // Most documents are there already, and a statement for both cases costs more than two.
  Database().Run(writing.Update, {document.Text, id});
  if (Database().ChangedRows() == 0) Database().Run(writing.Insert, {document.Text, id});
}

const DocumentStore::Writing& DocumentStore::PrepareWriting(const std::string& collection) {
  Writing& writing = _writing[collection];
  if (writing.Insert.empty()) {
    Database().Run(
        fmt::format("CREATE TABLE IF NOT EXISTS \"{}\" (id TEXT PRIMARY KEY, doc TEXT)", collection));
    writing = {fmt::format("UPDATE \"{}\" SET doc = ? WHERE id = ?", collection),
               fmt::format("INSERT INTO \"{}\" (doc, id) VALUES (?, ?)", collection)};
  }
  return writing;
}

std::optional<StoredDocument> DocumentStore::Find(const std::string& collection, const ObjectId& id) {
  if (!Has(collection)) return std::nullopt;
  const std::string select = fmt::format("SELECT doc FROM \"{}\" WHERE id = ?", collection);
  const std::vector<std::string> found = Database().Run(select, {ToText(id)});
  if (found.empty()) return std::nullopt;
  return StoredDocument{collection, id, found[0]};
}

void DocumentStore::Delete(const std::string& collection, const ObjectId& id) {
  if (Has(collection))
    Database().Run(fmt::format("DELETE FROM \"{}\" WHERE id = ?", collection), {ToText(id)});
}

void DocumentStore::Delete(const std::string& collection, const DocumentMatches& matches) {
  std::vector<SqlValue> values;
  const std::string conditions = Conditions(matches, values);
  if (Has(collection)) Database().Run(fmt::format("DELETE FROM \"{}\"{}", collection, conditions), values);
}

void DocumentStore::Drop(const std::string& collection) {
  Database().Run(fmt::format("DROP TABLE IF EXISTS \"{}\"", collection));
  _writing.erase(collection);
}

void DocumentStore::Read(const JsonValue& document, const Record& description, void* record) {
  JsonReader reader(description.Name(), document, JsonForm::Document);
  reader.ReadFields(document, description, record);
  for (const std::string& fault : reader.Faults()) Log::Error("{}", fault);
}

Sqlite& DocumentStore::Database() {
  if (!_database) throw std::logic_error("the document store is closed");
  return *_database;
}

bool DocumentStore::Has(const std::string& collection) {
  return !Database().Run("SELECT 1 FROM sqlite_master WHERE name = ?", {collection}).empty();
}

std::vector<JsonValue> DocumentStore::Select(const std::string& collection, const DocumentMatches& matches,
                                             const std::string& limit) {
  if (!Has(collection)) return {};
  std::vector<SqlValue> values;
  const std::string conditions = Conditions(matches, values);
  std::vector<JsonValue> documents;
  const std::string select =
      fmt::format("SELECT id || doc FROM \"{}\"{} ORDER BY rowid{}", collection, conditions, limit);
  for (std::string& row : Database().Run(select, values))
    Guard(collection, [&] { documents.push_back(ReadRow(collection, std::move(row))); });
  return documents;
}

}  // namespace Engine
