#include "Main/Host/Options.h"

#include <gmock/gmock.h>

namespace Varnholt {
namespace {

TEST(Options, ScreensHaveASizeAndWhatCoversThem) {
  EXPECT_EQ(ParseScreen("720x1280"), (Engine::Screen{{720, 1280}, {0, 0}, {720, 1280}}));
  EXPECT_EQ(ParseScreen("1170x2532-141-102"), (Engine::Screen{{1170, 2532}, {0, 102}, {1170, 2391}}));
  for (const char* const wrong :
       {"", "720", "720x", "0x1280", "720x1280-90", "720x1280-90-", "720x100-60-50", "720x1280px"}) {
    EXPECT_ANY_THROW(ParseScreen(wrong)) << wrong;
  }
}

}  // namespace
}  // namespace Varnholt
