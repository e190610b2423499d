#include <fmt/ranges.h>

#include <charconv>
#include <cmath>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Records/Json.h"
#include "Engine/Records/NearestNames.h"
#include "Engine/Storage/Files.h"

namespace Engine {
namespace {

// Elements with a name are easier to find by it than by their number.
std::string ElementLabel(const JsonValue& element, size_t index) {
  const JsonValue* const name = element.Find("name");
  return name && name->As<std::string>() ? *name->As<std::string>() : std::to_string(index);
}

// Finds the way to `place` by its address: only mistakes pay for it.
bool FindPath(const JsonValue& from, const JsonValue& place, std::string& path) {
  if (&from == &place) return true;
  const size_t length = path.size();
  for (const auto& [name, value] : from.Members()) {
    path += length > 0 ? "." + name : name;
    if (FindPath(value, place, path)) return true;
    path.resize(length);
  }
  for (size_t i = 0; i < from.Elements().size(); ++i) {
    path += fmt::format("[{}]", ElementLabel(from.Elements()[i], i));
    if (FindPath(from.Elements()[i], place, path)) return true;
    path.resize(length);
  }
  return false;
}

const Field* FindField(const Record& record, std::string_view name, JsonForm form) {
  for (const Field& field : record.Fields()) {
    if (!field.IsTransient && JsonName(field, form) == name) return &field;
  }
  return nullptr;
}

std::string TellNearestFields(const Record& record, std::string_view wrong, JsonForm form) {
  std::vector<std::string> names;
  for (const Field& field : record.Fields()) {
    if (!field.IsTransient) names.push_back(JsonName(field, form));
  }
  return TellNearestNames(wrong, std::move(names));
}

template <class T>
T& As(void* value) {
  return *static_cast<T*>(value);
}

template <class T>
const T& Expect(const JsonValue& json, std::string_view expected) {
  if (const T* const value = json.As<T>()) return *value;
  throw JsonError(fmt::format("{} is expected", expected));
}

template <class T>
T ReadInteger(const JsonValue& json) {
  int64_t value = 0;
  if (const double* const number = json.As<double>()) {
    constexpr double Limit = 1LL << 62;
    if (*number != std::trunc(*number) || std::abs(*number) > Limit)
      throw JsonError("a whole number is expected");
    value = static_cast<int64_t>(*number);
  } else {
    value = Expect<int64_t>(json, "a whole number");
  }
  if (!std::in_range<T>(value)) throw JsonError("this number is too large");
  return static_cast<T>(value);
}

template <class T>
T ReadNumber(const JsonValue& json) {
  const std::optional<double> number = json.Number();
  if (!number) throw JsonError("a number is expected");
  const T value = static_cast<T>(*number);
  if (!std::isfinite(value)) throw JsonError("this number is too large");
  return value;
}

int32_t ReadEnum(const JsonValue& json, const EnumNames& names) {
  if (!json.As<std::string>()) return ReadInteger<int32_t>(json);
  return static_cast<int32_t>(NeedMember(names, *json.As<std::string>()));
}

DateTime ReadDate(const JsonValue& json) {
  if (const DateTime* const date = json.As<DateTime>()) return *date;
  // Some stored dates are ticks.
  if (const int64_t* const ticks = json.As<int64_t>()) {
    if (*ticks >= DateTime::Min.Ticks && *ticks <= DateTime::Max.Ticks) return {*ticks};
    throw JsonError("this date is in no calendar");
  }
  DateTime date;
  if (ParseIsoText(Expect<std::string>(json, "a date"), date)) return date;
  throw JsonError("a date like 2025-03-07T14:05:09 is expected");
}

ObjectId ReadObjectId(const JsonValue& json) {
  if (const ObjectId* const id = json.As<ObjectId>()) return *id;
  if (const std::optional<ObjectId> id = ParseObjectId(Expect<std::string>(json, "an object id"))) return *id;
  throw JsonError("an object id of 24 digits is expected");
}

// A single number stands for all parts.
template <class Vector>
Vector ReadVector(const JsonValue& json) {
  if (json.Number()) return Vector(ReadNumber<float>(json));
  if (json.Elements().size() != static_cast<size_t>(Vector::length()))
    throw JsonError(fmt::format("a list of {} numbers is expected", Vector::length()));
  Vector vector;
  for (int i = 0; i < Vector::length(); ++i) vector[i] = ReadNumber<float>(json.Elements()[i]);
  return vector;
}

int64_t ReadNumberKey(const std::string& name) {
  int64_t number = 0;
  const char* const end = name.data() + name.size();
  if (std::from_chars(name.data(), end, number).ptr != end)
    throw JsonError("the name must be a whole number");
  return number;
}

// Adds the key to the map and gives the place for its value.
void* InsertKey(const std::string& name, const Type& type, void* map) {
  const Type& key = type.Key();
  if (key.Kind == TypeKind::String) return type.Map.Insert(map, &name);
  const int64_t number = key.Kind == TypeKind::Enum ? ReadEnum(name, *key.Names) : ReadNumberKey(name);
  if (key.Kind == TypeKind::Int64) return type.Map.Insert(map, &number);
  const int32_t narrow = ReadInteger<int32_t>(number);
  return type.Map.Insert(map, &narrow);
}

}  // namespace

void NameResolver::ResolveReference(const std::string&, const Type&, void*) {
  throw JsonError("only prefabs can refer to nodes");
}

void NameResolver::ResolveAsset(const std::string& key, const Type&, AssetReference& asset) {
  asset.Key = key;
}

Color NameResolver::ResolveColor(const std::string& text) {
  if (const std::optional<Color> color = ParseColor(text)) return *color;
  throw JsonError(fmt::format("\"{}\" is no colour", text));
}

JsonReader::JsonReader(std::string source, const JsonValue& root, JsonForm form, NameResolver* names)
    : _source(std::move(source)), _root(root), _form(form), _names(names) {
  static NameResolver plainNames;
  if (!_names) _names = &plainNames;
}

void JsonReader::AddFault(const JsonValue& place, std::string_view fault) {
  // With so many faults it is the wrong file; and finding the place of each one takes a walk through all of
  // it.
  constexpr size_t MostFaults = 20;
  if (_faults.size() > MostFaults) return;
  if (_faults.size() == MostFaults) return void(_faults.push_back("and more"));
  std::string path;
  FindPath(_root, place, path);
  _faults.push_back(
      fmt::format("{}:{}: {}{}{}", _source, place.Line(), path, path.empty() ? "" : ": ", fault));
}

void JsonReader::ThrowFaults() const {
  if (_faults.empty()) return;
  std::string all;
  for (const std::string& fault : _faults) all += (all.empty() ? "" : "\n") + fault;
  throw JsonError(all);
}

void JsonReader::Read(const JsonValue& json, const Type& type, void* value) {
  try {
    ReadValue(json, type, value);
  } catch (const std::exception& error) {
    AddFault(json, error.what());
  }
}

void JsonReader::ReadValue(const JsonValue& json, const Type& type, void* value) {
  if (json.IsNull() && type.Kind != TypeKind::Optional) return ReadNull(type, value);

  switch (type.Kind) {
    case TypeKind::Bool: As<bool>(value) = Expect<bool>(json, "true or false"); break;
    case TypeKind::Int16: As<int16_t>(value) = ReadInteger<int16_t>(json); break;
    case TypeKind::Int32: As<int32_t>(value) = ReadInteger<int32_t>(json); break;
    case TypeKind::Int64: As<int64_t>(value) = ReadInteger<int64_t>(json); break;
    case TypeKind::Float: As<float>(value) = ReadNumber<float>(json); break;
    case TypeKind::Double: As<double>(value) = ReadNumber<double>(json); break;
    case TypeKind::String: As<std::string>(value) = Expect<std::string>(json, "a text"); break;
    case TypeKind::Enum: As<int32_t>(value) = ReadEnum(json, *type.Names); break;
    case TypeKind::DateTime: As<DateTime>(value) = ReadDate(json); break;
    case TypeKind::TimeSpan:
      As<TimeSpan>(value) = _form == JsonForm::Design ? TimeSpan::FromSeconds(ReadNumber<double>(json))
                                                      : TimeSpan{ReadInteger<int64_t>(json)};
      break;
    case TypeKind::ObjectId: As<ObjectId>(value) = ReadObjectId(json); break;
    case TypeKind::Vector2: As<glm::vec2>(value) = ReadVector<glm::vec2>(json); break;
    case TypeKind::Vector3: As<glm::vec3>(value) = ReadVector<glm::vec3>(json); break;
    case TypeKind::Color:
      As<Color>(value) = _names->ResolveColor(Expect<std::string>(json, "a colour"));
      break;
    case TypeKind::Text: type.Text.Parse(value, Expect<std::string>(json, "a text")); break;
    case TypeKind::Record: ReadFields(json, type.Description(), value); break;
    case TypeKind::Optional: ReadOptional(json, type, value); break;
    case TypeKind::List: ReadList(json, type, value); break;
    case TypeKind::Map: ReadMap(json, type, value); break;
    case TypeKind::Reference:
      _names->ResolveReference(Expect<std::string>(json, "the path of a node"), type, value);
      break;
    case TypeKind::Asset:
      _names->ResolveAsset(Expect<std::string>(json, "the key of an asset"), type, As<AssetReference>(value));
      break;
  }
}

// A stored null means "none". Where the field has no such state, empty comes closest.
void JsonReader::ReadNull(const Type& type, void* value) {
  if (_form == JsonForm::Design) throw JsonError("null is no value here");
  if (type.Kind == TypeKind::String) As<std::string>(value).clear();
  if (type.Kind == TypeKind::List) type.List.Clear(value);
  if (type.Kind == TypeKind::Map) type.Map.Clear(value);
  if (type.Kind == TypeKind::Record) type.Description().Reset(value);
}

void JsonReader::ReadFields(const JsonValue& json, const Record& record, void* object) {
  if (!json.As<JsonValue::Object>()) return AddFault(json, "an object in braces is expected");
  for (const auto& [name, value] : json.Members()) {
    if (const Field* const field = FindField(record, name, _form)) {
      Read(value, field->ValueType(), field->In(object));
    } else if (name == JsonTypeMember(_form)) {
      CheckType(value, record);
    } else if (_form == JsonForm::Design) {
      AddFault(value,
               fmt::format("{} has no such field{}", record.Name(), TellNearestFields(record, name, _form)));
    }
  }
}

void JsonReader::CheckType(const JsonValue& json, const Record& record) {
  const std::string* const name = json.As<std::string>();
  if (!name || !record.IsCalled(*name)) AddFault(json, fmt::format("the type {} is expected", record.Name()));
}

void JsonReader::ReadOptional(const JsonValue& json, const Type& type, void* optional) {
  if (json.IsNull()) return type.Optional.Clear(optional);
  if (!type.Members) return Read(json, type.Element(), type.Optional.Create(optional, nullptr));

  const JsonValue* const name = json.Find(JsonTypeMember(_form));
  const std::string* const typeName = name ? name->As<std::string>() : nullptr;
  if (!typeName) throw JsonError(fmt::format("an object with its {} is expected", JsonTypeMember(_form)));
  const Family::Member* const member = type.Members().Find(*typeName);
  if (!member) {
    std::vector<std::string> names;
    for (const Family::Member& other : type.Members().Members())
      names.push_back(other.Description->FullName());
    return AddFault(*name, fmt::format("there is no type {} for this place; the nearest are {}", *typeName,
                                       fmt::join(NearestNames(*typeName, std::move(names)), ", ")));
  }
  ReadFields(json, *member->Description, type.Optional.Create(optional, member));
}

// All elements are there before the first is read: their addresses stay.
void JsonReader::ReadList(const JsonValue& json, const Type& type, void* list) {
  const JsonValue::List& elements = Expect<JsonValue::List>(json, "a list in brackets");
  type.List.Clear(list);
  for (size_t i = 0; i < elements.size(); ++i) type.List.Append(list);
  for (size_t i = 0; i < elements.size(); ++i) Read(elements[i], type.Element(), type.List.At(list, i));
}

// Of two values with one key the later counts, all of it.
void JsonReader::ReadMap(const JsonValue& json, const Type& type, void* map) {
  Expect<JsonValue::Object>(json, "an object in braces");
  type.Map.Clear(map);
  for (const auto& [name, value] : json.Members()) {
    if (_form == JsonForm::Typed && name == JsonTypeMember(_form)) continue;
    try {
      const size_t count = type.Map.Count(map);
      void* const place = InsertKey(name, type, map);
      const bool isSecond = type.Map.Count(map) == count;
      if (isSecond && type.Element().Kind == TypeKind::Record) type.Element().Description().Reset(place);
      Read(value, type.Element(), place);
    } catch (const std::exception& error) {
      AddFault(value, error.what());
    }
  }
}

JsonValue ParseJsonFile(const std::filesystem::path& file) {
  const std::optional<std::string> text = ReadFile(file);
  if (!text) throw JsonError(fmt::format("{}: the file cannot be read", file.string()));
  try {
    return ParseJson(*text);
  } catch (const JsonError& error) {
    throw JsonError(fmt::format("{}:{}", file.string(), error.what()));
  }
}

}  // namespace Engine
