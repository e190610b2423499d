/*
 * Opens a database file, runs statements on it and turns SQLite's errors into exceptions. Run
 * takes a statement from the cache through Prepare, binds the values, steps through the rows and
 * resets the statement for its next use. TakeError builds the exception and also marks the
 * surrounding scope as failed; Transact reads that mark before it commits. Cached statements have
 * to be finalized before the connection is closed.
 */
#include "Engine/Storage/Sqlite.h"

#include <fmt/core.h>
#include <sqlite3.h>

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

constexpr std::chrono::seconds ForeignTimeLimit(5);
constexpr int StepsBetweenLooks = 10000;

// In an URI some signs of a path would have a meaning of their own.
std::string ImmutableUri(const std::filesystem::path& file) {
  // For example "/a#1.db" becomes "file:/a%231.db?immutable=1"; unescaped, the "#" would end the
  // path.
  std::string uri = "file:";
  for (const char c : std::filesystem::absolute(file).string()) {
    if (c == '%' || c == '?' || c == '#') {
      uri += fmt::format("%{:02x}", static_cast<int>(c));
    } else {
      uri += c;
    }
  }
  return uri + "?immutable=1";
}

int Bind(sqlite3_stmt* statement, int place, const SqlValue& value) {
  if (const auto* const text = std::get_if<std::string_view>(&value))
    return sqlite3_bind_text(statement, place, text->data(), static_cast<int>(text->size()), SQLITE_STATIC);
  if (const auto* const integer = std::get_if<int64_t>(&value))
    return sqlite3_bind_int64(statement, place, *integer);
  if (const auto* const number = std::get_if<double>(&value))
    return sqlite3_bind_double(statement, place, *number);
  if (const auto* const flag = std::get_if<bool>(&value)) return sqlite3_bind_int(statement, place, *flag);
  return sqlite3_bind_null(statement, place);
}

}  // namespace

DatabaseCopy::DatabaseCopy(unsigned char* bytes, size_t size) : _bytes(bytes, &sqlite3_free), _size(size) {}

Sqlite::Sqlite(std::filesystem::path file, Access access) : _file(std::move(file)) {
  const bool isImmutable = access == Access::Immutable || access == Access::Foreign;
  const std::string name = isImmutable ? ImmutableUri(_file) : _file.string();
  const int flags =
      isImmutable ? SQLITE_OPEN_READONLY | SQLITE_OPEN_URI : SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE;
  try {
    // SQLite hands out a connection even when opening fails: TakeError reads the reason from it,
    // and the handler below has to close it.
    if (sqlite3_open_v2(name.c_str(), &_database, flags, nullptr) != SQLITE_OK) throw TakeError();
    if (access == Access::Foreign) LimitTime();
    if (isImmutable) return;
    if (access == Access::Damaged) Run("PRAGMA writable_schema = ON");
    Run("PRAGMA locking_mode = EXCLUSIVE");
    BeginJournal();
  } catch (...) {
    // The destructor does not run when the constructor throws, so the cleaning up happens here.
    FinalizeStatements();
    sqlite3_close(_database);
    throw;
  }
}

void Sqlite::LimitTime() {
  // The time counts from the opening and is not renewed for each statement. Once it is over, the
  // handler's non-zero answer makes SQLite interrupt the running statement.
  _deadline = std::chrono::steady_clock::now() + ForeignTimeLimit;
  const auto isOver = [](void* self) -> int {
    return std::chrono::steady_clock::now() > static_cast<Sqlite*>(self)->_deadline;
  };
  sqlite3_progress_handler(_database, StepsBetweenLooks, isOver, this);
}

Sqlite::~Sqlite() {
  Guard("Storage", [this] { Close(); });
}

void Sqlite::Close() {
  if (!_database) return;
  FinalizeStatements();
  if (sqlite3_close(_database) != SQLITE_OK) throw TakeError();
  // Cleared before the journal is checked, so that a second call does nothing even if that check
  // throws.
  _database = nullptr;
  std::filesystem::path journal = _file;
  journal += "-wal";
  if (std::filesystem::exists(journal))
    throw StoreError(fmt::format("{}: the latest changes are still in the journal", _file.string()));
}

std::vector<std::string> Sqlite::Run(const std::string& text, std::span<const SqlValue> values) {
  std::vector<std::string> rows;
  Run(text, values, rows);
  return rows;
}

void Sqlite::Run(const std::string& text, std::span<const SqlValue> values, std::vector<std::string>& rows) {
  // An open savepoint keeps autocommit off. If it is on inside a scope, SQLite has rolled back the
  // whole transaction, and this statement would take effect on its own.
  if (_scopes > 0 && sqlite3_get_autocommit(_database))
    throw StoreError(fmt::format("{}: the changes before this one were undone", _file.string()));

  sqlite3_stmt* const statement = Prepare(text);
  int code = SQLITE_OK;
  for (size_t i = 0; i < values.size() && code == SQLITE_OK; ++i)
    code = Bind(statement, static_cast<int>(i) + 1, values[i]);
  if (code != SQLITE_OK) throw TakeError();

  while ((code = sqlite3_step(statement)) == SQLITE_ROW) {
    // The text is asked for before its length, since this call may convert the cell and the next
    // counts the bytes of the result. A NULL cell becomes an empty string.
    const unsigned char* const cell = sqlite3_column_text(statement, 0);
    const size_t length = static_cast<size_t>(sqlite3_column_bytes(statement, 0));
    rows.emplace_back(reinterpret_cast<const char*>(cell), length);
  }
  if (code != SQLITE_DONE) {
    const StoreError error = TakeError();
    sqlite3_reset(statement);
    throw error;
  }
  sqlite3_reset(statement);
}

int Sqlite::ChangedRows() const {
  return sqlite3_changes(_database);
}

void Sqlite::Transact(const std::function<void()>& work) {
  Run("SAVEPOINT scope");
  // From here the flag speaks for this scope alone. The outer value is put back at the end, so a
  // nested scope that failed and was undone leaves the outer one usable.
  const bool hasOuterFailed = std::exchange(_hasScopeFailed, false);
  ++_scopes;
  try {
    work();
    // Reached with the flag set when `work` has swallowed the exception of a failed statement.
    if (_hasScopeFailed)
      throw StoreError(fmt::format("{}: a change was refused, so all were undone", _file.string()));
    // The counter falls after this line, since a failing RELEASE ends in the handler, which lowers
    // it itself.
    Run("RELEASE scope");
    --_scopes;
    _hasScopeFailed = hasOuterFailed;
  } catch (...) {
    // After some errors SQLite has already undone everything, the scopes around this one included.
    --_scopes;
    const bool isAllUndone = sqlite3_get_autocommit(_database);
    // ROLLBACK TO leaves the savepoint open, hence the RELEASE. Both mean the innermost savepoint
    // of that name, so nested scopes can share it.
    if (!isAllUndone) sqlite3_exec(_database, "ROLLBACK TO scope; RELEASE scope", nullptr, nullptr, nullptr);
    _hasScopeFailed = hasOuterFailed || (isAllUndone && _scopes > 0);
    throw;
  }
}

DatabaseCopy Sqlite::Snapshot() {
  sqlite3_int64 size = 0;
  unsigned char* const bytes = sqlite3_serialize(_database, "main", &size, 0);
  if (!bytes) throw StoreError(fmt::format("{} cannot be copied", _file.string()));
  return {bytes, static_cast<size_t>(size)};
}

sqlite3_stmt* Sqlite::Prepare(const std::string& text) {
  // A new text enters the map as null and stays null if preparing fails, so the next call tries
  // again.
  sqlite3_stmt*& statement = _statements[text];
  if (!statement && sqlite3_prepare_v2(_database, text.c_str(), -1, &statement, nullptr) != SQLITE_OK)
    throw TakeError();
  return statement;
}

void Sqlite::FinalizeStatements() {
  for (const auto& [text, statement] : _statements) sqlite3_finalize(statement);
  _statements.clear();
}

StoreError Sqlite::TakeError() {
  _hasScopeFailed = _scopes > 0;
  const int code = sqlite3_errcode(_database);
  // The game's statements are right. When SQLite calls one wrong, it is the file that is damaged.
  return StoreError(fmt::format("{}: {}", _file.string(), sqlite3_errmsg(_database)),
                    code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR);
}

}  // namespace Engine
