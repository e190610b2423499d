#include "App/Server/Saves/SaveBackups.h"

#include "App/Common/Saves/PlayerSaves.h"
#include "App/Server/Saves/DatabaseHandler.h"
#include "Engine/Core/Clock.h"
#include "Engine/Storage/Files.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {
namespace {

constexpr double SecondsBetween = 60;
constexpr double SecondsAfterFailure = 10;

}  // namespace

SaveBackups::SaveBackups(DatabaseHandler& database, const Engine::Clock& clock, std::filesystem::path file)
    : _database(database),
      _clock(clock),
      _file(std::move(file)),
      _dueAt(clock.SecondsSinceStart() + SecondsBetween) {}

void SaveBackups::Update() {
  const double now = _clock.SecondsSinceStart();
  if (now < _tryAgainAt) return;
  if (!_database.HasWritten()) {
    _isRequested = false;
  } else if (_isRequested || now >= _dueAt) {
    Make();
  }
}

std::optional<std::filesystem::path> SaveBackups::Make() {
  const double now = _clock.SecondsSinceStart();
  // Play must not wait for the disk. If a power cut costs the copy, the save is still there.
  const auto write = [this] { Engine::ReplaceFile(_file, Copy(), Engine::PowerCut::MayCostFile); };
  _isRequested = !Engine::Guard("SaveBackups", write);
  if (_isRequested) {
    _tryAgainAt = now + SecondsAfterFailure;
    return std::nullopt;
  }
  _dueAt = now + SecondsBetween;
  _isUnsent = false;
  Made.Publish(_file);
  return _file;
}

void SaveBackups::MakeUpToDate() {
  if (_isUnsent || _database.IsAheadOfBackup()) Make();
}

Engine::DatabaseCopy SaveBackups::Copy() {
  // What the disk has refused until now counts for this copy, not for the next.
  _database.Write();
  std::optional<Common::PlayerSerializable> player = _database.First<Common::PlayerSerializable>();
  if (!player) throw std::runtime_error("there is no save yet");
  // A save without a history is compared with others by this date.
  player->SaveDate = _clock.UtcNow();
  // A journey that nobody has played yet has no history, but another device may go on from this copy.
  if (player->Stretches.empty()) GoOn(*player, MakeStretchName(), true);
  player->Stretches.back().v += _database.TakeGathered();
  _database.Save(*player);
  return _database.Snapshot();
}

}  // namespace Varnholt::Server
