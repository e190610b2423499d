#pragma once

#include <filesystem>
#include <string>

#include "Engine/Records/JsonValue.h"

namespace Engine {

// Small values that outlive the game: held in memory, written to one file by Flush(). A value is an int, a
// double or a text; reading it as another kind gives the fallback.
class KeyValueStore {
 public:
  // Begins empty when there is no file yet. One that cannot be read is kept under another name.
  explicit KeyValueStore(std::filesystem::path file);

  int GetInt(const std::string& key, int fallback = 0) const;
  double GetDouble(const std::string& key, double fallback = 0) const;
  std::string GetText(const std::string& key, const std::string& fallback = "") const;

  void SetInt(const std::string& key, int value) { Set(key, value); }
  // Throws JsonError for infinite numbers and NaN.
  void SetDouble(const std::string& key, double value);
  void SetText(const std::string& key, std::string value) { Set(key, std::move(value)); }

  bool Has(const std::string& key) const { return _values.Find(key) != nullptr; }
  void Delete(const std::string& key);

  // When the disk refuses, that is logged, and the next flush tries again.
  void Flush();

 private:
  void Set(const std::string& key, JsonValue value);

  std::filesystem::path _file;
  JsonValue _values = JsonValue::Object{};
  bool _hasChanged = false;
};

}  // namespace Engine
