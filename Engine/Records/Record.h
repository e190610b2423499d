#pragma once

#include <cstddef>

#include "Engine/Records/ForEach.h"
#include "Engine/Records/Limits.h"
#include "Engine/Records/Type.h"

namespace Engine {

// `_openingTime` is called "OpeningTime" in content files.
std::string DesignNameOf(std::string_view fieldName);

struct Field {
  std::string Name;
  const Type& (*GetType)();
  size_t Offset;
  // The name in JSON where it differs.
  std::string JsonName = {};
  // The name in content files.
  std::string DesignName = {};
  // The document's own id.
  bool IsDocumentId = false;
  // Never written.
  bool IsTransient = false;
  // May stay empty in a prefab.
  bool IsOptional = false;
  // For the number, or each one in a list.
  Engine::Limits Limits = {};
  // For the length of a list.
  Engine::Limits Count = {};
  // The text table in which the value is a key.
  std::string TextTable = {};
  // So large that messages compress it.
  bool IsPacked = false;

  const Type& ValueType() const { return GetType(); }
  void* In(void* object) const { return static_cast<char*>(object) + Offset; }
  const void* In(const void* object) const { return static_cast<const char*>(object) + Offset; }
};

// The one table of a struct's fields. Every codec walks it: content files, stored texts, documents, byte
// streams, dumps. A record is a plain struct with default values and one line more:
//
//   struct HexConfig {
//     static const Engine::Record& Description();
//     std::string Id;
//     int UnlockPrice = 0;
//   };
//
// and in exactly one .cpp
//
//   DESCRIBE(HexConfig, Id, UnlockPrice)
//
// or, where fields need more than their names,
//
//   DESCRIBE_WITH(HexConfig, .DocumentId("Id").Json("UnlockPrice", "price"), Id, UnlockPrice)
class Record {
 public:
  // Something that data may call by name.
  struct Operation {
    std::string Name;
    void (*Run)(void* object, const std::string& argument);
    // Where the base class that has the operation lies within the whole object.
    size_t Offset = 0;

    void operator()(void* object, const std::string& argument = "") const {
      Run(static_cast<char*>(object) + Offset, argument);
    }
  };

  const std::string& Name() const { return _name; }
  // The dotted name that stored texts use for this type.
  const std::string& FullName() const { return _fullName.empty() ? _name : _fullName; }
  // Whether this is the record's name or full name. An assembly may follow, as in "Game.Save.Hero,
  // MainAssembly".
  bool IsCalled(std::string_view name) const;
  // In order of declaration, those of the base first.
  const std::vector<Field>& Fields() const { return _fields; }
  const Field* Find(std::string_view name) const;
  // Null when there is none.
  const Operation* FindOperation(std::string_view name) const;

  // Gives every field the value that it has in a new object.
  void Reset(void* object) const { _reset(object); }

 private:
  template <class>
  friend class RecordBuilder;

  Field& Get(std::string_view name);

  std::string _name;
  std::string _fullName;
  std::vector<Field> _fields;
  std::vector<Operation> _operations;
  void (*_reset)(void*) = nullptr;
};

// What DESCRIBE_WITH chains behind the fields' names.
template <class T>
class RecordBuilder {
 public:
  RecordBuilder(std::string_view name, std::vector<Field> fields) {
    _record._name = name;
    _record._fields = std::move(fields);
    for (Field& field : _record._fields) field.DesignName = DesignNameOf(field.Name);
    if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>) {
      _record._reset = [](void* object) { *static_cast<T*>(object) = T{}; };
    }
  }

  template <class Base>
  RecordBuilder& Inherits();
  RecordBuilder& FullName(std::string_view name) { return _record._fullName = name, *this; }
  RecordBuilder& Json(std::string_view field, std::string_view name) {
    return Get(field).JsonName = Get(field).DesignName = name, *this;
  }
  RecordBuilder& DocumentId(std::string_view field) { return Get(field).IsDocumentId = true, *this; }
  RecordBuilder& Transient(std::string_view field) { return Get(field).IsTransient = true, *this; }
  RecordBuilder& Optional(std::string_view field) { return Get(field).IsOptional = true, *this; }
  // What data may state. Content with other numbers is refused in these words, and authors read them beside
  // the field.
  RecordBuilder& MoreThan(std::string_view field, double number) {
    return Get(field).Limits.Above = number, *this;
  }
  RecordBuilder& AtLeast(std::string_view field, double number) {
    return Get(field).Limits.Least = number, *this;
  }
  RecordBuilder& AtMost(std::string_view field, double number) {
    return Get(field).Limits.Most = number, *this;
  }
  RecordBuilder& Between(std::string_view field, double least, double most) {
    return AtLeast(field, least).AtMost(field, most);
  }
  // The same for the length of a list.
  RecordBuilder& Count(std::string_view field, double least,
                       double most = std::numeric_limits<double>::infinity()) {
    return Get(field).Count = {.Least = least, .Most = most}, *this;
  }
  RecordBuilder& TextKey(std::string_view field, std::string_view table) {
    return Get(field).TextTable = table, *this;
  }
  RecordBuilder& Packed(std::string_view field) { return Get(field).IsPacked = true, *this; }
  // Lets data call the method by name: animation events, lists of buttons. It takes nothing, or the text that
  // the data give along.
  template <auto Method>
  RecordBuilder& Callable(std::string_view name);

  operator Record() const { return _record; }

 private:
  Field& Get(std::string_view field) { return _record.Get(field); }

  Record _record;
};

template <class T>
template <class Base>
RecordBuilder<T>& RecordBuilder<T>::Inherits() {
  const Record& base = Base::Description();
  // Any address but zero: a null pointer would stay null in the cast.
  T* const probe = reinterpret_cast<T*>(alignof(std::max_align_t));
  const size_t shift = reinterpret_cast<size_t>(static_cast<Base*>(probe)) - reinterpret_cast<size_t>(probe);
  std::vector<Field> fields = base._fields;
  for (Field& field : fields) field.Offset += shift;
  fields.insert(fields.end(), _record._fields.begin(), _record._fields.end());
  _record._fields = std::move(fields);
  for (Record::Operation operation : base._operations) {
    operation.Offset += shift;
    _record._operations.push_back(std::move(operation));
  }
  return *this;
}

template <class T>
template <auto Method>
RecordBuilder<T>& RecordBuilder<T>::Callable(std::string_view name) {
  _record._operations.push_back({std::string(name), [](void* object, const std::string& argument) {
                                   T& target = *static_cast<T*>(object);
                                   if constexpr (std::is_invocable_v<decltype(Method), T&>) {
                                     (target.*Method)();
                                   } else {
                                     (target.*Method)(argument);
                                   }
                                 }});
  return *this;
}

template <DescribedRecord T>
Type BuildRecordType() {
  Type type{TypeKind::Record, T::Description().Name(), sizeof(T)};
  type.Description = &T::Description;
  return type;
}

template <class Base, class... Members>
Family MakeFamily() {
  return Family({Family::Member{&Members::Description(), typeid(Members), [](void* pointer) {
                                  *static_cast<std::shared_ptr<Base>*>(pointer) = std::make_shared<Members>();
                                }}...});
}

}  // namespace Engine

#define ENGINE_FIELD(T, field) \
  ::Engine::Field{#field, &::Engine::TypeOf<decltype(T::field)>, offsetof(T, field)},

#define DESCRIBE_WITH(T, attributes, ...)                                                                   \
  const ::Engine::Record& T::Description() {                                                                \
    _Pragma("GCC diagnostic push") _Pragma("GCC diagnostic ignored \"-Winvalid-offsetof\"") using Self = T; \
    static const ::Engine::Record record =                                                                  \
        ::Engine::RecordBuilder<Self>(#T, {ENGINE_FOR_EACH(ENGINE_FIELD, Self, __VA_ARGS__)}) attributes;   \
    return record;                                                                                          \
    _Pragma("GCC diagnostic pop")                                                                           \
  }                                                                                                         \
  static_assert(true)

#define DESCRIBE(T, ...) DESCRIBE_WITH(T, , __VA_ARGS__)

// The members of `Base` that data may name: DESCRIBE_FAMILY(MapModifier, FogModifier, RainModifier)
#define DESCRIBE_FAMILY(Base, ...)                                                    \
  const ::Engine::Family& Base::Members() {                                           \
    static const ::Engine::Family family = ::Engine::MakeFamily<Base, __VA_ARGS__>(); \
    return family;                                                                    \
  }                                                                                   \
  static_assert(true)
