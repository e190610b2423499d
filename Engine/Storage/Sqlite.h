#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace Engine {

// The database refused: the disk is full, the file is damaged, in use, or may not be written.
class StoreError : public std::runtime_error {
 public:
  explicit StoreError(const std::string& text, bool isDamage = false)
      : std::runtime_error(text), IsDamage(isDamage) {}

  // The file itself is broken; trying again will not help.
  bool IsDamage;
};

// The content of a database file, where SQLite has written it.
class DatabaseCopy {
 public:
  DatabaseCopy(unsigned char* bytes, size_t size);
  operator std::string_view() const { return {reinterpret_cast<const char*>(_bytes.get()), _size}; }

 private:
  std::unique_ptr<unsigned char, void (*)(void*)> _bytes;
  size_t _size;
};

// A text is not copied: it has to live until the statement has run.
using SqlValue = std::variant<std::nullptr_t, bool, int64_t, double, std::string_view>;

// One open database file. Values reach it bound, never as a part of a statement's text.
class Sqlite {
 public:
  enum class Access {
    // This process alone, until it closes the file. A missing file is created.
    Exclusive,
    // Only reading, and nobody may change the file meanwhile. No side files appear beside it.
    Immutable,
    // The same for a file that may come from anyone: what takes longer than a few seconds is refused.
    Foreign,
    // As Exclusive, but a table that is damaged keeps nobody from reading the others.
    Damaged,
  };

  Sqlite(std::filesystem::path file, Access access);
  ~Sqlite();
  Sqlite(const Sqlite&) = delete;
  Sqlite& operator=(const Sqlite&) = delete;

  // Moves all changes into the one file. If that is not possible it throws, and they stay in the journal
  // beside the file, from where the next opening folds them in.
  void Close();

  // Runs one statement and gives the first column of each row as text.
  std::vector<std::string> Run(const std::string& statement, std::span<const SqlValue> values = {});
  std::vector<std::string> Run(const std::string& statement, std::initializer_list<SqlValue> values) {
    return Run(statement, std::span(values.begin(), values.size()));
  }

  // The same, added to `rows`. When the statement fails, those that came before stay.
  void Run(const std::string& statement, std::span<const SqlValue> values, std::vector<std::string>& rows);

  // How many rows the last statement has changed.
  int ChangedRows() const;

  // All changes that `work` makes, or none. May be nested.
  void Transact(const std::function<void()>& work);

  // Waits until the disk has all changes.
  void Sync() { Run("PRAGMA wal_checkpoint"); }

  // The content of a file that holds what this one holds now, journal included.
  DatabaseCopy Snapshot();

 private:
  // The journal keeps changes that may yet be undone or cut off. Each platform has its own kind.
  void BeginJournal();
  sqlite3_stmt* Prepare(const std::string& statement);
  void FinalizeStatements();
  void LimitTime();
  // The error that the database reports. The scope around is then incomplete.
  StoreError TakeError();

  std::filesystem::path _file;
  sqlite3* _database = nullptr;
  std::unordered_map<std::string, sqlite3_stmt*> _statements;
  int _scopes = 0;
  bool _hasScopeFailed = false;
  std::chrono::steady_clock::time_point _deadline;
};

}  // namespace Engine
