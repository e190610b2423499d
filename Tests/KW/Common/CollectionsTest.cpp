#include "KW/Common/Collections.h"

#include <gmock/gmock.h>

#include <array>
#include <map>
#include <set>

#include "KW/Common/RandomUtils.h"

namespace KW {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

const std::vector<std::string> Letters = {"a", "b", "c"};

TEST(Collections, FindByIndexAndByKey) {
  for (const auto& [index, isThere, nearest] :
       {std::tuple{-7, false, "a"}, {0, true, "a"}, {2, true, "c"}, {3, false, "c"}}) {
    EXPECT_EQ(ContainsIndex(Letters, index), isThere) << index;
    EXPECT_EQ(GetElementByClampedIndex(Letters, index), nearest) << index;
  }
  EXPECT_THROW(GetElementByClampedIndex(std::vector<int>(), 0), std::out_of_range);

  const std::array<std::array<int, 3>, 2> grid{};
  EXPECT_TRUE(ContainsIndex(grid, 1, 2));
  EXPECT_FALSE(ContainsIndex(grid, glm::ivec2(2, 0)));
  EXPECT_FALSE(ContainsIndex(grid, glm::ivec2(0, 3)));

  const std::map<std::string, int> prices = {{"axe", 5}};
  EXPECT_EQ(GetValueOrDefault(prices, "axe"), 5);
  EXPECT_EQ(GetValueOrDefault(prices, "pick"), 0);
}

TEST(Collections, FindTheNeighboursOfAValue) {
  const auto neighbours = [](const std::vector<int>& sorted, float value) {
    return GetRangeFromAscSortedCollection(sorted, value, [](int key) { return static_cast<float>(key); });
  };
  for (const auto& [value, from, to] : {std::tuple{-3.0f, 0, 10},
                                        {5.0f, 0, 10},
                                        {10.0f, 0, 10},
                                        {15.0f, 10, 20},
                                        {25.0f, 10, 20},
                                        {NAN, 0, 10}}) {
    EXPECT_THAT(neighbours({0, 10, 20}, value), Pair(from, to)) << value;
  }
  EXPECT_THAT(neighbours({7}, 3), Pair(7, 7));
  EXPECT_THAT(neighbours({}, 3), Pair(0, 0));
}

TEST(Collections, BecomeALineOfText) {
  EXPECT_EQ(ToFormattedString(std::vector{1, 2, 3}), "1, 2, 3");
  EXPECT_EQ(ToFormattedString(std::vector<int>()), "null");
  EXPECT_EQ(ToFormattedString(std::vector<std::string>{"", "b"}), "\"\", b");
  EXPECT_EQ(ToFormattedString(
                std::set{1, 2}, [](int number) { return std::string(number, '!'); }, '|'),
            "!| !!");
}

TEST(Collections, AreOrderedInPlace) {
  std::vector<std::string> list = {"b", "a", "b", "c", "a"};
  RemoveDuplicates(list);
  EXPECT_THAT(list, ElementsAre("b", "a", "c"));
  MoveToTheEnd(list, list.front());
  EXPECT_THAT(list, ElementsAre("a", "c", "b"));
  MoveToTheEnd(list, std::string("d"));
  EXPECT_THAT(list, ElementsAre("a", "c", "b"));
}

TEST(RandomUtils, PickEachElementAsOftenAsAnyOther) {
  Engine::Random chance(7);
  const std::vector<int> list = {0, 1, 2, 3, 4};
  std::map<int, int> picked;
  for (int i = 0; i < 5000; ++i) {
    const std::vector<int> three = GetRandomElements(chance, list, 3);
    EXPECT_EQ(std::set(three.begin(), three.end()).size(), 3u);
    for (const int number : three) ++picked[number];
  }
  for (const int number : list) EXPECT_NEAR(picked[number], 3000, 150) << number;
  EXPECT_EQ(GetRandomElements(chance, list, 9), list);
  EXPECT_THAT(GetRandomElements(chance, list, -2), IsEmpty());

  const std::map<std::string, int> prices = {{"axe", 5}, {"pick", 7}};
  const auto [index, price] = GetRandomIndexAndElement(chance, prices);
  EXPECT_EQ(price, *std::next(prices.begin(), index));
  EXPECT_THROW(GetRandomElement(chance, std::set<int>()), std::out_of_range);
}

TEST(RandomUtils, SucceedInSoManyCases) {
  Engine::Random chance(7);
  for (const auto& [percent, expected] : {std::pair{0.0f, 0}, {12.5f, 1250}, {100.0f, 10000}}) {
    int successes = 0;
    for (int i = 0; i < 10000; ++i) successes += IsChanceSuccess(chance, percent);
    EXPECT_NEAR(successes, expected, percent == 12.5f ? 150 : 0);
  }
}

}  // namespace
}  // namespace KW
