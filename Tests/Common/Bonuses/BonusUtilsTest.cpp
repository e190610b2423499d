#include "App/Common/Bonuses/BonusUtils.h"

#include <gtest/gtest.h>

#include "Configs/Bonuses/BonusType.h"

namespace Varnholt::Common {
namespace {

TEST(BonusUtils, ShareOfAWholeNumberIsRoundedUp) {
  EXPECT_EQ(CalculateBonusValue(10, 15), 2);
  EXPECT_EQ(CalculateBonusValue(10, 20), 2);
  EXPECT_EQ(CalculateBonusValue(-10, 15), -1);
}

TEST(BonusUtils, ValuesAreShownAsPlayersReadThem) {
  EXPECT_EQ(BonusValue(1.25f, true), "+25%");
  EXPECT_EQ(BonusValue(0.9f, true), "-10%");
  EXPECT_EQ(BonusValue(3, false), "+3");
  EXPECT_EQ(BonusValue(1, true), "+%");
  EXPECT_EQ(BonusDescriptionWithValue("Speed {0}", 1.1f, true), "Speed +10%");
  EXPECT_FLOAT_EQ(BonusValueForUI(0.15f, true, BonusType::HeroDoubleDamage), 15);
  EXPECT_FLOAT_EQ(BonusValueForUI(1.2f, true, BonusType::MoveSpeed), 20);
}

}  // namespace
}  // namespace Varnholt::Common
