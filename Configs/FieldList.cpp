#include "Configs/FieldList.h"

#include <fmt/core.h>

#include <set>

#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Engine/Records/NearestNames.h"
#include "Engine/Scene/ComponentClass.h"
#include "Settings/GameSettings.h"

namespace Varnholt::Common {
namespace {

using Engine::Type;
using Engine::TypeKind;

std::string InWords(const Type& type) {
  switch (type.Kind) {
    case TypeKind::Bool: return "true or false";
    case TypeKind::Int16:
    case TypeKind::Int32:
    case TypeKind::Int64: return "whole number";
    case TypeKind::Float:
    case TypeKind::Double: return "number";
    case TypeKind::String:
    case TypeKind::Text: return "text";
    case TypeKind::DateTime: return "date";
    case TypeKind::TimeSpan: return "seconds";
    case TypeKind::ObjectId: return "object id";
    case TypeKind::Vector2: return "[x, y]";
    case TypeKind::Vector3: return "[x, y, z]";
    case TypeKind::Color: return "colour";
    case TypeKind::Enum:
    case TypeKind::Record: return type.Name;
    case TypeKind::Optional:
      return type.Members ? "one with its type: " + type.Members().List() : InWords(type.Element());
    case TypeKind::List: return "list of " + InWords(type.Element());
    case TypeKind::Map: return fmt::format("{} for each {}", InWords(type.Element()), InWords(type.Key()));
    case TypeKind::Reference: return "path of a node with " + type.Name;
    case TypeKind::Asset: return "key of a " + type.Name;
  }
  return "";
}

// All that a record leads to.
class Things {
 public:
  void Add(const Engine::Record& record) {
    if (!_records.emplace(record.Name(), &record).second) return;
    for (const Engine::Field& field : record.Fields()) Add(field.ValueType());
  }

  const std::map<std::string, const Engine::Record*>& Records() const { return _records; }
  const std::map<std::string, const Engine::EnumNames*>& Enums() const { return _enums; }

 private:
  void Add(const Type& type) {
    if (type.Names) _enums.emplace(type.Name, type.Names);
    if (type.Description) Add(type.Description());
    if (type.Element) Add(type.Element());
    if (type.Key) Add(type.Key());
    if (!type.Members) return;
    for (const Engine::Family::Member& member : type.Members().Members()) Add(*member.Description);
  }

  std::map<std::string, const Engine::Record*> _records;
  std::map<std::string, const Engine::EnumNames*> _enums;
};

const Things& DesignData() {
  static const Things things = [] {
    Things all;
    for (const Engine::Record* const file :
         {&GameConfig::Description(), &MapConfig::Description(), &ScenarioConfig::Description(),
          &TileRegistry::Description(), &GameSettings::Description()}) {
      all.Add(*file);
    }
    return all;
  }();
  return things;
}

using Enums = std::map<std::string, const Engine::EnumNames*>;

void FindEnums(const Type& type, Enums& enums) {
  if (type.Names) enums.emplace(type.Name, type.Names);
  if (type.Element) FindEnums(type.Element(), enums);
  if (type.Key) FindEnums(type.Key(), enums);
}

std::string LimitsOf(const Engine::Field& field) {
  const std::string count = field.Count.InWords(), numbers = field.Limits.InWords();
  return (count.empty() ? "" : fmt::format(", {} of them", count)) + (numbers.empty() ? "" : ", " + numbers);
}

// Collects the enums that the fields hold, because several things may hold the same one.
std::string Describe(const Engine::Record& record, Enums& enums) {
  std::string text = record.Name() + "\n";
  for (const Engine::Field& field : record.Fields()) {
    text += fmt::format("  {:<28} {}{}\n", field.DesignName, InWords(field.ValueType()), LimitsOf(field));
    FindEnums(field.ValueType(), enums);
  }
  return text;
}

}  // namespace

std::string ListFields(std::string_view name) {
  std::string text;
  Enums enums;
  for (const std::string& candidate : {std::string(name), fmt::format("{}Config", name)}) {
    for (const auto& [key, record] : DesignData().Records()) {
      if (record->IsCalled(candidate)) text += Describe(*record, enums);
    }
    const auto members = DesignData().Enums().find(candidate);
    if (members != DesignData().Enums().end()) enums.insert(*members);
  }
  if (const Engine::ComponentClass* const component = Engine::ComponentClass::Find(name))
    text += Describe(component->Description(), enums);
  for (const auto& [type, members] : enums) text += fmt::format("{}: {}\n", type, members->List());
  return text;
}

std::string ListNearestNames(std::string_view wrong) {
  std::set<std::string> names;
  for (const auto& [name, record] : DesignData().Records()) {
    const std::string& full = record->FullName();
    // "Monster" is enough for MonsterConfig.
    names.insert(full.ends_with("Config") ? full.substr(0, full.size() - 6) : full);
  }
  for (const auto& [name, members] : DesignData().Enums()) names.insert(name);
  std::string nearest;
  for (const std::string& name : Engine::NearestNames(wrong, {names.begin(), names.end()}))
    nearest += name + "\n";
  return nearest;
}

}  // namespace Varnholt::Common
