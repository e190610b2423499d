#include "Engine/Storage/Sqlite.h"

namespace Engine {

// The page keeps the whole file, and only when no change is under way.
void Sqlite::BeginJournal() {
  Run("PRAGMA journal_mode = MEMORY");
}

}  // namespace Engine
