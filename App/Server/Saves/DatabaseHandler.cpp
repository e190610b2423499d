#include "App/Server/Saves/DatabaseHandler.h"

#include <functional>
#include <set>

#include "App/Common/Saves/PlayerSaves.h"
#include "App/Server/Saves/DamagedSave.h"
#include "App/Server/Saves/MendedValues.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/WorthKeeping.h"
#include "Engine/Core/Clock.h"
#include "Engine/Storage/Files.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {
namespace {

using Common::EngineLoggerUtils;
using Engine::DocumentMatch;
using Engine::DocumentMatches;
using Engine::JsonValue;

constexpr std::string_view Tag = "DatabaseHandler";
constexpr double SecondsBetweenTries = 1;

const Engine::ObjectId& IdOf(const JsonValue& document) {
  static const Engine::ObjectId none;
  const JsonValue* const id = document.Find("_id");
  return id && id->As<Engine::ObjectId>() ? *id->As<Engine::ObjectId>() : none;
}

bool IsMatch(const JsonValue& document, const DocumentMatches& matches) {
  return std::all_of(matches.begin(), matches.end(), [&](const DocumentMatch& match) {
    const JsonValue* const value = document.Find(match.Member);
    return value && *value == match.Value;
  });
}

}  // namespace

DatabaseHandler::DatabaseHandler(const Engine::Clock& clock, std::filesystem::path file,
                                 std::filesystem::path backup, Engine::DocumentFileChange change)
    : _clock(clock),
      _file(std::move(file)),
      _backup(std::move(backup)),
      _previous(_file),
      _change(std::move(change)) {
  _previous.replace_filename(PreviousName);
}

void DatabaseHandler::Open() {
  if (IsOpen()) return;
  // A game that is killed in the very first moment of a first start leaves an empty file. Nothing is lost.
  std::error_code noFile;
  if (std::filesystem::file_size(_file, noFile) == 0 && !std::filesystem::exists(_backup) &&
      !std::filesystem::exists(_previous))
    Engine::DeleteDocumentFile(_file);
  if (Engine::PrepareDocumentFile(_file, _backup, _change) == Engine::DocumentFileState::RestoredFromBackup)
    EngineLoggerUtils::Warning(Tag, "The save was damaged; its backup has taken its place");
  _isAheadOfBackup = _isWorthKeeping = false;
  _gathered = 0;
  _stretchName = MakeStretchName();
  _store.Open(_file);
  _nextTry.reset();
  Write();
}

bool DatabaseHandler::Close() {
  if (!IsOpen()) return false;
  _nextTry.reset();
  if (!Write()) EngineLoggerUtils::Error(Tag, "{} changes could not be saved", _waiting.size());
  Engine::Guard(Tag, [this] { _store.Close(); });
  return true;
}

void DatabaseHandler::ReplaceFile(const std::filesystem::path& source) {
  if (!Engine::IsDocumentFileSound(source))
    throw Engine::StoreError(fmt::format("{} is no whole save", source.string()));
  const bool wasOpen = Close();
  try {
    if (std::filesystem::exists(_file)) Engine::CopyDocumentFile(_file, _previous);
    Engine::CopyDocumentFile(source, _file);
  } catch (...) {
    if (wasOpen) Open();
    throw;
  }
  _waiting.clear();
  // The backup goes last: until here the old save could still be needed. From here on the backup would bring
  // it back.
  Engine::Guard(Tag, [this] { Engine::DeleteDocumentFile(_backup); });
  if (wasOpen) Open();
}

bool DatabaseHandler::TakeBackFile() {
  // A backup shows that the new save was played: the first one comes after a minute of play.
  if (std::filesystem::exists(_backup) || !Engine::IsDocumentFileSound(_previous)) return false;
  const bool wasOpen = Close();
  Engine::CopyDocumentFile(_file, Engine::NameForDamaged(_file));
  Engine::CopyDocumentFile(_previous, _file);
  _waiting.clear();
  Engine::DeleteDocumentFile(_previous);
  if (wasOpen) Open();
  return true;
}

void DatabaseHandler::RestoreBackup() {
  ReplaceFile(_backup);
  // The save that cannot be played must not come back through TakeBackFile.
  std::filesystem::rename(_previous, Engine::NameForDamaged(_file));
}

std::vector<JsonValue> DatabaseHandler::Documents(const Engine::Record& kind, const DocumentMatches& matches,
                                                  size_t limit) {
  const std::string& collection = CollectionOf(kind);
  std::vector<JsonValue> documents;
  if (!IsOpen()) {
    EngineLoggerUtils::Error(Tag, "Try get list [{}] from disposed db", kind.Name());
  } else if (limit == 1 && _waiting.empty()) {
    if (std::optional<JsonValue> first = _store.FirstDocument(collection, matches))
      documents.push_back(std::move(*first));
  } else {
    documents = _store.Documents(collection, matches);
  }
  for (const Change& change : _waiting) {
    if (change.Document.Collection == collection) change.ApplyTo(documents, matches);
  }
  if (documents.size() > limit) documents.resize(limit);
  return documents;
}

void DatabaseHandler::Read(JsonValue& document, const Engine::Record& kind, void* record) {
  // Mended values are saved, or what has begun in the future would begin anew with each start of the game.
  if (MendValues(document, _clock)) SaveDocument(kind, document);
  Engine::DocumentStore::Read(document, kind, record);
}

void DatabaseHandler::Save(const Engine::Record& kind, void* record) {
  Add({_store.ToDocument(CollectionOf(kind), kind, record)});
}

void DatabaseHandler::SaveDocument(const Engine::Record& kind, JsonValue document) {
  Add({_store.ToDocument(CollectionOf(kind), std::move(document))});
}

void DatabaseHandler::Delete(const Engine::Record& kind, const Engine::ObjectId& id) {
  if (id.IsSet()) Add({{.Collection = CollectionOf(kind), .Id = id}});
}

void DatabaseHandler::Delete(const Engine::Record& kind, const DocumentMatches& matches) {
  Add({{.Collection = CollectionOf(kind)}, matches});
}

void DatabaseHandler::DeleteAll() {
  Transact([this] {
    for (const std::string& collection : AllCollections()) Add({{.Collection = collection}});
  });
}

void DatabaseHandler::Add(Change change) {
  _waiting.push_back(std::move(change));
  Write();
}

void DatabaseHandler::Transact(const std::function<void()>& work) {
  const size_t before = _waiting.size();
  ++_scopes;
  try {
    work();
  } catch (...) {
    --_scopes;
    _waiting.resize(before);
    throw;
  }
  --_scopes;
  Write();
}

bool DatabaseHandler::Write() {
  if (_waiting.empty()) return true;
  if (!IsOpen() || _scopes > 0 || (_nextTry && _clock.SecondsSinceStart() < *_nextTry)) return false;
  const int gathered = CountProgress();
  try {
    _store.Transact([this] {
      for (const Change& change : _waiting) change.ApplyTo(_store);
    });
  } catch (const Engine::StoreError& error) {
    if (!_refusedAt) EngineLoggerUtils::Error(Tag, "The save waits to be written: {}", error.what());
    const double now = _clock.SecondsSinceStart();
    _refusedAt = _refusedAt.value_or(now);
    _nextTry = now + SecondsBetweenTries;
    KeepLatest();
    return false;
  }
  _nextTry.reset();
  _refusedAt.reset();
  _waiting.clear();
  _gathered += gathered;
  _hasWritten = true;
  return true;
}

double DatabaseHandler::SecondsWaited() const {
  return _refusedAt ? _clock.SecondsSinceStart() - *_refusedAt : 0;
}

// Begins another stretch of play with the first progress after a backup, which puts the save ahead of that,
// and with the first that the player would miss. Records that the game writes by itself do not count, nor
// those that each start saves just as they were. Returns how many resources the hero has gathered.
int DatabaseHandler::CountProgress() {
  bool hasGoneOn = false;
  std::vector<RecordChange> changes;
  for (const Change& change : _waiting) {
    const Engine::StoredDocument& document = change.Document;
    if (TellsOfPlay(document.Collection)) continue;
    std::optional<Engine::StoredDocument> before;
    if (!change.IsDeletion())
      Engine::Guard(Tag, [&] { before = _store.Find(document.Collection, document.Id); });
    if (before && before->HasContentOf(document)) continue;
    hasGoneOn = true;
    if (before) changes.push_back({std::move(*before), document});
  }
  // What cannot be read counts, so that the player is rather asked once too often.
  int gathered = MuchPlay;
  bool isMissed = true;
  Engine::Guard(Tag, [&] {
    gathered = CountGathered(changes);
    isMissed = _isWorthKeeping || _gathered + gathered >= MuchPlay || IsWorthKeeping(changes);
  });
  if (isMissed ? !_isWorthKeeping : hasGoneOn && !_isAheadOfBackup) BeginStretch(!isMissed);
  return gathered;
}

void DatabaseHandler::BeginStretch(bool isIdle,
                                   const std::function<void(Common::PlayerSerializable& player)>& change) {
  const Engine::Record& kind = Common::PlayerSerializable::Description();
  std::vector<JsonValue> players = Documents(kind, {}, 1);
  if (players.empty()) return;
  ChangeHistory(players.front(), _clock, [&](Common::PlayerSerializable& player) {
    if (change) change(player);
    GoOn(player, _stretchName, isIdle);
  });
  _waiting.push_back({_store.ToDocument(CollectionOf(kind), std::move(players.front()))});
  _isAheadOfBackup = true;
  _isWorthKeeping = !isIdle;
}

void DatabaseHandler::GoBeyond(const SaveHistory& other) {
  BeginStretch(false, [&](Common::PlayerSerializable& player) {
    Join(player.Stretches, other);
    player.LacksRecords = false;
  });
  Write();
}

bool DatabaseHandler::IsIn(Engine::DocumentStore& copy) {
  return Write() && HasAllRecords(copy, _store);
}

bool DatabaseHandler::Secure() {
  return Write() && Engine::Guard(Tag, [this] { _store.Sync(); });
}

// However long the database refuses, no more than one version of each document waits.
void DatabaseHandler::KeepLatest() {
  std::set<Engine::ObjectId> later;
  std::vector<Change> kept;
  for (auto change = _waiting.rbegin(); change != _waiting.rend(); ++change) {
    if (change->IsDeletion() || later.insert(change->Document.Id).second) kept.push_back(std::move(*change));
  }
  _waiting.assign(std::make_move_iterator(kept.rbegin()), std::make_move_iterator(kept.rend()));
}

Engine::DatabaseCopy DatabaseHandler::Snapshot() {
  if (!Write()) throw Engine::StoreError("The latest changes of the save are not written yet");
  _isAheadOfBackup = _isWorthKeeping = false;
  return _store.Snapshot();
}

void DatabaseHandler::Change::ApplyTo(Engine::DocumentStore& store) const {
  if (!IsDeletion()) {
    store.Write(Document);
  } else if (Document.Id.IsSet()) {
    store.Delete(Document.Collection, Document.Id);
  } else {
    store.Delete(Document.Collection, Matches);
  }
}

void DatabaseHandler::Change::ApplyTo(std::vector<JsonValue>& documents,
                                      const DocumentMatches& wanted) const {
  const auto isThisOne = [this](const JsonValue& document) { return IdOf(document) == Document.Id; };
  if (IsDeletion()) {
    std::erase_if(documents, [&](const JsonValue& document) {
      return Document.Id.IsSet() ? isThisOne(document) : IsMatch(document, Matches);
    });
    return;
  }
  JsonValue latest = Document.Parse();
  const auto old = std::ranges::find_if(documents, isThisOne);
  if (!IsMatch(latest, wanted)) {
    if (old != documents.end()) documents.erase(old);
  } else if (old != documents.end()) {
    *old = std::move(latest);
  } else {
    documents.push_back(std::move(latest));
  }
}

}  // namespace Varnholt::Server
