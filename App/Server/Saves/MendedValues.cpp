#include "App/Server/Saves/MendedValues.h"

#include <algorithm>

#include "App/Common/Items/Inventory.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/Constants.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {
namespace {

using Common::Unset;

constexpr double Billion = 1e9;

struct Range {
  std::string_view Member;
  double Least, Most;
};

// What a member of this name can be, in whatever record.
constexpr Range Ranges[] = {
    {"EntityId", Unset, Billion},
    {"LockableEntityId", Unset, Billion},
    {"ParentEntityId", Unset, Billion},
    {"ProducerEntityId", Unset, Billion},
    {"LastAvailableEntityId", 0, Billion},
    {"QuestIdx", 0, 9999},
    {"SubQuestIdx", -1, 9999},
    {"Idx", 0, 99999},
    {"ProgressPoints", 0, Billion},
    {"RestartAmount", 0, 9999},
    // The value of a bonus, which may also take something away.
    {"Value", -Billion, Billion},
    // Amounts in inventories and in all other lists of names with numbers.
    {"v", 0, Common::Inventory::MostOfAKind},
    {"Item1", 0, Common::Inventory::MostOfAKind},
    {"Item2", 0, Common::Inventory::MostOfAKind},
};

// Times that may lie in the future; all others tell when something began. The last paid day of a membership
// may, too: somebody whose clock was ahead has collected days early, and must not get them twice.
constexpr std::string_view TimesToCome[] = {"RewardTime",
                                            "RefreshTime",
                                            "AdsViewTime",
                                            "TargetTime",
                                            "SubscriptionExpireDate",
                                            "DailyRewardReceivedLastTimeDate",
                                            "SaveDate"};
constexpr std::string_view LocalTimes[] = {"AdvanceDayTime"};

bool IsSenseless(std::string_view name, const Engine::JsonValue& value) {
  const std::optional<double> number = value.Number();
  if (!number) return false;
  const Range* const range = std::ranges::find(Ranges, name, &Range::Member);
  if (range == std::end(Ranges) || (*number >= range->Least && *number <= range->Most)) return false;
  Common::EngineLoggerUtils::Warning("MendValues", "{} cannot be {}", name, *number);
  return true;
}

// The first saves that had a history listed it in no order, which tells nothing.
bool IsUnordered(std::string_view name, const Engine::JsonValue& value) {
  return name == "Stretches" && value.As<Engine::JsonValue::Object>();
}

bool MendTime(Engine::JsonValue::Member& member, const Engine::Clock& clock) {
  auto* const time = member.second.As<Engine::DateTime>();
  if (!time || std::ranges::count(TimesToCome, member.first) > 0) return false;
  const bool isLocal = std::ranges::count(LocalTimes, member.first) > 0;
  const Engine::DateTime now = isLocal ? clock.Now() : clock.UtcNow();
  if (*time <= now) return false;
  Common::EngineLoggerUtils::Warning(
      "MendValues", "{} lay ahead: a wrong clock wrote it, or TimesToCome lacks its name", member.first);
  *time = now;
  return true;
}

bool Mend(Engine::JsonValue& value, const Engine::Clock& clock) {
  bool isMended = false;
  if (auto* const members = value.As<Engine::JsonValue::Object>()) {
    isMended = std::erase_if(*members, [&](const Engine::JsonValue::Member& member) {
                 return IsSenseless(member.first, member.second) || IsUnordered(member.first, member.second);
               }) > 0;
    for (Engine::JsonValue::Member& member : *members) {
      isMended |= MendTime(member, clock);
      isMended |= Mend(member.second, clock);
    }
  } else if (auto* const list = value.As<Engine::JsonValue::List>()) {
    for (Engine::JsonValue& element : *list) isMended |= Mend(element, clock);
  }
  return isMended;
}

}  // namespace

bool MendValues(Engine::JsonValue& document, const Engine::Clock& clock) {
  return Mend(document, clock);
}

}  // namespace Varnholt::Server
