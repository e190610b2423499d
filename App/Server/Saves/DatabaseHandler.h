#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "App/Server/Saves/SaveHistory.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentStore.h"

namespace Varnholt::Server {

// The database that holds the game's progress, one collection for each kind of save record.
//
// 1. All changes go through one queue, in the order of their calls, and reach the file at once. What the
// database refuses, for example on a full disk, waits there until it is taken.
// 2. The queue is written whole or not at all.
// 3. Reading sees every change that was made before, written or waiting.
class DatabaseHandler {
 public:
  // Beside the file lies the save that it has taken the place of.
  static constexpr const char* PreviousName = "GameData_Previous.db";

  // A file that is damaged or missing is replaced by its backup, or by what is left of both; `change` is then
  // called with the new file. The clock must outlive the handler.
  DatabaseHandler(const Engine::Clock& clock, std::filesystem::path file, std::filesystem::path backup,
                  Engine::DocumentFileChange change);
  ~DatabaseHandler() { Close(); }
  DatabaseHandler(const DatabaseHandler&) = delete;
  DatabaseHandler& operator=(const DatabaseHandler&) = delete;

  // Does nothing when the file is open already. Throws Engine::StoreError when it cannot be used now.
  void Open();
  // Writes the changes that wait. Returns whether the file was open.
  bool Close();
  bool IsOpen() const { return _store.IsOpen(); }

  // Another save takes the place of this one. Changes that wait belong to the old one and are dropped; the
  // old file is kept aside. When it does not work, Engine::StoreError or std::system_error is thrown and all
  // stays as it was.
  void ReplaceFile(const std::filesystem::path& source);
  // Undoes ReplaceFile for a save that cannot be played, and keeps that one aside. False when it has been
  // played, or there was no save before it.
  bool TakeBackFile();
  // The backup takes the place of a save that cannot be played.
  void RestoreBackup();

  template <class T>
  std::vector<T> All(const Engine::DocumentMatches& matches = {}) {
    std::vector<T> records;
    for (Engine::JsonValue& document : Documents(T::Description(), matches))
      Read(document, T::Description(), &records.emplace_back());
    return records;
  }
  template <class T>
  std::optional<T> First(const Engine::DocumentMatches& matches = {}) {
    std::optional<T> record;
    std::vector<Engine::JsonValue> documents = Documents(T::Description(), matches, 1);
    if (!documents.empty()) Read(documents.front(), T::Description(), &record.emplace());
    return record;
  }
  // Replaces the document with the record's id, or adds it. A record without an id gets a new one.
  template <class T>
  void Save(T& record) {
    Save(T::Description(), &record);
  }
  void Save(const Engine::Record& description, void* record);

  // The kind of record is named by its description.
  std::vector<Engine::JsonValue> Documents(const Engine::Record& kind,
                                           const Engine::DocumentMatches& matches = {},
                                           size_t limit = SIZE_MAX);
  void SaveDocument(const Engine::Record& kind, Engine::JsonValue document);
  void Delete(const Engine::Record& kind, const Engine::ObjectId& id);
  // Deletes all documents that match.
  void Delete(const Engine::Record& kind, const Engine::DocumentMatches& matches = {});
  void DeleteAll();

  // All changes that `work` makes reach the file together. When it throws, none was made. May be nested.
  void Transact(const std::function<void()>& work);

  // Tries again to write the changes that wait. False when some still do.
  bool Write();
  // How long the database has refused changes that wait; 0 if there are none.
  double SecondsWaited() const;
  // Whether all changes would outlive a power cut. Waits for the disk.
  bool Secure();
  // The content of the file, for a copy. Throws Engine::StoreError when changes still wait to be written.
  Engine::DatabaseCopy Snapshot();
  // Whether the player has gone on since the last copy.
  bool IsAheadOfBackup() const { return _isAheadOfBackup; }
  // How many resources the hero has gathered since the last call, for the history.
  int TakeGathered() { return std::exchange(_gathered, 0); }
  // See HasAllRecords.
  bool IsIn(Engine::DocumentStore& copy);
  // The player prefers this save to another one, which it contains from now on.
  void GoBeyond(const SaveHistory& other);
  // Whether this run has changed the file.
  bool HasWritten() const { return _hasWritten; }

 private:
  struct Change {
    // The document to write. Without a text, the change is a deletion: of the document with this id, or of
    // all that match.
    Engine::StoredDocument Document;
    Engine::DocumentMatches Matches;

    bool IsDeletion() const { return Document.Text.empty(); }
    void ApplyTo(Engine::DocumentStore& store) const;
    void ApplyTo(std::vector<Engine::JsonValue>& documents, const Engine::DocumentMatches& wanted) const;
  };

  void Read(Engine::JsonValue& document, const Engine::Record& kind, void* record);
  void Add(Change change);
  int CountProgress();
  void BeginStretch(bool isIdle, const std::function<void(Common::PlayerSerializable& player)>& change = {});
  void KeepLatest();

  const Engine::Clock& _clock;
  std::filesystem::path _file;
  std::filesystem::path _backup;
  std::filesystem::path _previous;
  Engine::DocumentFileChange _change;
  // A new one with each opening; see SaveHistory.
  std::string _stretchName;
  Engine::DocumentStore _store{_clock};
  std::vector<Change> _waiting;
  int _scopes = 0;
  // Seconds since the start. Set while the database refuses to write.
  std::optional<double> _nextTry;
  std::optional<double> _refusedAt;
  bool _hasWritten = false;
  bool _isAheadOfBackup = false;
  // The same for what he would miss.
  bool _isWorthKeeping = false;
  int _gathered = 0;
};

}  // namespace Varnholt::Server
