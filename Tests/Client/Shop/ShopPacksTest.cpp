#include "App/Client/Shop/ShopPacks.h"
#include "Vocabulary/ItemType.h"

#include <gtest/gtest.h>

namespace Varnholt::Client {
namespace {

using Common::ItemType;

ShopPack Pack(int amount, std::string product) {
  return {.Goods = {ItemType::HardCurrency, amount}, .ProductId = std::move(product)};
}

TEST(ShopPacks, ThePackThatIsOfferedCoversThePrice) {
  const std::vector<ShopPack> packs{Pack(5000, ""), Pack(80, "small"), Pack(500, "medium"),
                                    Pack(1200, "large"), Pack(1200, "large, too")};
  struct Case {
    int Price;
    std::string Offered;
  };
  for (const auto& [price, offered] :
       {Case{0, "small"}, {80, "small"}, {300, "medium"}, {1200, "large"}, {2000, "large"}}) {
    EXPECT_EQ(ChoosePack(packs, price)->ProductId, offered) << price;
  }
  EXPECT_EQ(ChoosePack({Pack(5000, "")}, 1), nullptr) << "nothing is sold for money";
}

}  // namespace
}  // namespace Varnholt::Client
