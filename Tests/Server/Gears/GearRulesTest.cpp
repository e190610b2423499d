#include "App/Server/Gears/GearRules.h"

#include <gmock/gmock.h>

#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Server/Gears/EquipmentManager.h"
#include "App/Server/Gears/GearManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Gears/GearType.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using testing::ElementsAre;
using testing::IsEmpty;
using enum RarityType;

// Chips give health: 1, 2 or 4.
struct Gears : testing::Test {
  Gears() {
    GearsConfig& config = Content.Config.GearsConfig;
    config.DismantleRewards = {1, 3};
    config.Gears = {{.GearType = GearType::PotatoChips,
                     .EquipType = EquipType::Snack,
                     .BonusType = BonusType::MaxHP_Absolute,
                     .RarityValues = {{Common, 1}, {Uncommon, 2}, {Rare, 4}}},
                    {.GearType = GearType::Gum, .EquipType = EquipType::Snack}};
    Game = std::make_unique<TestGame>(Content);
    Game->Server.Services.Add(Transactions);
    Game->Server.Services.Add(Equipment);
    Game->Server.Services.Add(News);
    Game->Step();
    Transactions.SetWorld(Game->Server.World);
    Equipment.SetWorld(Game->Server.World);
    News.SetWorld(Game->Server.World);
    AddGearRules(Game->Server.World);
    Subscribe<EquipmentIsEquippedNetworkMessage>("on");
    Subscribe<EquipmentIsUnequippedNetworkMessage>("off");
    Subscribe<GearMergeSuccessNetworkMessage>("merged");
    Subscribe<NewGearsAvailableStatusNetworkMessage>("news");
  }
  template <class T>
  void Subscribe(const std::string& name) {
    Subscriptions += Game->Network.ClientDispatcher().Subscribe<T>(
        [this, name](const Borrowed<T>&) { Told.push_back(name); });
  }
  std::vector<std::string> WhatIsTold() {
    Game->Step(0);
    return std::exchange(Told, {});
  }

  void Give(GearType type, RarityType rarity, int count) {
    Game->Server.HeroInventory().AddTieredStackableItem(static_cast<ItemType>(type), count,
                                                        static_cast<int>(rarity));
    WhatIsTold();
  }
  int Count(GearType type, RarityType rarity) {
    return Game->Server.HeroInventory().GetTieredStackableItemAmount(static_cast<ItemType>(type),
                                                                     static_cast<int>(rarity));
  }
  int Coins() { return Game->Server.HeroInventory().GetItemAmount(ItemType::HardCurrency); }
  template <Message T>
  void Ask(T request, int times = 1) {
    for (int i = 0; i < times; ++i) Game->SendToServer(request);
    Game->Settle();
  }
  void Wear(GearType type, RarityType rarity) {
    Ask(PutOnEquipmentRequestNetworkMessage{EquipType::Snack, type, rarity});
    WhatIsTold();
  }
  std::optional<EquippedGear> Worn() {
    const EquippedGear* const worn =
        Game->Server.At<C_EquipmentInventory>("HeroEntity").EquipmentInventory->In(EquipType::Snack);
    return worn ? std::optional(*worn) : std::nullopt;
  }
  // What the hero's gear does for him.
  std::vector<float> Bonuses() {
    std::vector<float> values;
    for (const BonusInfoData& bonus :
         GetAllBonusesFromEntity(Game->Server.World, Game->Server.Find("HeroEntity"))) {
      if (bonus.FeatureType == BonusFeatureType::Equipment) values.push_back(bonus.Value);
    }
    return values;
  }
  bool HasNews() {
    Engine::World& world = Game->Server.World;
    return world.IsEnabled<C_NewGearsAvailable>(world.SingleEntity<C_GearGeneralTag>());
  }

  SmallContent Content;
  ServerTransactionManager Transactions;
  EquipmentManager Equipment;
  GearManager News;
  std::unique_ptr<TestGame> Game;
  std::vector<std::string> Told;
  Engine::Subscriptions Subscriptions;
};

TEST_F(Gears, WhatIsWornHelps) {
  Give(GearType::PotatoChips, Common, 1);
  Give(GearType::PotatoChips, Rare, 1);
  Ask(PutOnEquipmentRequestNetworkMessage{EquipType::Snack, GearType::PotatoChips, Common});
  EXPECT_THAT(WhatIsTold(), ElementsAre("off", "on"));
  EXPECT_THAT(Bonuses(), ElementsAre(1));
  Wear(GearType::PotatoChips, Rare);
  EXPECT_THAT(Bonuses(), ElementsAre(4));
  EXPECT_EQ(Count(GearType::PotatoChips, Rare), 1);

  Ask(TakeOffEquipmentRequestNetworkMessage{EquipType::Snack}, 2);
  EXPECT_THAT(WhatIsTold(), ElementsAre("off", "off"));
  EXPECT_THAT(Bonuses(), IsEmpty());
  EXPECT_EQ(Worn(), std::nullopt);
}

TEST_F(Gears, WhatAKillGaveGoesByItself) {
  const GearConfig& chips = Content.Config.GearsConfig.Gears[0];
  for (const RarityType rarity : {Common, Rare}) Give(GearType::PotatoChips, rarity, 1);
  Wear(GearType::PotatoChips, Common);
  BonusCreationData ofAKill = MakeGearBonus(EquipType::Snack, {GearType::PotatoChips, Common}, chips);
  ofAKill.BonusValue = 9;
  ofAKill.BonusTargetTime = Game->Clock.UtcNow().AddSeconds(20);
  Game->Server.BonusManager.AddBonusToEntity(Game->Server.Find("HeroEntity"), ofAKill);
  Wear(GearType::PotatoChips, Rare);
  Ask(TakeOffEquipmentRequestNetworkMessage{EquipType::Snack});
  EXPECT_THAT(Bonuses(), ElementsAre(9));
}

TEST_F(Gears, NobodyWearsWhatHeHasNotOrWhereItDoesNotBelong) {
  Give(GearType::Gum, Common, 1);
  Ask(PutOnEquipmentRequestNetworkMessage{EquipType::Snack, GearType::Gum, Rare});
  Ask(PutOnEquipmentRequestNetworkMessage{EquipType::Booster, GearType::Gum, Common});
  EXPECT_THAT(WhatIsTold(), IsEmpty());
}

TEST_F(Gears, ThreeOfAKindBecomeABetterOne) {
  Give(GearType::PotatoChips, Common, 4);
  Wear(GearType::PotatoChips, Common);
  Ask(GearMergeRequestNetworkMessage{GearType::PotatoChips, Common}, 2);
  EXPECT_THAT(WhatIsTold(), ElementsAre("off", "off", "on", "merged"));
  EXPECT_EQ(Count(GearType::PotatoChips, Common), 1);
  EXPECT_EQ(Count(GearType::PotatoChips, Uncommon), 1);
  EXPECT_EQ(Worn(), (EquippedGear{GearType::PotatoChips, Uncommon}));
  EXPECT_THAT(Bonuses(), ElementsAre(2));

  Give(GearType::Gum, Legendary, 3);
  Ask(GearMergeRequestNetworkMessage{GearType::Gum, Legendary});
  EXPECT_EQ(Count(GearType::Gum, Legendary), 3) << "nothing is better than that";
}

TEST_F(Gears, EachPieceIsPaidOnce) {
  Give(GearType::PotatoChips, Uncommon, 2);
  Wear(GearType::PotatoChips, Uncommon);
  Ask(DismantleGearRequestNetworkMessage{GearType::PotatoChips, Uncommon});
  EXPECT_EQ(Coins(), 3);
  EXPECT_TRUE(Worn());
  // Gear that leaves the inventory cannot stay on the hero.
  Ask(DismantleGearRequestNetworkMessage{GearType::PotatoChips, Uncommon}, 2);
  EXPECT_EQ(Coins(), 6);
  EXPECT_FALSE(Worn());
  EXPECT_THAT(Bonuses(), IsEmpty());

  Give(GearType::PotatoChips, Rare, 1);
  Ask(DismantleGearRequestNetworkMessage{GearType::PotatoChips, Rare});
  EXPECT_EQ(Count(GearType::PotatoChips, Rare), 1);
}

TEST_F(Gears, OnlyWhatOthersGiveIsNews) {
  Game->Server.HeroInventory().AddItem(ItemType::Wood, 1);
  EXPECT_FALSE(HasNews());
  Transactions.ApplyTransactionImmediate(Transaction::Gain({ItemType::Gum, 4, 0}));
  EXPECT_TRUE(HasNews());
  EXPECT_THAT(WhatIsTold(), ElementsAre("news"));
  EXPECT_THAT(Game->Storage.Saved, testing::Contains(Game->Server.World.SingleEntity<C_GearGeneralTag>()));

  Ask(NewGearsAvailableStatusNetworkMessage{false});
  Ask(GearMergeRequestNetworkMessage{GearType::Gum, Common});
  Ask(DismantleGearRequestNetworkMessage{GearType::Gum, Common});
  EXPECT_FALSE(HasNews());
}

}  // namespace
}  // namespace Varnholt::Server
