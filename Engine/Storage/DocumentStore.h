#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "Engine/Core/Clock.h"
#include "Engine/Records/Json.h"
#include "Engine/Storage/Sqlite.h"

namespace Engine {

// Members that a document must have, with these values: {{"MapId", "planet02"}, {"Id", 7}}
struct DocumentMatch {
  std::string Member;
  JsonValue Value;
};
using DocumentMatches = std::vector<DocumentMatch>;

// A document in the form in which it is written.
struct StoredDocument {
  std::string Collection;
  ObjectId Id;
  std::string Text;

  // Throws JsonError when the text is damaged.
  JsonValue Parse() const;
  // An earlier version of the game may have sealed the same content in another way.
  bool HasContentOf(const StoredDocument& other) const;
};

// Documents in named collections, all in one file.
//
// 1. A collection appears with its first document. Reading or dropping one that is not there is no error.
// 2. Documents come back in the order in which they were first saved.
// 3. Writing waits for no disk. A kill loses nothing, a power cut the last minute at worst, and never the
// file. What must not be lost at all is followed by a Sync().
// 4. What is written while open lies partly in a journal beside the file. After Close() the file is whole.
//
// Everything that the database refuses is thrown as StoreError; a record that has no stored form, as
// JsonError.
class DocumentStore {
 public:
  // The clock dates new object ids.
  explicit DocumentStore(const Clock& clock) : _clock(clock) {}

  // A missing file is created.
  void Open(const std::filesystem::path& file);
  // Opens a finished copy, only for reading.
  void OpenCopy(const std::filesystem::path& file);
  void Close();
  bool IsOpen() const { return _database != nullptr; }

  // All changes that `work` makes, or none. May be nested. When the database refuses one of them, the whole
  // scope fails, even if `work` goes on.
  void Transact(const std::function<void()>& work);

  template <class T>
  std::vector<T> All(const std::string& collection, const DocumentMatches& matches = {}) {
    std::vector<T> records;
    for (const JsonValue& document : Documents(collection, matches)) Read(document, records.emplace_back());
    return records;
  }
  template <class T>
  std::optional<T> First(const std::string& collection, const DocumentMatches& matches = {}) {
    std::optional<T> record;
    const std::optional<JsonValue> document = FirstDocument(collection, matches);
    if (document) Read(*document, record.emplace());
    return record;
  }
  // Replaces the document with the record's id, or adds it. A record without an id gets a new one.
  template <class T>
  void Save(const std::string& collection, T& record) {
    Save(collection, T::Description(), &record);
  }
  void Save(const std::string& collection, const Record& description, void* record) {
    Write(ToDocument(collection, description, record));
  }

  // Waits until the disk has all changes.
  void Sync();

  // The whole file as Close() would leave it, for a copy that is written while the store stays in use.
  DatabaseCopy Snapshot();

  // The same with documents as JSON, for migrations that change their shape.
  std::vector<JsonValue> Documents(const std::string& collection, const DocumentMatches& matches = {});
  std::optional<JsonValue> FirstDocument(const std::string& collection, const DocumentMatches& matches = {});
  void SaveDocument(const std::string& collection, JsonValue document) {
    Write(ToDocument(collection, std::move(document)));
  }

  // Saves a document in two steps, for those who keep it for a while before it is written.
  StoredDocument ToDocument(const std::string& collection, const Record& description, void* record) const;
  StoredDocument ToDocument(const std::string& collection, JsonValue document) const;
  void Write(const StoredDocument& document);
  // The document in the form in which it was written.
  std::optional<StoredDocument> Find(const std::string& collection, const ObjectId& id);

  // A field that cannot be read keeps its default.
  template <class T>
  static void Read(const JsonValue& document, T& record) {
    Read(document, T::Description(), &record);
  }
  static void Read(const JsonValue& document, const Record& description, void* record);

  void Delete(const std::string& collection, const ObjectId& id);
  void Delete(const std::string& collection, const DocumentMatches& matches);
  void Drop(const std::string& collection);

 private:
  Sqlite& Database();
  bool Has(const std::string& collection);
  // The statements that write a document.
  struct Writing {
    std::string Update;
    std::string Insert;
  };
  // The statements for a collection, which is made if it is not there yet.
  const Writing& PrepareWriting(const std::string& collection);
  std::vector<JsonValue> Select(const std::string& collection, const DocumentMatches& matches,
                                const std::string& limit);

  const Clock& _clock;
  std::unique_ptr<Sqlite> _database;
  // The statements for the collections that are known to be there.
  std::unordered_map<std::string, Writing> _writing;
};

}  // namespace Engine
