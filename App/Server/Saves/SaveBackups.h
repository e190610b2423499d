#pragma once

#include <filesystem>
#include <optional>

#include "Engine/Core/Signal.h"

namespace Engine {
class Clock;
class DatabaseCopy;
}  // namespace Engine

namespace Varnholt::Server {

class DatabaseHandler;

// Copies of the save: the game recovers from them, and they go to the cloud.
class SaveBackups final {
 public:
  // All must outlive this.
  SaveBackups(DatabaseHandler& database, const Engine::Clock& clock, std::filesystem::path file);

  // Makes a backup when a minute has passed since the last, or when one was asked for.
  void Update();
  // The next update makes a backup, if the game has saved anything.
  void Request() { _isRequested = true; }
  // Makes a backup now and returns its file. Returns nothing when that fails: the old backup stays, and a
  // later update tries again.
  std::optional<std::filesystem::path> Make();
  // For a game that is about to rest: when this returns, the backup holds all that the player has done.
  void MakeUpToDate();
  // The last backup did not reach the cloud, so MakeUpToDate makes another even if nothing was done since.
  void MarkUnsent() { _isUnsent = true; }

  // Told with the file in which the new backup lies.
  Engine::Signal<std::filesystem::path> Made{"Save backup made"};

 private:
  Engine::DatabaseCopy Copy();

  DatabaseHandler& _database;
  const Engine::Clock& _clock;
  std::filesystem::path _file;
  bool _isRequested = false;
  bool _isUnsent = false;
  // Seconds since the start.
  double _dueAt;
  double _tryAgainAt = 0;
};

}  // namespace Varnholt::Server
