/*
 * Turns described C++ values into JSON, either as text or as a JsonValue tree. JsonWriter follows
 * the Type of a value down through records, lists, maps and optionals, and sends what it meets to
 * its Output. JsonText and JsonTree take the same calls, so one walk serves both. The JsonForm
 * decides on names and on how enums, times, ids and type names look. A writer serves one value:
 * Write or WriteRecord once, then Take.
 */
#include <fast_float/fast_float.h>
#include <fmt/core.h>

#include <charconv>
#include <cmath>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Records/Json.h"
#include "Engine/Records/JsonText.h"

namespace Engine {
namespace {

// The cast is unchecked: T has to be the type that the Kind of the value stands for.
template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}

// Builds a JsonValue out of the calls that JsonText turns into text.
class JsonTree {
 public:
  // 0.1f becomes 0.1, not 0.10000000149011612.
  void Add(float number) {
    // The shortest digits that name the float are read back as a double. JsonText prints the same
    // digits, so text and tree agree.
    char digits[32];
    double wide = 0;
    fast_float::from_chars(digits, std::to_chars(digits, std::end(digits), number).ptr, wide);
    Next() = wide;
  }
  // JsonValue has no implicit conversion from a string_view, so the generic overload below would
  // not compile for it.
  void Add(std::string_view text) { Next() = std::string(text); }
  void Add(const auto& value) { Next() = value; }

  void BeginList(size_t count) { Open<JsonValue::List>(count); }
  void EndList() { _open.pop_back(); }
  void BeginObject(size_t count) { Open<JsonValue::Object>(count); }
  void EndObject() { _open.pop_back(); }
  void Name(std::string_view name) { _name = name; }

  JsonValue Take() { return std::move(_root); }

 private:
  // Makes the place for the next value: the root, a new element of the innermost list, or a new
  // member called _name of the innermost object. It does not look for an existing member of that
  // name.
  JsonValue& Next() {
    if (_open.empty()) return _root;
    if (auto* const list = _open.back()->As<JsonValue::List>()) return list->emplace_back();
    return _open.back()->As<JsonValue::Object>()->emplace_back(_name, JsonValue()).second;
  }
  template <class Container>
  void Open(size_t count) {
    // The pointer stays valid while the container is open: new values go into the innermost one,
    // so the vector that holds this value does not grow until EndList or EndObject. The reserve
    // only saves reallocations.
    JsonValue& value = Next() = Container();
    value.As<Container>()->reserve(count);
    _open.push_back(&value);
  }

  JsonValue _root;
  // The path of open containers from the root to the innermost. It points into _root.
  std::vector<JsonValue*> _open;
  // A copy, because WriteKey passes temporary strings and the name is needed only when the value
  // arrives.
  std::string _name;
};

// Walks over described values and hands out what it meets.
template <class Output>
class JsonWriter {
 public:
  explicit JsonWriter(JsonForm form) : _form(form) {}

  void Write(const Type& type, const void* value) {
    switch (type.Kind) {
      case TypeKind::Bool: return _output.Add(As<bool>(value));
      // Widened by hand, since a call with an int16_t or int32_t would be ambiguous between the
      // overloads of JsonText.
      case TypeKind::Int16: return _output.Add(int64_t{As<int16_t>(value)});
      case TypeKind::Int32: return _output.Add(int64_t{As<int32_t>(value)});
      case TypeKind::Int64: return _output.Add(As<int64_t>(value));
      case TypeKind::Float: return WriteNumber(As<float>(value));
      case TypeKind::Double: return WriteNumber(As<double>(value));
      case TypeKind::String: return WriteText(As<std::string>(value));
      case TypeKind::Enum:
        // Enums are read as 32 bits. The number is stored outside of Design, the member's name in
        // it.
        if (_form != JsonForm::Design) return _output.Add(int64_t{As<int32_t>(value)});
        return WriteText(type.Names->Name(As<int32_t>(value)));
      case TypeKind::DateTime:
        // Only Document keeps the date as a type of its own, which JsonText wraps in "$date".
        // Other forms get a plain string. Object ids below work the same way.
        if (_form == JsonForm::Document) return _output.Add(As<DateTime>(value));
        return WriteText(ToIsoText(As<DateTime>(value)));
      case TypeKind::TimeSpan:
        // Design has seconds, the other forms ticks, so the same number means different spans.
        if (_form != JsonForm::Design) return _output.Add(As<TimeSpan>(value).Ticks);
        return _output.Add(As<TimeSpan>(value).Seconds());
      case TypeKind::ObjectId:
        if (_form == JsonForm::Document) return _output.Add(As<ObjectId>(value));
        return WriteText(ToText(As<ObjectId>(value)));
      case TypeKind::Vector2: return WriteVector(As<glm::vec2>(value));
      case TypeKind::Vector3: return WriteVector(As<glm::vec3>(value));
      case TypeKind::Color: return WriteText(ToHexText(As<Color>(value)));
      case TypeKind::Text: return WriteText(type.Text.Print(value));
      case TypeKind::Record: return WriteRecord(type.Description(), value);
      case TypeKind::Optional: return WriteOptional(type, value);
      case TypeKind::List: return WriteList(type, value);
      case TypeKind::Map: return WriteMap(type, value);
      // Tells only whether the reference points to something. The object behind it is not
      // followed, so a cycle through references cannot make the walk endless.
      case TypeKind::Reference: return _output.Add(type.Reference.Get(value) != nullptr);
      case TypeKind::Asset: return WriteText(As<AssetReference>(value).Key);
    }
    throw std::logic_error("a kind of value without a JSON form");
  }

  void WriteRecord(const Record& record, const void* object) {
    WriteRecord(record, object, _form == JsonForm::Typed);
  }

  auto Take() { return _output.Take(); }

 private:
  void WriteText(std::string_view text) { _output.Add(text); }

  template <class Number>
  void WriteNumber(Number number) {
    if (std::isfinite(number)) return _output.Add(number);
    // Design writes infinity as the string "inf"; the other forms refuse it before anything
    // reaches the output.
    if (_form == JsonForm::Design) return WriteText(fmt::format("{}", number));
    throw JsonError(fmt::format("{} cannot be stored", number));
  }

  template <class Vector>
  void WriteVector(const Vector& vector) {
    _output.BeginList(Vector::length());
    for (int i = 0; i < Vector::length(); ++i) WriteNumber(vector[i]);
    _output.EndList();
  }

  void WriteList(const Type& type, const void* list) {
    const size_t count = type.List.Count(list);
    _output.BeginList(count);
    // The element is only read, although At wants a pointer that is not const.
    for (size_t i = 0; i < count; ++i) Write(type.Element(), type.List.At(const_cast<void*>(list), i));
    _output.EndList();
  }

  void WriteTypeName(std::string_view name) {
    _output.Name(JsonTypeMember(_form));
    // Typed gives "Game.Save.Hero, MainAssembly", which Record::IsCalled accepts, as it cuts the
    // name at the comma.
    _form == JsonForm::Typed ? WriteText(fmt::format("{}, MainAssembly", name)) : WriteText(name);
  }

  // JSON names are strings, so numbers are spelled out. A kind without a case of its own is read
  // as an int32_t.
  void WriteKey(const Type& type, const void* key) {
    switch (type.Kind) {
      case TypeKind::String: return _output.Name(As<std::string>(key));
      case TypeKind::Enum: return _output.Name(type.Names->Name(As<int32_t>(key)));
      case TypeKind::Int64: return _output.Name(std::to_string(As<int64_t>(key)));
      default: return _output.Name(std::to_string(As<int32_t>(key)));
    }
  }

  void WriteMap(const Type& type, const void* map) {
    // One more than the entries, for the type name that Typed puts first.
    _output.BeginObject(type.Map.Count(map) + 1);
    if (_form == JsonForm::Typed) WriteTypeName("Map");
    // The callback captures nothing, so the writer and the type travel through the opaque pointer.
    // The pair lives on this stack frame and is valid only during Visit.
    std::pair<JsonWriter&, const Type&> context(*this, type);
    type.Map.Visit(map, &context, [](void* opaque, const void* key, const void* value) {
      const auto& [writer, mapType] = *static_cast<std::pair<JsonWriter&, const Type&>*>(opaque);
      writer.WriteKey(mapType.Key(), key);
      writer.Write(mapType.Element(), value);
    });
    _output.EndObject();
  }

  void WriteRecord(const Record& record, const void* object, bool isNamed) {
    _output.BeginObject(record.Fields().size() + 1);
    if (isNamed) WriteTypeName(_form == JsonForm::Typed ? record.FullName() : record.Name());
    for (const Field& field : record.Fields()) {
      if (field.IsTransient) continue;
      // Each record on the way out puts its name and field in front, so an error deep inside reads
      // like "Hero.Sword: Weapon.Damage: inf cannot be stored". Errors other than JsonError pass
      // unchanged.
      try {
        _output.Name(JsonName(field, _form));
        Write(field.ValueType(), field.In(object));
      } catch (const JsonError& error) {
        throw JsonError(fmt::format("{}.{}: {}", record.Name(), field.Name, error.what()));
      }
    }
    _output.EndObject();
  }

  // An empty optional becomes null. Without a family the element type says what the object is;
  // with one the record carries its type name in every form, as the object may be of any member
  // class.
  void WriteOptional(const Type& type, const void* optional) {
    const void* const object = type.Optional.Get(optional);
    if (!object) return _output.Add(nullptr);
    if (!type.Members) return Write(type.Element(), object);
    const Family::Member* const member = type.Optional.Member(optional);
    if (!member) throw JsonError("an object of an unknown type cannot be stored");
    WriteRecord(*member->Description, object, true);
  }

  const JsonForm _form;
  Output _output;
};

}  // namespace

// For a field declared with Json("UnlockPrice", "price"), Document still says "UnlockPrice" and
// the other forms "price". Without it, `_openingTime` is "OpeningTime" in Design and keeps its own
// name elsewhere. The "_id" is static because a reference is returned.
const std::string& JsonName(const Field& field, JsonForm form) {
  static const std::string documentId = "_id";
  if (form == JsonForm::Document) return field.IsDocumentId ? documentId : field.Name;
  if (form == JsonForm::Design) return field.DesignName;
  return field.JsonName.empty() ? field.Name : field.JsonName;
}

std::string_view JsonTypeMember(JsonForm form) {
  return form == JsonForm::Design ? "type" : "$type";
}

// The tree keeps dates and ids of the Document form as DateTime and ObjectId, not as wrapped
// strings.
JsonValue ToJson(const Type& type, const void* value, JsonForm form) {
  JsonWriter<JsonTree> writer(form);
  writer.Write(type, value);
  return writer.Take();
}

JsonValue ToJson(const Record& record, const void* object, JsonForm form) {
  JsonWriter<JsonTree> writer(form);
  writer.WriteRecord(record, object);
  return writer.Take();
}

std::string ToJsonText(const Type& type, const void* value, JsonForm form) {
  JsonWriter<JsonText> writer(form);
  writer.Write(type, value);
  return writer.Take();
}

std::string ToJsonText(const Record& record, const void* object, JsonForm form) {
  JsonWriter<JsonText> writer(form);
  writer.WriteRecord(record, object);
  return writer.Take();
}

}  // namespace Engine
