#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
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
  // The backup takes the place of a file that is damaged or missing, or what is left of both, after `change`.
  // The clock must outlive the handler.
  DatabaseHandler(const Engine::Clock& clock, std::filesystem::path file, std::filesystem::path backup,
                  Engine::DocumentFileChange change);
  ~DatabaseHandler() { Close(); }
  DatabaseHandler(const DatabaseHandler&) = delete;
  DatabaseHandler& operator=(const DatabaseHandler&) = delete;

  // Does nothing when it is open. Throws Engine::StoreError when the file cannot be used now.
  void Open();
  // Writes what waits. Returns whether it was open.
  bool Close();
  bool IsOpen() const { return _store.IsOpen(); }
  // What has become of a save that was damaged since somebody last asked. The next start tells it again,
  // unless the player has gone on.
  Engine::DocumentFileState TakeDamage() { return std::exchange(_damage, Engine::DocumentFileState::Sound); }
  void SetDamage(Engine::DocumentFileState damage) { _damage = damage; }

  // Other progress takes the place of this one. What waits belongs to the old one and is dropped; the old
  // file is kept aside. When it does not work, Engine::StoreError or std::system_error is thrown and all
  // stays as it was.
  void ReplaceFile(const std::filesystem::path& source);
  // Undoes this for progress that nobody could play, and keeps it aside. False when it has been played, or
  // took nobody's place.
  bool TakeBackFile();
  // The backup takes the place of progress that cannot be played.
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
  // All documents that match.
  void Delete(const Engine::Record& kind, const Engine::DocumentMatches& matches = {});
  void DeleteAll();

  // All changes that `work` makes reach the file together. When it throws, none was made. May be nested.
  void Transact(const std::function<void()>& work);

  // Tries again with what waits. False when something still does.
  bool Write();
  // For how long something has been waiting.
  double SecondsWaited() const;
  // Whether all changes would outlive a power cut. Waits for the disk.
  bool Secure();
  // The content of the file, for a copy. Throws Engine::StoreError when something waits.
  Engine::DatabaseCopy Snapshot();
  // Whether the player has gone on since the last copy.
  bool IsAheadOfBackup() const { return _isAheadOfBackup; }
  // The player prefers this save to another one, which it contains from now on.
  void GoBeyond(const SaveHistory& other);
  // Whether this run has changed the file.
  bool HasWritten() const { return _hasWritten; }

 private:
  struct Change {
    // Without a text for a deletion: of the document with this id, or of all that match.
    Engine::StoredDocument Document;
    Engine::DocumentMatches Matches;

    bool IsDeletion() const { return Document.Text.empty(); }
    void ApplyTo(Engine::DocumentStore& store) const;
    void ApplyTo(std::vector<Engine::JsonValue>& documents, const Engine::DocumentMatches& wanted) const;
  };

  void Read(Engine::JsonValue& document, const Engine::Record& kind, void* record);
  void Add(Change change);
  bool IsProgress(const Change& change);
  void BeginStretch(const std::function<void(Common::PlayerSerializable& player)>& change = {});
  void KeepLatest();

  const Engine::Clock& _clock;
  std::filesystem::path _file;
  std::filesystem::path _backup;
  std::filesystem::path _previous;
  Engine::DocumentFileChange _change;
  // Made up with each opening.
  std::string _stretchName;
  Engine::DocumentStore _store{_clock};
  std::vector<Change> _waiting;
  int _scopes = 0;
  // Seconds since the start. Set while the database refuses.
  std::optional<double> _nextTry;
  std::optional<double> _refusedAt;
  bool _hasWritten = false;
  Engine::DocumentFileState _damage = Engine::DocumentFileState::Sound;
  bool _isAheadOfBackup = false;
};

}  // namespace Varnholt::Server
