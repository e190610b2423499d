#include "Vocabulary/QuestLocator.h"

#include <gtest/gtest.h>

namespace Varnholt::Common {
namespace {

TEST(QuestLocators, HaveAnOrderWithinTheirLine) {
  const QuestLocator first{0, 1, 2, 3, -1, 9, 5};
  QuestLocator other = first;
  other.GlobalIdxForAnalytics = 77;
  EXPECT_EQ(first, other);

  other.SubQuestIdx = 1;
  EXPECT_NE(first, other);
  EXPECT_TRUE(first <= other && first >= other);
  EXPECT_FALSE(first < other || first > other);

  other.BlockIdx = 3;
  other.QuestIdx = 0;
  EXPECT_TRUE(first < other && other > first);

  other.LineIdx = 1;
  EXPECT_FALSE(first < other || first > other || first <= other || first >= other || first == other);
  EXPECT_TRUE(QuestLocator::ZeroLocator().IsFirst() && QuestLocator::ZeroLocator().IsValid());
  EXPECT_FALSE(QuestLocator::EmptyLocator().IsFirst() || QuestLocator::EmptyLocator().IsValid());
}

}  // namespace
}  // namespace Varnholt::Common
