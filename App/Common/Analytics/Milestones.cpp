/*
 * Answers whether a count, a quest number or a map hex is on a fixed list, so that a caller can
 * decide about an analytics event. The three questions share one linear search and keep no state,
 * so the same milestone answers true however often it is asked.
 */
#include "App/Common/Analytics/Milestones.h"

#include <algorithm>
#include <map>
#include <vector>

namespace Varnholt::Common::Milestones {
namespace {

constexpr int AdsCounts[] = {1, 5, 10, 25, 50};
constexpr int Quests[] = {100012, 100021, 100035, 100046, 100076, 100079,
                          100092, 100106, 100129, 100147, 100188, 100226};

// The keys are views of string literals, which live as long as the program.
const std::map<std::string_view, std::vector<HexCoords>> HexesForAnalytics = {
    {"planet02", {{-3, -11}, {-2, 0},  {-1, 0},  {-1, 2},  {-1, 5},   {0, -13}, {0, -10}, {0, 0},   {2, 1},
                  {2, 5},    {3, 5},   {4, -8},  {4, 5},   {4, 7},    {5, 7},   {5, 9},   {6, -13}, {6, 3},
                  {6, 7},    {6, 8},   {6, 9},   {7, 9},   {8, -8},   {8, 2},   {8, 8},   {9, 7},   {9, 9},
                  {9, 10},   {9, 13},  {10, -2}, {10, 1},  {12, -10}, {12, -9}, {11, -7}, {11, -5}, {13, -9},
                  {14, -9},  {14, -8}, {14, -4}, {15, -9}, {15, -8},  {15, -5}, {15, 3},  {16, -9}}},
    {"lab", {{1, 5}, {3, 4}, {5, 6}, {4, 2}, {8, 0}, {-1, 5}, {-3, 7}, {-1, 9}, {3, 9}}},
};

template <class List, class T>
bool Contains(const List& list, const T& item) {
  return std::find(std::begin(list), std::end(list), item) != std::end(list);
}

}  // namespace

bool IsAdsCount(int count) {
  return Contains(AdsCounts, count);
}

bool IsQuest(int globalIdxForAnalytics) {
  return Contains(Quests, globalIdxForAnalytics);
}

// A map without a list, or an empty id, has no milestone hexes and gives false.
bool IsHex(std::string_view mapId, HexCoords hex) {
  const auto map = HexesForAnalytics.find(mapId);
  return map != HexesForAnalytics.end() && Contains(map->second, hex);
}

}  // namespace Varnholt::Common::Milestones
