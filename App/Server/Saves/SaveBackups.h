#pragma once

#include <filesystem>
#include <future>

#include "Engine/Core/Future.h"
#include "Engine/Core/Ref.h"
#include "Engine/Core/Signal.h"

namespace Engine {
class Clock;
class DatabaseCopy;
}  // namespace Engine

namespace Varnholt::Server {

class DatabaseHandler;

// Copies of the save: the game recovers from them, and they go to the cloud. Play goes on while one is
// written.
class SaveBackups final : public Engine::Referable {
 public:
  // All must outlive this.
  SaveBackups(DatabaseHandler& database, const Engine::Clock& clock, const Engine::MainThread& thread,
              std::filesystem::path file);

  // Makes one when a minute has passed since the last, or one was asked for.
  void Update();
  // The next update makes one, if the game has saved anything.
  void Request() { _isRequested = true; }
  // Makes one now, and answers with its file.
  Engine::Future<std::filesystem::path> Make();
  // For a game that is about to rest: all that it has done is there when this returns.
  void MakeAtOnce();
  // The save becomes another one: waits for what is being written, and forgets it.
  void Abandon();

  // A new one lies there.
  Engine::Signal<std::filesystem::path> Made{"Save backup made"};

 private:
  Engine::DatabaseCopy Copy();
  void OnEnd(const Engine::Outcome<std::filesystem::path>& end, bool wasRequested);

  DatabaseHandler& _database;
  const Engine::Clock& _clock;
  Engine::MainThread _thread;
  std::filesystem::path _file;
  std::future<void> _writing;
  // Those that are being written, all of the save that this number counts.
  int _running = 0;
  int _save = 0;
  bool _isRequested = false;
  // Seconds since the start.
  double _dueAt;
  double _tryAgainAt = 0;
};

}  // namespace Varnholt::Server
