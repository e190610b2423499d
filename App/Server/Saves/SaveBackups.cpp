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

SaveBackups::SaveBackups(DatabaseHandler& database, const Engine::Clock& clock,
                         const Engine::MainThread& thread, std::filesystem::path file)
    : _database(database),
      _clock(clock),
      _thread(thread),
      _file(std::move(file)),
      _dueAt(clock.SecondsSinceStart() + SecondsBetween) {}

void SaveBackups::Update() {
  const double now = _clock.SecondsSinceStart();
  if (_running > 0 || now < _tryAgainAt) return;
  if (!_database.HasWritten()) {
    _isRequested = false;
  } else if (_isRequested || now >= _dueAt) {
    Make();
  }
}

Engine::Future<std::filesystem::path> SaveBackups::Make() {
  const Engine::Promise<std::filesystem::path> promise(_thread);
  const Engine::Future<std::filesystem::path> end = promise.GetFuture();
  const bool wasRequested = std::exchange(_isRequested, false);
  _dueAt = _clock.SecondsSinceStart() + SecondsBetween;
  ++_running;
  end.Then([self = Engine::Ref(*this), save = _save, wasRequested](const auto& outcome) {
    if (self && self->_save == save) self->OnEnd(outcome, wasRequested);
  });

  // One after the other, so that the newest stays.
  const auto write = [promise, file = _file](std::future<void> previous,
                                             const Engine::DatabaseCopy& content) {
    if (previous.valid()) previous.wait();
    try {
      Engine::ReplaceFile(file, content);
      promise.Succeed(file);
    } catch (const std::exception& error) {
      promise.Fail(error.what());
    }
  };
  try {
    Engine::DatabaseCopy content = Copy();
    _writing = std::async(std::launch::async, write, std::move(_writing), std::move(content));
  } catch (const std::exception& error) {
    promise.Fail(error.what());
  }
  return end;
}

void SaveBackups::MakeAtOnce() {
  if (_running == 0 && !_database.IsAheadOfBackup()) return;
  if (_writing.valid()) _writing.wait();
  _isRequested = !Engine::Guard("SaveBackups", [this] { Engine::ReplaceFile(_file, Copy()); });
  if (!_isRequested) Made.Publish(_file);
}

Engine::DatabaseCopy SaveBackups::Copy() {
  std::optional<Common::PlayerSerializable> player = _database.First<Common::PlayerSerializable>();
  if (!player) throw std::runtime_error("there is no save yet");
  // By this the newer of two copies is found.
  player->SaveDate = _clock.UtcNow();
  _database.Save(*player);
  return _database.Snapshot();
}

void SaveBackups::OnEnd(const Engine::Outcome<std::filesystem::path>& end, bool wasRequested) {
  --_running;
  if (end) {
    Made.Publish(*end.Value);
    return;
  }
  Common::EngineLoggerUtils::Error("SaveBackups", "Copy exception: {}", end.Error);
  _isRequested |= wasRequested;
  _tryAgainAt = _clock.SecondsSinceStart() + SecondsAfterFailure;
}

void SaveBackups::Abandon() {
  if (_writing.valid()) _writing.wait();
  ++_save;
  _running = 0;
  _isRequested = false;
}

}  // namespace Varnholt::Server
