/*
 * Checks the curves of Ease at their start, middle and end, and their form as text in JSON, where
 * a curve is either a name or a list of values with times.
 */
#include "Engine/Motion/Ease.h"

#include <gmock/gmock.h>

#include "Engine/Records/Json.h"

namespace Engine {
namespace {

TEST(Eases, GoFromStartToEnd) {
  for (const EnumNames::Member& kind : NamesOf<EaseKind>().Members()) {
    const Ease ease(static_cast<EaseKind>(kind.Value));
    EXPECT_NEAR(ease.At(0), 0, 1e-5f) << kind.Name;
    EXPECT_NEAR(ease.At(1), 1, 1e-5f) << kind.Name;
    const float half = ease.At(0.5f);
    // Must be asked before "In", which these names begin with too.
    if (kind.Name.starts_with("InOut")) {
      EXPECT_NEAR(half, 0.5f, 1e-5f) << kind.Name;
    } else if (kind.Name.starts_with("In")) {
      EXPECT_LT(half, 0.5f) << kind.Name;
    } else if (kind.Name != "Linear") {
      EXPECT_GT(half, 0.5f) << kind.Name;
    }
  }
  // The default slows down toward its end, like 1 - 0.5 * 0.5 = 0.75.
  EXPECT_FLOAT_EQ(Ease().At(0.5f), 0.75f);
}

TEST(Eases, AreNamedOrDrawnInData) {
  std::vector<Ease> eases;
  // A first value without a time stands at 0, and is written back as 0@0.
  FromJsonText(R"(["InCirc", "0 1.2@.6 1@1"])", eases, JsonForm::Design);
  ASSERT_EQ(eases.size(), 2u);
  EXPECT_EQ(eases[0], Ease::InCirc);
  EXPECT_FLOAT_EQ(eases[1].At(0.6f), 1.2f);
  EXPECT_GT(eases[1].At(0.8f), 1);
  EXPECT_FLOAT_EQ(eases[1].At(1), 1);
  EXPECT_EQ(ToJsonText(eases, JsonForm::Design), R"(["InCirc","0@0 1.2@0.6 1@1"])");
  EXPECT_THAT([] { Ease::FromText("InElastic"); },
              testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("the nearest are")));
}

}  // namespace
}  // namespace Engine
