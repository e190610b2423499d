#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Engine {

// The names of an enum's members in order of declaration.
class EnumNames {
 public:
  struct Member {
    std::string Name;
    int64_t Value;
  };

  // `members` is the text between the braces of the declaration. Values may be whole numbers, `1 << n`, names
  // declared before, or these joined by `|`.
  EnumNames(std::string_view type, std::string_view members);

  const std::string& Type() const { return _type; }
  const std::vector<Member>& Members() const { return _members; }
  // Their names for a reader: "Water, Bridge, Spoilage".
  std::string List() const;
  // A value without a name gives its number.
  std::string Name(int64_t value) const;
  // Also understands the number that Name() gives for a value without a name.
  std::optional<int64_t> Value(std::string_view name) const;

 private:
  std::string _type;
  std::vector<Member> _members;
};

template <class E>
concept DescribedEnum = std::is_enum_v<E> && requires(E value) {
  { DescribeEnum(value) } -> std::same_as<const EnumNames&>;
};

template <DescribedEnum E>
const EnumNames& NamesOf() {
  return DescribeEnum(E{});
}

template <DescribedEnum E>
std::string EnumName(E value) {
  return DescribeEnum(value).Name(static_cast<int64_t>(value));
}

template <DescribedEnum E>
std::optional<E> EnumValue(std::string_view name) {
  const std::optional<int64_t> value = DescribeEnum(E{}).Value(name);
  if (!value) return std::nullopt;
  return static_cast<E>(*value);
}

}  // namespace Engine

// Declares `enum class Type` together with the names of its members:
//
//   DESCRIBED_ENUM(HexHidingType, Water = 0, Bridge, Spoilage = 5);
//
// Inside a class, write DESCRIBED_INNER_ENUM.
#define DESCRIBED_ENUM(Type, ...) ENGINE_ENUM(inline, Type, __VA_ARGS__)
#define DESCRIBED_INNER_ENUM(Type, ...) ENGINE_ENUM(friend, Type, __VA_ARGS__)

#define ENGINE_ENUM(specifier, Type, ...)                        \
  enum class Type : int32_t { __VA_ARGS__ };                     \
  specifier const ::Engine::EnumNames& DescribeEnum(Type) {      \
    static const ::Engine::EnumNames names(#Type, #__VA_ARGS__); \
    return names;                                                \
  }                                                              \
  static_assert(true)
