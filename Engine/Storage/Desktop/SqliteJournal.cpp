#include "Engine/Storage/Sqlite.h"

namespace Engine {

void Sqlite::BeginJournal() {
  Run("PRAGMA journal_mode = WAL");
  // Only folding in the journal waits for the disk. That happens on closing, unless it gets very long.
  Run("PRAGMA synchronous = NORMAL");
  Run("PRAGMA wal_autocheckpoint = 10000");
}

}  // namespace Engine
