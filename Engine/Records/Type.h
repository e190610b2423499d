#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "Engine/Core/Color.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Core/OrderedMap.h"
#include "Engine/Core/Ref.h"
#include "Engine/Core/TypeName.h"
#include "Engine/Records/Enum.h"
#include "Engine/Records/ObjectId.h"

namespace Engine {

class Record;
struct Type;

enum class TypeKind {
  Bool,
  Int16,
  Int32,
  Int64,
  Float,
  Double,
  String,
  Enum,
  DateTime,
  TimeSpan,
  ObjectId,
  Vector2,
  Vector3,
  Color,
  Record,
  // One value or none: std::optional, or a pointer to a record or to a member of a family.
  Optional,
  List,
  Map,
  // Ref to a scene object or component of the same prefab.
  Reference,
  // AssetRef: something loaded by key.
  Asset,
  // A class with a notation of its own: `std::string ToText() const` and `static T FromText(const
  // std::string&)`.
  Text,
};

// The members of a base type that data may name. Nothing else is ever created from data.
class Family {
 public:
  struct Member {
    const Record* Description;
    std::type_index Class;
    // Puts a new member into a std::shared_ptr to the base type.
    void (*Create)(void* pointerToBase);
  };

  Family(std::vector<Member> members) : _members(std::move(members)) {}

  const std::vector<Member>& Members() const { return _members; }
  // Their names for a reader: "FogModifier, RainModifier".
  std::string List() const;
  const Member* Find(std::string_view name) const;
  const Member* Find(std::type_index type) const;

 private:
  std::vector<Member> _members;
};

struct ListOperations {
  size_t (*Count)(const void* list);
  void* (*At)(void* list, size_t index);
  void (*Clear)(void* list);
  // Gives the new last element.
  void* (*Append)(void* list);
};

struct MapOperations {
  size_t (*Count)(const void* map);
  void (*Visit)(const void* map, void* context,
                void (*visit)(void* context, const void* key, const void* value));
  void (*Clear)(void* map);
  // Gives the value of the key, new if need be.
  void* (*Insert)(void* map, const void* key);
};

struct OptionalOperations {
  // The value, as the whole object that it belongs to. Null for none.
  void* (*Get)(const void* optional);
  void (*Clear)(void* optional);
  // `member` is null unless the element is a family.
  void* (*Create)(void* optional, const Family::Member* member);
  // Which member of the family the present object is. Null unless the element is a family.
  const Family::Member* (*Member)(const void* optional);
};

struct ReferenceOperations {
  // False when the target is of another class.
  bool (*Assign)(void* reference, Referable* target);
  Referable* (*Get)(const void* reference);
};

struct TextOperations {
  std::string (*Print)(const void* value);
  // Throws when the text is wrong.
  void (*Parse)(void* value, const std::string& text);
};

// What a codec needs to know to walk over a value.
struct Type {
  TypeKind Kind;
  std::string Name;
  size_t Size;
  // The type of the elements of a list, map or optional.
  const Type& (*Element)() = nullptr;
  const Type& (*Key)() = nullptr;
  const EnumNames* Names = nullptr;
  const Engine::Record& (*Description)() = nullptr;
  const Engine::Family& (*Members)() = nullptr;
  ListOperations List{};
  MapOperations Map{};
  OptionalOperations Optional{};
  ReferenceOperations Reference{};
  TextOperations Text{};
  void (*Copy)(void* copy, const void* original) = nullptr;
};

template <class T>
concept DescribedRecord = requires {
  { T::Description() } -> std::same_as<const Record&>;
};

// A base type with `static const Engine::Family& Members()`.
template <class T>
concept DescribedFamily = requires {
  { T::Members() } -> std::same_as<const Family&>;
};

// Specialize for kinds of values that a module brings along.
template <class T>
struct TypeBuilder;

template <class T>
const Type& TypeOf() {
  static const Type type = [] {
    Type built = TypeBuilder<T>::Build();
    built.Copy = [](void* copy, const void* original) {
      *static_cast<T*>(copy) = *static_cast<const T*>(original);
    };
    return built;
  }();
  return type;
}

#define ENGINE_PLAIN_TYPE(T, kind)                                     \
  template <>                                                          \
  struct TypeBuilder<T> {                                              \
    static Type Build() { return {TypeKind::kind, #kind, sizeof(T)}; } \
  }
ENGINE_PLAIN_TYPE(bool, Bool);
ENGINE_PLAIN_TYPE(int16_t, Int16);
ENGINE_PLAIN_TYPE(int32_t, Int32);
ENGINE_PLAIN_TYPE(int64_t, Int64);
ENGINE_PLAIN_TYPE(float, Float);
ENGINE_PLAIN_TYPE(double, Double);
ENGINE_PLAIN_TYPE(std::string, String);
ENGINE_PLAIN_TYPE(DateTime, DateTime);
ENGINE_PLAIN_TYPE(TimeSpan, TimeSpan);
ENGINE_PLAIN_TYPE(ObjectId, ObjectId);
ENGINE_PLAIN_TYPE(glm::vec2, Vector2);
ENGINE_PLAIN_TYPE(glm::vec3, Vector3);
ENGINE_PLAIN_TYPE(Color, Color);
#undef ENGINE_PLAIN_TYPE

template <DescribedEnum E>
struct TypeBuilder<E> {
  static Type Build() {
    static_assert(sizeof(E) == sizeof(int32_t));
    return {TypeKind::Enum, NamesOf<E>().Type(), sizeof(E), nullptr, nullptr, &NamesOf<E>()};
  }
};

// In Record.h.
template <DescribedRecord T>
Type BuildRecordType();

template <DescribedRecord T>
struct TypeBuilder<T> {
  static Type Build() { return BuildRecordType<T>(); }
};

template <class T>
requires requires(const T& value, const std::string& text) {
  { value.ToText() } -> std::same_as<std::string>;
  { T::FromText(text) } -> std::same_as<T>;
}
struct TypeBuilder<T> {
  static Type Build() {
    Type type{TypeKind::Text, "Text", sizeof(T)};
    type.Text = {
        [](const void* value) { return static_cast<const T*>(value)->ToText(); },
        [](void* value, const std::string& text) { *static_cast<T*>(value) = T::FromText(text); },
    };
    return type;
  }
};

template <class T>
struct TypeBuilder<std::vector<T>> {
  using List = std::vector<T>;
  static Type Build() {
    Type type{TypeKind::List, "List", sizeof(List), &TypeOf<T>};
    type.List = {
        [](const void* list) { return static_cast<const List*>(list)->size(); },
        [](void* list, size_t index) -> void* { return &(*static_cast<List*>(list))[index]; },
        [](void* list) { static_cast<List*>(list)->clear(); },
        [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); },
    };
    return type;
  }
};

template <class Map>
struct MapTypeBuilder {
  static Type Build() {
    Type type{TypeKind::Map, "Map", sizeof(Map), &TypeOf<typename Map::mapped_type>,
              &TypeOf<typename Map::key_type>};
    type.Map = {
        [](const void* map) { return static_cast<const Map*>(map)->size(); },
        [](const void* map, void* context, void (*visit)(void*, const void*, const void*)) {
          for (const auto& [key, value] : *static_cast<const Map*>(map)) visit(context, &key, &value);
        },
        [](void* map) { static_cast<Map*>(map)->clear(); },
        [](void* map, const void* key) -> void* {
          return &(*static_cast<Map*>(map))[*static_cast<const typename Map::key_type*>(key)];
        },
    };
    return type;
  }
};
template <class K, class V>
struct TypeBuilder<std::map<K, V>> : MapTypeBuilder<std::map<K, V>> {};
template <class K, class V>
struct TypeBuilder<std::unordered_map<K, V>> : MapTypeBuilder<std::unordered_map<K, V>> {};
template <class K, class V>
struct TypeBuilder<OrderedMap<K, V>> : MapTypeBuilder<OrderedMap<K, V>> {};

template <class T>
struct TypeBuilder<std::optional<T>> {
  using Value = std::optional<T>;
  static Type Build() {
    Type type{TypeKind::Optional, "Optional", sizeof(Value), &TypeOf<T>};
    type.Optional = {
        [](const void* value) -> void* {
          const Value& optional = *static_cast<const Value*>(value);
          return optional ? const_cast<T*>(&*optional) : nullptr;
        },
        [](void* value) { static_cast<Value*>(value)->reset(); },
        [](void* value, const Family::Member*) -> void* { return &static_cast<Value*>(value)->emplace(); },
        [](const void*) -> const Family::Member* { return nullptr; },
    };
    return type;
  }
};

template <class T>
struct TypeBuilder<std::shared_ptr<T>> {
  using Pointer = std::shared_ptr<T>;
  using Object = std::remove_const_t<T>;

  static Type Build() {
    Type type{TypeKind::Optional, "Pointer", sizeof(Pointer)};
    if constexpr (DescribedFamily<Object>) {
      type.Members = &Object::Members;
      type.Optional.Create = [](void* pointer, const Family::Member* member) -> void* {
        std::shared_ptr<Object> created;
        member->Create(&created);
        void* const whole = dynamic_cast<void*>(created.get());
        *static_cast<Pointer*>(pointer) = std::move(created);
        return whole;
      };
      type.Optional.Member = [](const void* pointer) -> const Family::Member* {
        const T* const object = static_cast<const Pointer*>(pointer)->get();
        return object ? Object::Members().Find(std::type_index(typeid(*object))) : nullptr;
      };
      type.Optional.Get = [](const void* pointer) -> void* {
        return const_cast<void*>(dynamic_cast<const void*>(static_cast<const Pointer*>(pointer)->get()));
      };
    } else {
      type.Element = &TypeOf<Object>;
      type.Optional.Create = [](void* pointer, const Family::Member*) -> void* {
        std::shared_ptr<Object> created = std::make_shared<Object>();
        void* const object = created.get();
        *static_cast<Pointer*>(pointer) = std::move(created);
        return object;
      };
      type.Optional.Member = [](const void*) -> const Family::Member* { return nullptr; };
      type.Optional.Get = [](const void* pointer) -> void* {
        return const_cast<Object*>(static_cast<const Pointer*>(pointer)->get());
      };
    }
    type.Optional.Clear = [](void* pointer) { static_cast<Pointer*>(pointer)->reset(); };
    return type;
  }
};

template <class T>
struct TypeBuilder<Ref<T>> {
  static Type Build() {
    Type type{TypeKind::Reference, ShortTypeName(typeid(T)), sizeof(Ref<T>)};
    type.Reference = {
        [](void* reference, Referable* target) {
          T* const fitting = dynamic_cast<T*>(target);
          *static_cast<Ref<T>*>(reference) = fitting;
          return fitting != nullptr;
        },
        [](const void* reference) -> Referable* { return static_cast<const Ref<T>*>(reference)->Get(); },
    };
    return type;
  }
};

}  // namespace Engine
