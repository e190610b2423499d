#include "Engine/Text/NameOrder.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

TEST(NameOrder, FollowsTheAlphabetThroughCaseAndAccents) {
  std::vector<std::string> names = {"Zebra", "Straße",    "O\u0308l", "apfel", "Ofen", "Äpfel",
                                    "Apfel", "Strasse 2", "Яхта",     "ёлка",  "Дом",  ""};
  std::sort(names.begin(), names.end(), ComesBefore);
  EXPECT_THAT(names, testing::ElementsAre("", "Apfel", "apfel", "Äpfel", "Ofen", "O\u0308l", "Straße",
                                          "Strasse 2", "Zebra", "Дом", "ёлка", "Яхта"));
}

}  // namespace
}  // namespace Engine
