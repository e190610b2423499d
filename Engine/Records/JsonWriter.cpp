#include <fmt/core.h>

#include <charconv>
#include <cmath>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Records/Json.h"

namespace Engine {
namespace {

template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}

JsonValue NumberToJson(double number, JsonForm form) {
  if (std::isfinite(number)) return number;
  if (form == JsonForm::Design) return fmt::format("{}", number);
  throw JsonError(fmt::format("{} cannot be stored", number));
}

// 0.1f becomes 0.1, not 0.10000000149011612.
JsonValue FloatToJson(float number, JsonForm form) {
  char digits[32];
  const char* const end = std::to_chars(digits, std::end(digits), number).ptr;
  double wide = 0;
  std::from_chars(digits, end, wide);
  return NumberToJson(static_cast<float>(wide) == number ? wide : number, form);
}

JsonValue::Object ObjectWithType(const std::string& typeName, JsonForm form) {
  JsonValue::Object object;
  object.emplace_back(JsonTypeMember(form), form == JsonForm::Typed ? typeName + ", MainAssembly" : typeName);
  return object;
}

template <class Vector>
JsonValue VectorToJson(const Vector& vector, JsonForm form) {
  JsonValue::List list;
  for (int i = 0; i < Vector::length(); ++i) list.push_back(FloatToJson(vector[i], form));
  return list;
}

JsonValue ListToJson(const Type& type, const void* list, JsonForm form) {
  JsonValue::List elements;
  const size_t count = type.List.Count(list);
  elements.reserve(count);
  for (size_t i = 0; i < count; ++i)
    elements.push_back(ToJson(type.Element(), type.List.At(const_cast<void*>(list), i), form));
  return elements;
}

std::string KeyToText(const Type& type, const void* key) {
  switch (type.Kind) {
    case TypeKind::String: return As<std::string>(key);
    case TypeKind::Enum: return type.Names->Name(As<int32_t>(key));
    case TypeKind::Int64: return std::to_string(As<int64_t>(key));
    default: return std::to_string(As<int32_t>(key));
  }
}

JsonValue MapToJson(const Type& type, const void* map, JsonForm form) {
  struct Context {
    const Type& MapType;
    JsonForm Form;
    JsonValue::Object Members;
  } context{type, form, {}};
  if (form == JsonForm::Typed) context.Members = ObjectWithType("Map", form);
  type.Map.Visit(map, &context, [](void* opaque, const void* key, const void* value) {
    Context& visit = *static_cast<Context*>(opaque);
    visit.Members.emplace_back(KeyToText(visit.MapType.Key(), key),
                               ToJson(visit.MapType.Element(), value, visit.Form));
  });
  return std::move(context.Members);
}

JsonValue RecordToJson(const Record& record, const void* object, JsonForm form, bool isNamed) {
  JsonValue::Object members;
  if (isNamed) members = ObjectWithType(form == JsonForm::Typed ? record.FullName() : record.Name(), form);
  members.reserve(members.size() + record.Fields().size());
  for (const Field& field : record.Fields()) {
    if (field.IsTransient) continue;
    try {
      members.emplace_back(JsonName(field, form), ToJson(field.ValueType(), field.In(object), form));
    } catch (const JsonError& error) {
      throw JsonError(fmt::format("{}.{}: {}", record.Name(), field.Name, error.what()));
    }
  }
  return members;
}

JsonValue OptionalToJson(const Type& type, const void* optional, JsonForm form) {
  const void* const object = type.Optional.Get(optional);
  if (!object) return nullptr;
  if (!type.Members) return ToJson(type.Element(), object, form);
  const Family::Member* const member = type.Optional.Member(optional);
  if (!member) throw JsonError("an object of an unknown type cannot be stored");
  return RecordToJson(*member->Description, object, form, true);
}

}  // namespace

const std::string& JsonName(const Field& field, JsonForm form) {
  static const std::string documentId = "_id";
  if (form == JsonForm::Document) return field.IsDocumentId ? documentId : field.Name;
  if (form == JsonForm::Design) return field.DesignName;
  return field.JsonName.empty() ? field.Name : field.JsonName;
}

std::string_view JsonTypeMember(JsonForm form) {
  return form == JsonForm::Design ? "type" : "$type";
}

JsonValue ToJson(const Type& type, const void* value, JsonForm form) {
  switch (type.Kind) {
    case TypeKind::Bool: return As<bool>(value);
    case TypeKind::Int16: return As<int16_t>(value);
    case TypeKind::Int32: return As<int32_t>(value);
    case TypeKind::Int64: return As<int64_t>(value);
    case TypeKind::Float: return FloatToJson(As<float>(value), form);
    case TypeKind::Double: return NumberToJson(As<double>(value), form);
    case TypeKind::String: return As<std::string>(value);
    case TypeKind::Enum:
      if (form != JsonForm::Design) return As<int32_t>(value);
      return type.Names->Name(As<int32_t>(value));
    case TypeKind::DateTime:
      if (form == JsonForm::Document) return As<DateTime>(value);
      return ToIsoText(As<DateTime>(value));
    case TypeKind::TimeSpan:
      if (form != JsonForm::Design) return As<TimeSpan>(value).Ticks;
      return As<TimeSpan>(value).Seconds();
    case TypeKind::ObjectId:
      if (form == JsonForm::Document) return As<ObjectId>(value);
      return ToText(As<ObjectId>(value));
    case TypeKind::Vector2: return VectorToJson(As<glm::vec2>(value), form);
    case TypeKind::Vector3: return VectorToJson(As<glm::vec3>(value), form);
    case TypeKind::Color: return ToHexText(As<Color>(value));
    case TypeKind::Text: return type.Text.Print(value);
    case TypeKind::Record: return ToJson(type.Description(), value, form);
    case TypeKind::Optional: return OptionalToJson(type, value, form);
    case TypeKind::List: return ListToJson(type, value, form);
    case TypeKind::Map: return MapToJson(type, value, form);
    case TypeKind::Reference: return type.Reference.Get(value) != nullptr;
    case TypeKind::Asset: return As<AssetReference>(value).Key;
  }
  throw std::logic_error("a kind of value without a JSON form");
}

JsonValue ToJson(const Record& record, const void* object, JsonForm form) {
  return RecordToJson(record, object, form, form == JsonForm::Typed);
}

}  // namespace Engine
