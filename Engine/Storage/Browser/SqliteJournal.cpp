#include "Engine/Storage/Sqlite.h"

namespace Engine {

// A journal in memory is enough. The page stores copies of the whole file, and only when no change is under
// way.
void Sqlite::BeginJournal() {
  Run("PRAGMA journal_mode = MEMORY");
}

}  // namespace Engine
