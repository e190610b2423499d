/*
 * Finds fields, operations and family members by linear search. The first match wins, and the
 * pointers lead into the record's or family's own vectors. A failed search gives null, except in
 * Get, which throws.
 */
#include "Engine/Records/Record.h"

#include <fmt/core.h>

#include <stdexcept>

namespace Engine {
namespace {

template <class Items, class Matches>
auto* FindIn(Items& items, const Matches& matches) {
  const auto found = std::find_if(items.begin(), items.end(), matches);
  return found != items.end() ? &*found : nullptr;
}

}  // namespace

std::string DesignNameOf(std::string_view fieldName) {
  std::string name(fieldName.substr(fieldName.starts_with('_') ? 1 : 0));
  // Only ASCII letters are raised. For an empty name, name[0] is the terminating null, which stays
  // as it is.
  if (name[0] >= 'a' && name[0] <= 'z') name[0] += 'A' - 'a';
  return name;
}

std::string Family::List() const {
  std::string names;
  for (const Member& member : _members) names += (names.empty() ? "" : ", ") + member.Description->FullName();
  return names;
}

const Family::Member* Family::Find(std::string_view name) const {
  return FindIn(_members, [&](const Member& member) { return member.Description->IsCalled(name); });
}

// Matches the exact class; a class derived from a member is not found.
const Family::Member* Family::Find(std::type_index type) const {
  return FindIn(_members, [&](const Member& member) { return member.Class == type; });
}

bool Record::IsCalled(std::string_view name) const {
  // Without a comma, find gives npos and the whole name stays.
  name = name.substr(0, name.find(','));
  return name == Name() || name == FullName();
}

const Field* Record::Find(std::string_view name) const {
  return FindIn(_fields, [&](const Field& field) { return field.Name == name; });
}

const Record::Operation* Record::FindOperation(std::string_view name) const {
  return FindIn(_operations, [&](const Operation& operation) { return operation.Name == name; });
}

// Fields of a base are found only once Inherits has added them, so it has to come earlier in the
// chain than attributes for them.
Field& Record::Get(std::string_view name) {
  if (const Field* field = Find(name)) return const_cast<Field&>(*field);
  throw std::logic_error(fmt::format("{} describes a field {} that it does not list", _name, name));
}

}  // namespace Engine
