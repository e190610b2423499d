#include "Configs/FieldList.h"

#include <gtest/gtest.h>

namespace Varnholt::Common {
namespace {

void ExpectOnce(const std::string& text, std::string_view part) {
  EXPECT_NE(text.find(part), text.npos) << text;
  EXPECT_EQ(text.find(part), text.rfind(part)) << text;
}

// MonsterType is an enum, and short for MonsterTypeConfig, which has a field of that enum.
TEST(FieldList, SaysEachNameOnce) {
  ExpectOnce(ListFields("MonsterType"), "MonsterType: ");
  ExpectOnce(ListNearestNames("Monstr"), "MonsterType\n");
}

}  // namespace
}  // namespace Varnholt::Common
