#include "App/Server/Saves/SaveHistory.h"

#include <fmt/core.h>

#include <algorithm>
#include <random>

#include "App/Server/Saves/MendedValues.h"
#include "Engine/Records/Json.h"
#include "Engine/Storage/DocumentStore.h"

namespace Varnholt::Server {
namespace {

using Common::StretchesSerializable;

// Older names are forgotten. A device that has missed so many starts of the game on others asks its player
// once too often.
constexpr size_t MostNames = 500;

template <class History>
auto Find(History& history, const std::string& name) {
  return std::ranges::find(history, name, &StretchesSerializable::k);
}

void Count(SaveHistory& history, const std::string& name) {
  StretchesSerializable newest{name};
  if (const auto known = Find(history, name); known != history.end()) {
    newest = *known;
    history.erase(known);
  }
  ++newest.v;
  history.push_back(std::move(newest));
  if (history.size() > MostNames) history.erase(history.begin(), history.end() - MostNames);
}

}  // namespace

std::string MakeStretchName() {
  std::random_device chance;
  return fmt::format("{:06x}{:06x}", chance() & 0xFFFFFF, chance() & 0xFFFFFF);
}

void GoOn(Common::PlayerSerializable& player, const std::string& name, bool isIdle) {
  if (!isIdle) {
    player.IdleSince.reset();
  } else if (!player.IdleSince) {
    const StretchesSerializable* last = player.Stretches.empty() ? nullptr : &player.Stretches.back();
    // Whoever knows the save as it was before a loss has all of it.
    if (!player.LostAfter.empty()) last = &player.LostAfter.front();
    if (last && !last->k.empty()) player.IdleSince = *last;
  }
  player.LostAfter.clear();
  Count(player.Stretches, name);
}

void Join(SaveHistory& history, const SaveHistory& other) {
  for (const StretchesSerializable& stretches : other) {
    if (const auto known = Find(history, stretches.k); known != history.end()) {
      known->v = std::max(known->v, stretches.v);
    } else {
      history.push_back(stretches);
    }
  }
}

bool Contains(const SaveHistory& save, const SaveHistory& other) {
  // Equal histories contain each other, even if they make no sense because somebody else has written them.
  if (other.empty() || save == other) return true;
  const auto known = Find(save, other.back().k);
  return known != save.end() && known->v >= other.back().v;
}

int64_t CountPlayBeyond(const SaveHistory& save, const SaveHistory& other) {
  int64_t count = 0;
  for (auto stretches = save.rbegin(); stretches != save.rend(); ++stretches) {
    const auto known = Find(other, stretches->k);
    if (known != other.end()) return count + std::max(0, stretches->v - known->v);
    count += stretches->v;
  }
  return count;
}

void LoseProgress(Common::PlayerSerializable& player) {
  player.LostAfter.push_back(player.Stretches.empty() ? StretchesSerializable{} : player.Stretches.back());
  player.UntoldDamage = Common::SaveDamage::Restored;
}

void LoseRecords(Common::PlayerSerializable& player) {
  LoseProgress(player);
  player.UntoldDamage = Common::SaveDamage::Incomplete;
  player.LacksRecords = true;
  player.IdleSince.reset();
  player.Stretches.clear();
  Count(player.Stretches, MakeStretchName());
}

void ChangeHistory(Engine::JsonValue& document, const Engine::Clock& clock,
                   const std::function<void(Common::PlayerSerializable& player)>& change) {
  Common::PlayerSerializable player;
  MendValues(document, clock);
  Engine::DocumentStore::Read(document, player);
  change(player);
  const Engine::JsonValue changed = Engine::ToJson(player, Engine::JsonForm::Document);
  for (const char* const member : {"Stretches", "IdleSince", "LacksRecords", "LostAfter", "UntoldDamage"})
    document[member] = *changed.Find(member);
}

}  // namespace Varnholt::Server
