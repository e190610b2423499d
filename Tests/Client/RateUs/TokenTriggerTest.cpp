#include "App/Client/RateUs/TokenTrigger.h"

#include <gtest/gtest.h>

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

TEST(TokenTrigger, FiresForItsTokenAlone) {
  Inventory hero;
  const int rated = TokenRegistry::GetIntToken("rated"), other = TokenRegistry::GetIntToken("other");
  int once = 0, always = 0;
  const auto count = [](int& fired) { return [&fired] { ++fired; }; };
  const Engine::Subscription first = TokenTrigger(hero, "rated", TriggerFires::Once, count(once));
  const Engine::Subscription second = TokenTrigger(hero, "rated", TriggerFires::Always, count(always));
  hero.AddDataItem(ItemType::Token, other);
  hero.AddDataItem(ItemType::Skin, rated);
  EXPECT_EQ(always, 0);
  // The trigger's token need not be the first one that the hero gets.
  hero.AddDataItem(ItemType::Token, rated);
  hero.SetDataItems(ItemType::Token, {other});
  hero.SetDataItems(ItemType::Token, {other, rated});
  EXPECT_EQ(once, 1);
  EXPECT_EQ(always, 2);
}

}  // namespace
}  // namespace Varnholt::Client
