#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "Engine/Core/DateTime.h"
#include "Engine/Records/ObjectId.h"

namespace Engine {

// In the order of the types that JsonValue can hold.
enum class JsonKind { Null, Bool, Integer, Double, Text, Date, ObjectId, List, Object };

// Dates and object ids, which JSON lacks, are written {"$date": "2025-03-07T14:05:09Z"} and
// {"$oid": "65e9..."}.
inline constexpr std::string_view JsonDateMark = "$date";
inline constexpr std::string_view JsonIdMark = "$oid";

// A piece of JSON as a tree, for those who need more than described records: prefabs, migrations, dumps.
// Members keep their order.
class JsonValue {
 public:
  using List = std::vector<JsonValue>;
  using Member = std::pair<std::string, JsonValue>;
  using Object = std::vector<Member>;

  JsonValue() = default;
  JsonValue(std::nullptr_t) {}
  JsonValue(bool value) : _data(value) {}
  JsonValue(int value) : _data(int64_t{value}) {}
  JsonValue(int64_t value) : _data(value) {}
  JsonValue(double value) : _data(value) {}
  JsonValue(const char* value) : _data(std::string(value)) {}
  JsonValue(std::string value) : _data(std::move(value)) {}
  JsonValue(DateTime value) : _data(value) {}
  JsonValue(const Engine::ObjectId& value) : _data(value) {}
  JsonValue(List value) : _data(std::move(value)) {}
  JsonValue(Object value) : _data(std::move(value)) {}

  JsonKind Kind() const { return static_cast<JsonKind>(_data.index()); }
  bool IsNull() const { return Kind() == JsonKind::Null; }

  // The value if it is exactly a T (bool, int64_t, double, std::string, DateTime, ObjectId, List, Object), or
  // null.
  template <class T>
  const T* As() const {
    return std::get_if<T>(&_data);
  }
  template <class T>
  T* As() {
    return std::get_if<T>(&_data);
  }
  // An integer or a double.
  std::optional<double> Number() const;

  // The elements of a list and the members of an object; empty for all else.
  const List& Elements() const;
  const Object& Members() const;

  // The member of an object, or null. Of two with one name the later counts.
  const JsonValue* Find(std::string_view name) const;
  JsonValue* Find(std::string_view name);
  // The member, new at the end if need be. A null becomes an object.
  JsonValue& operator[](std::string_view name);
  bool Remove(std::string_view name);
  // A null becomes a list.
  JsonValue& Append(JsonValue value);

  // Where the value began in the text that it was read from; 0 if it was not read.
  int Line() const { return _line; }

  friend bool operator==(const JsonValue& a, const JsonValue& b) { return a._data == b._data; }

 private:
  friend class JsonParser;

  std::variant<std::monostate, bool, int64_t, double, std::string, DateTime, Engine::ObjectId, List, Object>
      _data;
  int _line = 0;
};

// What went wrong with a piece of JSON, in words for the one who wrote it.
class JsonError : public std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Throws JsonError with the line.
JsonValue ParseJson(std::string_view text);

enum class JsonLayout { Compact, Indented };

// Throws JsonError for numbers that JSON cannot hold: infinite ones, and NaN.
std::string PrintJson(const JsonValue& json, JsonLayout layout = JsonLayout::Compact);

}  // namespace Engine
