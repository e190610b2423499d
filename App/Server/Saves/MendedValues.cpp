#include "App/Server/Saves/MendedValues.h"

#include <algorithm>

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

// Whatever record they stand in.
constexpr Range Ranges[] = {
    {"EntityId", Unset, Billion},
    {"LockableEntityId", Unset, Billion},
    {"ParentEntityId", Unset, Billion},
    {"ProducerEntityId", Unset, Billion},
    {"LastAvailableEntityId", 0, Billion},
    {"QuestIdx", 0, 9999},
    {"SubQuestIdx", -1, 9999},
    {"Idx", -1, 99999},
    {"ProgressPoints", 0, Billion},
    // Amounts in inventories.
    {"v", 0, Billion},
    {"Item1", 0, Billion},
    {"Item2", 0, Billion},
};

// All other times tell when something began.
constexpr std::string_view TimesToCome[] = {
    "RewardTime", "RefreshTime", "AdsViewTime", "TargetTime", "SubscriptionExpireDate", "SaveDate"};
constexpr std::string_view LocalTimes[] = {"AdvanceDayTime"};

bool IsSenseless(const Engine::JsonValue::Member& member) {
  const std::optional<double> number = member.second.Number();
  if (!number) return false;
  const Range* const range = std::ranges::find(Ranges, member.first, &Range::Member);
  if (range == std::end(Ranges) || (*number >= range->Least && *number <= range->Most)) return false;
  Common::EngineLoggerUtils::Warning("MendValues", "{} cannot be {}", member.first, *number);
  return true;
}

void MendTime(Engine::JsonValue::Member& member, const Engine::Clock& clock) {
  auto* const time = member.second.As<Engine::DateTime>();
  if (!time || std::ranges::count(TimesToCome, member.first) > 0) return;
  const bool isLocal = std::ranges::count(LocalTimes, member.first) > 0;
  *time = std::min(*time, isLocal ? clock.Now() : clock.UtcNow());
}

}  // namespace

void MendValues(Engine::JsonValue& document, const Engine::Clock& clock) {
  if (auto* const members = document.As<Engine::JsonValue::Object>()) {
    std::erase_if(*members, IsSenseless);
    for (Engine::JsonValue::Member& member : *members) {
      MendTime(member, clock);
      MendValues(member.second, clock);
    }
  } else if (auto* const list = document.As<Engine::JsonValue::List>()) {
    for (Engine::JsonValue& element : *list) MendValues(element, clock);
  }
}

}  // namespace Varnholt::Server
