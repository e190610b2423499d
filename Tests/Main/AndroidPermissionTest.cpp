#include "Main/Host/AndroidPermission.h"

#include <gtest/gtest.h>

namespace Varnholt {
namespace {

TEST(AndroidPermission, OnlyADenialThatCannotBeExplainedIsForGood) {
  using enum Engine::NotificationPermission;
  EXPECT_EQ(ReadAndroidPermission(true, true, false), Allowed);
  EXPECT_EQ(ReadAndroidPermission(false, false, false), Denied) << "The first question was dismissed";
  EXPECT_EQ(ReadAndroidPermission(false, false, true), Denied);
  EXPECT_EQ(ReadAndroidPermission(false, true, true), Denied);
  EXPECT_EQ(ReadAndroidPermission(false, true, false), DeniedDontAskAgain);
}

}  // namespace
}  // namespace Varnholt
