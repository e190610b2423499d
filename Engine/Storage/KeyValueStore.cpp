#include "Engine/Storage/KeyValueStore.h"

#include <fmt/core.h>

#include <cmath>

#include "Engine/Core/Log.h"
#include "Engine/Storage/Files.h"

namespace Engine {

KeyValueStore::KeyValueStore(std::filesystem::path file) : _file(std::move(file)) {
  if (std::filesystem::is_directory(_file)) SetAside(_file, "it is a folder");
  const std::optional<std::string> text = ReadFile(_file);
  if (!text) return;
  try {
    JsonValue values = ParseJson(*text);
    if (!values.As<JsonValue::Object>()) throw JsonError("an object is expected");
    _values = std::move(values);
  } catch (const JsonError& error) {
    SetAside(_file, error.what());
  }
}

int KeyValueStore::GetInt(const std::string& key, int fallback) const {
  const JsonValue* const value = _values.Find(key);
  const int64_t* const integer = value ? value->As<int64_t>() : nullptr;
  return integer ? static_cast<int>(*integer) : fallback;
}

double KeyValueStore::GetDouble(const std::string& key, double fallback) const {
  const JsonValue* const value = _values.Find(key);
  const double* const number = value ? value->As<double>() : nullptr;
  return number ? *number : fallback;
}

std::string KeyValueStore::GetText(const std::string& key, const std::string& fallback) const {
  const JsonValue* const value = _values.Find(key);
  const std::string* const text = value ? value->As<std::string>() : nullptr;
  return text ? *text : fallback;
}

void KeyValueStore::SetDouble(const std::string& key, double value) {
  if (!std::isfinite(value)) throw JsonError(fmt::format("{}: {} cannot be stored", key, value));
  Set(key, value);
}

void KeyValueStore::Delete(const std::string& key) {
  _hasChanged |= _values.Remove(key);
}

void KeyValueStore::Flush() {
  if (!_hasChanged || _file.empty()) return;
  _hasChanged = !Guard("Storage", [this] { ReplaceFile(_file, PrintJson(_values, JsonLayout::Indented)); });
}

void KeyValueStore::Set(const std::string& key, JsonValue value) {
  JsonValue& held = _values[key];
  if (held == value) return;
  held = std::move(value);
  _hasChanged = true;
}

}  // namespace Engine
