#include "App/Client/Skins/SkinOffers.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Shops.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Skins/SkinsConfig.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::ElementsAre;

TEST(SkinOffers, TellWhatThePlayerCanDo) {
  const C_Skins owned{{0, 1}, 1};
  const std::pair<SkinConfig, SkinOffer> cases[] = {
      {{.Id = 1}, SkinOffer::Worn},
      {{.Id = 0}, SkinOffer::Wear},
      {{.Id = 2}, SkinOffer::Price},
      {{.Id = 3, .IsRealPrice = true}, SkinOffer::RealPrice},
      {{.Id = 4, .ObtainMethod = ObtainType::DailyReward}, SkinOffer::DailyReward},
      {{.Id = 5, .ObtainMethod = ObtainType::Subscription}, SkinOffer::Subscription}};
  for (const auto& [skin, offer] : cases) EXPECT_EQ(GetSkinOffer(skin, owned), offer) << skin.Id;
}

TEST(SkinOffers, BeginWithTheBest) {
  const SkinsConfig config{.Configs = {{.NameKey = "knight", .Rarity = RarityType::Rare},
                                       {.NameKey = "angler", .Rarity = RarityType::Rare},
                                       {.NameKey = "star", .Rarity = RarityType::Legendary}}};
  std::vector<std::string> names;
  for (const SkinConfig* const skin : SortSkins(config)) names.push_back(skin->NameKey);
  EXPECT_THAT(names, ElementsAre("star", "angler", "knight"));
}

TEST(SkinOffers, JoinBonusesThatDoTheSame) {
  const auto speed = [](float value, bool isPercent) {
    return BonusConfig{.BonusType = BonusType::MoveSpeed, .BonusValue = value, .IsPercent = isPercent};
  };
  const SkinsConfig config{.Configs = {{.Id = 1, .Bonuses = {speed(1.1f, true)}},
                                       {.Id = 2, .Bonuses = {speed(1.2f, true), speed(3, false)}},
                                       {.Id = 3, .Bonuses = {speed(9, true)}}}};
  const std::vector<BonusConfig> sums = SumSkinBonuses(config, C_Skins{{1, 2}, 1});
  ASSERT_EQ(sums.size(), 2u);
  EXPECT_FLOAT_EQ(sums[0].BonusValue, 1.3f);
  EXPECT_FLOAT_EQ(sums[1].BonusValue, 3);
}

}  // namespace
}  // namespace Varnholt::Client
