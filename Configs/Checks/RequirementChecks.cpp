#include <charconv>
#include <set>

#include "Configs/Checks/MapChecks.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

using enum ItemType;

// What each list may ask for.
struct RequirementList {
  std::string_view Name;
  ItemAmounts LockableConfig::*Member;
  std::vector<ItemType> Conditions;
  bool TakesResources;
};

const std::vector<RequirementList> Lists{{"ShowRequirements",
                                          &LockableConfig::ShowRequirements,
                                          {HeroLevel, Token, HexUnlocked, LockableObjectUnlocked, Teleport},
                                          false},
                                         {"UnlockPrice",
                                          &LockableConfig::UnlockPrice,
                                          {Token, HexUnlocked, LockableObjectUnlocked, Teleport},
                                          true},
                                         {"PlatformShowRequirements",
                                          &LockableConfig::PlatformShowRequirements,
                                          {HeroLevel, Token, HexUnlocked, LockableObjectUnlocked, Teleport},
                                          false},
                                         {"PlatformUnlockRequirements",
                                          &LockableConfig::PlatformUnlockRequirements,
                                          {HeroLevel, Token, HexUnlocked},
                                          false}};

bool IsObjectCondition(ItemType type) {
  return type == LockableObjectUnlocked || type == Teleport;
}

bool Contains(const std::vector<ItemType>& types, ItemType type) {
  return std::find(types.begin(), types.end(), type) != types.end();
}

bool MayAskFor(const RequirementList& list, ItemType type) {
  return Contains(list.Conditions, type) ||
         (list.TakesResources && StaticCaches::IsItem(StaticCaches::ResourceItems, type));
}

// What to write instead: the lists that take it, as in: ", but in PlatformUnlockRequirements".
std::string WhereElse(ItemType type) {
  std::string words;
  for (const RequirementList& list : Lists) {
    if (MayAskFor(list, type)) words += (words.empty() ? ", but in " : " or ") + std::string(list.Name);
  }
  if (words.empty()) return ": ask for goods of the backpack, like Wood, or in ShowRequirements for a Token";
  return words;
}

bool IsNumber(const std::string& text) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

bool HasObject(const MapConfig& map, ItemType type, int id) {
  const auto hasId = [&](const auto& object) { return object.FullIdTag.Id == std::to_string(id); };
  return type == Teleport ? std::any_of(map.Teleports.begin(), map.Teleports.end(), hasId)
                          : std::any_of(map.LockableObjects.begin(), map.LockableObjects.end(), hasId);
}

// Empty when the requirement can be met.
std::string FaultOf(const MapConfig& map, const ItemAmountSerializable& requirement) {
  if (requirement.ItemType == HexUnlocked) {
    const std::optional<HexCoords> hex = HexCoords::Parse(requirement.Data);
    return hex && map.GetHexConfig(*hex) ? "" : "Data must name a hex of the map, like \"3_-2\"";
  }
  if (requirement.ItemType == Token) return requirement.Data.empty() ? "Data must name the token" : "";
  if (IsObjectCondition(requirement.ItemType)) {
    return HasObject(map, requirement.ItemType, requirement.Amount)
               ? ""
               : "Amount must be the id of such an object on the map";
  }
  return requirement.Amount > 0 ? "" : "Amount must be more than 0";
}

void CheckList(const MapConfig& map, const std::string& place, const ItemAmounts& requirements,
               const RequirementList& list, Problems& problems) {
  std::set<ItemType> seen;
  for (const ItemAmountSerializable& requirement : requirements) {
    const ItemType type = requirement.ItemType;
    const std::string where = fmt::format("{}: {}: {}", place, list.Name, Engine::EnumName(type));
    if (!MayAskFor(list, type)) {
      problems.Add(where, "this cannot be asked for here{}", WhereElse(type));
    } else if (const std::string fault = FaultOf(map, requirement); !fault.empty()) {
      problems.Add(where, "{}", fault);
    } else if (!seen.insert(type).second && type != Token && !IsObjectCondition(type)) {
      problems.Add(where, "it can only be asked for once");
    }
  }
}

bool AsksForObjects(const ItemAmounts& requirements) {
  return std::any_of(requirements.begin(), requirements.end(),
                     [](const ItemAmountSerializable& item) { return IsObjectCondition(item.ItemType); });
}

// Conditions and generators find these objects by the number in their tag.
void CheckNumericIds(const MapConfig& map, Problems& problems) {
  bool isNeeded = false;
  VisitLockables(map, [&](const std::string&, const LockableConfig& lockable) {
    isNeeded = isNeeded || std::ranges::any_of(lockable.AllRequirements(),
                                               [](const ItemAmounts* list) { return AsksForObjects(*list); });
  });
  for (const LockableObjectConfig& object : map.LockableObjects) {
    isNeeded = isNeeded || object.DepositGenerator.has_value();
  }
  if (!isNeeded) return;
  VisitLockables(map, [&](const std::string& place, const LockableConfig& lockable) {
    if (lockable.FullIdTag.ObjectType != ObjectType::Hex && !IsNumber(lockable.FullIdTag.Id)) {
      problems.Add(place, "FullIdTag.Id must be a number on a map where others ask for such objects");
    }
  });
}

// A platform tells the hero which level and which land it waits for, but has no words for a token or an
// object.
void CheckHints(const std::string& place, const LockableConfig& lockable, Problems& problems) {
  ItemAmounts asked = lockable.PlatformUnlockRequirements;
  if (lockable.HasPlatform())
    asked.insert(asked.end(), lockable.UnlockPrice.begin(), lockable.UnlockPrice.end());
  for (const ItemAmountSerializable& item : asked) {
    if (item.ItemType == Token || IsObjectCondition(item.ItemType))
      problems.Add(place, "who lacks the {} would get no hint: put it into PlatformShowRequirements",
                   Engine::EnumName(item.ItemType));
  }
}

// They stand above each other. With more of them the highest would reach the quest, and all disappear.
void CheckGoods(const std::string& place, const LockableConfig& lockable, Problems& problems) {
  constexpr int Most = 6;
  const auto isGoods = [](const ItemAmountSerializable& item) {
    return StaticCaches::IsItem(StaticCaches::ResourceItems, item.ItemType);
  };
  if (std::ranges::count_if(lockable.UnlockPrice, isGoods) > Most)
    problems.Add(place, "UnlockPrice: a platform has room for {} kinds of goods", Most);
}

}  // namespace

void CheckRequirements(const MapConfig& map, Problems& problems) {
  VisitLockables(map, [&](const std::string& place, const LockableConfig& lockable) {
    for (const RequirementList& list : Lists) {
      CheckList(map, place, lockable.*list.Member, list, problems);
    }
    if (lockable.FullIdTag.ObjectType != ObjectType::Teleport && AsksForObjects(lockable.UnlockPrice)) {
      problems.Add(place, "UnlockPrice: only teleports open with other objects");
    }
    CheckHints(place, lockable, problems);
    CheckGoods(place, lockable, problems);
  });
  for (const MapChestConfig& chest : map.Chests) {
    RequirementList list = Lists.front();
    list.Name = "HexShowRequirements";
    CheckList(map, PlaceOf(map, "chest", chest), chest.HexShowRequirements, list, problems);
  }
  CheckNumericIds(map, problems);
}

}  // namespace Varnholt::Common
