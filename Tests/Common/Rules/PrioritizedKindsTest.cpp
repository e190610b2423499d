#include "App/Common/Rules/PrioritizedKinds.h"

#include <gtest/gtest.h>

namespace Varnholt::Common {
namespace {

TEST(PrioritizedKinds, RunInOrderOfPriority) {
  using Kinds = std::vector<HeroAttackHandlerType>;
  using enum HeroAttackHandlerType;
  PrioritizedListOfHeroAttackTypes attacks;
  attacks.AddTypeWithPriority(Default, 0);
  attacks.AddTypeWithPriority(FullShield, 500);
  attacks.AddTypeWithPriority(DeathBonus, 10);
  EXPECT_EQ(attacks.SortedTypes(), (Kinds{FullShield, DeathBonus, Default}));
  attacks.AddTypeWithPriority(DeathBonus, 0);
  EXPECT_EQ(attacks.SortedTypes(), (Kinds{FullShield, Default, DeathBonus}));
  attacks.RemoveType(Default);
  EXPECT_EQ(attacks.SortedTypes(), (Kinds{FullShield, DeathBonus}));
}

}  // namespace
}  // namespace Varnholt::Common
