/*
 * Helps whoever mistyped a name by ranking the known names by edit distance. NeedMember looks up
 * an enum member and, on failure, throws an error that ends with the nearest names.
 */
#include "Engine/Records/NearestNames.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <cctype>
#include <stdexcept>

namespace Engine {
namespace {

// What was left out counts less than what is wrong: "Mushroom" means MushroomMonster rather than Machine.
constexpr int Missing = 1, Wrong = 2;

// The least that turns one into the other.
int DistanceOf(std::string_view written, std::string_view name) {
  const auto isSame = [](unsigned char one, unsigned char other) {
    return std::tolower(one) == std::tolower(other);
  };
  // costs[i] is the price of turning the letters read so far into the first i letters of the name.
  // "Rt" to "Rat" costs 1, "Raat" to "Rat" costs 2. "Mushroom" is 7 from MushroomMonster and 12
  // from Machine.
  std::vector<int> costs(name.size() + 1);
  for (size_t i = 0; i < costs.size(); ++i) costs[i] = static_cast<int>(i) * Missing;
  for (const char letter : written) {
    int diagonal = costs[0];
    costs[0] += Wrong;
    for (size_t i = 0; i < name.size(); ++i) {
      const int replaced = diagonal + (isSame(letter, name[i]) ? 0 : Wrong);
      // Keeps the previous row's value before it is overwritten: it prices dropping the letter now
      // and replacing one in the next step.
      diagonal = costs[i + 1];
      costs[i + 1] = std::min({replaced, diagonal + Wrong, costs[i] + Missing});
    }
  }
  return costs.back();
}

}  // namespace

std::vector<std::string> NearestNames(std::string_view wrong, std::vector<std::string> names) {
  constexpr size_t Most = 3;
  // Stable, so names at the same distance keep the order they came in.
  std::ranges::stable_sort(names, {}, [&](const std::string& name) { return DistanceOf(wrong, name); });
  names.resize(std::min(names.size(), Most));
  return names;
}

std::string TellNearestNames(std::string_view wrong, std::vector<std::string> names) {
  if (names.empty()) return {};
  return fmt::format("; the nearest are {}", fmt::join(NearestNames(wrong, std::move(names)), ", "));
}

int64_t NeedMember(const EnumNames& members, std::string_view name) {
  if (const std::optional<int64_t> value = members.Value(name)) return *value;
  std::vector<std::string> names;
  for (const EnumNames::Member& member : members.Members()) names.push_back(member.Name);
  throw std::runtime_error(
      fmt::format("{} has no member {}{}", members.Type(), name, TellNearestNames(name, std::move(names))));
}

}  // namespace Engine
