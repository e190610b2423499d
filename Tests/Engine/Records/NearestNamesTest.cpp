/*
 * Checks that the intended name comes first for swapped letters, a missing ending, another case or
 * dropped zeros, and how many names are offered.
 */
#include "Engine/Records/NearestNames.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(NearestNames, BeginWithWhatTheWriterMeant) {
  const std::vector<std::string> names{"Rat",  "Machine",    "MushroomMonster",
                                       "Gear", "Tree_01_01", "Tree_03_01"};
  const std::pair<const char*, const char*> mistakes[] = {
      {"Gaer", "Gear"}, {"Mushroom", "MushroomMonster"}, {"machines", "Machine"}, {"Tree_3_1", "Tree_03_01"}};
  for (const auto& [wrong, meant] : mistakes) EXPECT_EQ(NearestNames(wrong, names).at(0), meant);
  // An empty text resembles nothing, yet gets three suggestions; a shorter list gives what it has.
  EXPECT_EQ(NearestNames("", names).size(), 3u);
  EXPECT_EQ(NearestNames("Rats", {"Rat"}).size(), 1u);
}

}  // namespace
}  // namespace Engine
