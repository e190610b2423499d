/*
 * Looks up and changes the members and elements of a JsonValue. Reading from the wrong kind gives
 * null, false or an empty container, while operator[] and Append turn a null into the container
 * they need and throw std::bad_variant_access for other wrong kinds.
 */
#include "Engine/Records/JsonValue.h"

#include <algorithm>

namespace Engine {
namespace {

template <class Members>
auto* FindMember(Members& members, std::string_view name) {
  const auto found = std::find_if(members.rbegin(), members.rend(),
                                  [&](const JsonValue::Member& member) { return member.first == name; });
  return found != members.rend() ? &found->second : nullptr;
}

}  // namespace

std::optional<double> JsonValue::Number() const {
  // Integers beyond 2^53 may be rounded here.
  if (const int64_t* const integer = As<int64_t>()) return static_cast<double>(*integer);
  if (const double* const number = As<double>()) return *number;
  return std::nullopt;
}

const JsonValue::List& JsonValue::Elements() const {
  // Static, so that the returned reference outlives the call.
  static const List none;
  const List* const list = As<List>();
  return list ? *list : none;
}

const JsonValue::Object& JsonValue::Members() const {
  static const Object none;
  const Object* const object = As<Object>();
  return object ? *object : none;
}

const JsonValue* JsonValue::Find(std::string_view name) const {
  return FindMember(Members(), name);
}

JsonValue* JsonValue::Find(std::string_view name) {
  Object* const members = As<Object>();
  return members ? FindMember(*members, name) : nullptr;
}

JsonValue& JsonValue::operator[](std::string_view name) {
  // Only _data changes, so Line keeps its number.
  if (IsNull()) _data = Object{};
  if (JsonValue* const value = Find(name)) return *value;
  // The reference holds until the object gets another new member, which may move the vector's
  // contents.
  return std::get<Object>(_data).emplace_back(name, JsonValue()).second;
}

bool JsonValue::Remove(std::string_view name) {
  Object* const members = As<Object>();
  // Erases duplicates too; an earlier one would otherwise turn up in Find.
  return members && std::erase_if(*members, [&](const Member& member) { return member.first == name; }) > 0;
}

JsonValue& JsonValue::Append(JsonValue value) {
  if (IsNull()) _data = List{};
  return std::get<List>(_data).emplace_back(std::move(value));
}

}  // namespace Engine
