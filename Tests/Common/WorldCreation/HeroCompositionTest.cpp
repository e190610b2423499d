#include <gmock/gmock.h>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "Configs/Bonuses/BonusType.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using testing::ElementsAre;

struct HeroComposition : testing::Test {
  SmallContent Content;

  HeroComposition() { Content.Config.HeroConfig.MaxHealth = 100.5f; }

  float Health(TestGame& game) { return game.Server.At<C_HealthPoints>("HeroEntity").HealthPoints; }
};

TEST_F(HeroComposition, ANewHeroIsHealthyAndHasHisTools) {
  TestGame game(Content);
  game.Step();
  EXPECT_EQ(Health(game), 100);
  EXPECT_THAT(game.Storage.Saved, testing::Contains(game.Server.Find("HeroEntity")));
  std::vector<std::string> tools;
  for (const auto& [tool] : game.Client.At<CS_HeroTools>("HeroEntity"))
    tools.push_back(game.Client.World.NameOf(tool));
  EXPECT_THAT(tools, ElementsAre("SwordToolEntity", "AxeToolEntity", "PickaxeToolEntity"));
}

TEST_F(HeroComposition, AToolOfATierThatIsNoMoreIsTheBestOne) {
  TestGame game(Content);
  game.Save.GameWorld.Hero.Inventory.TieredItems = {{ItemType::Axe, {0, 5}}};
  game.Step();
  EXPECT_EQ(game.Client.At<C_Level>("AxeToolEntity").Level, 1);
  EXPECT_EQ(game.Client.At<C_ToolDamage>("AxeToolEntity").Base, 2);
}

TEST_F(HeroComposition, HealthIsKeptWhereOnlyABonusHeals) {
  const BonusSerializable healing{.BonusType = BonusType::HPRegeneration, .ParentEntityId = 1};
  const BonusSerializable ofARaid{.BonusType = BonusType::HPRegeneration,
                                  .BonusFeatureType = BonusFeatureType::Raid,
                                  .ParentEntityId = 1};
  struct Case {
    bool OnlyBonusHeals;
    std::vector<BonusSerializable> Bonuses;
    float Expected;
    size_t Deleted;
  };
  for (const Case& c : std::vector<Case>{
           {false, {}, 100, 0}, {true, {}, 40, 0}, {true, {healing}, 100, 0}, {true, {ofARaid}, 40, 1}}) {
    Content.Map.MapProperties.MapBehaviorModifiers.clear();
    if (c.OnlyBonusHeals) {
      Content.Map.MapProperties.MapBehaviorModifiers = {
          MapBehaviorModifierType::HeroHealthRecoverOnlyWithBonus};
    }
    TestGame game(Content);
    game.Save.GameWorld.Hero.Health = 40;
    game.Save.Bonuses = c.Bonuses;
    game.Step();
    EXPECT_EQ(Health(game), c.Expected);
    EXPECT_EQ(game.Storage.DeletedBonuses.size(), c.Deleted);
  }
}

TEST_F(HeroComposition, NobodyBeginsDeadOrBesideHimself) {
  Content.Map.MapProperties.MapBehaviorModifiers = {MapBehaviorModifierType::HeroHealthRecoverOnlyWithBonus};
  for (const float saved : {0.0f, 500.0f}) {
    TestGame game(Content);
    game.Save.GameWorld.Hero.Health = saved;
    game.Step();
    EXPECT_EQ(Health(game), 100);
    EXPECT_EQ(game.Client.At<CS_Collider>("HeroEntity").at(0).Collider.Transform.Position,
              game.Client.At<C_Transform>("HeroEntity").Position);
  }
}

TEST_F(HeroComposition, ExperienceBecomesLevels) {
  Content.Config.HeroConfig.ExperienceLevels = {0, 10, 20, 30};
  TestGame game(Content);
  game.Step();
  Inventory& hero = game.Server.HeroInventory();
  hero.AddItem(ItemType::Experience, 35);
  EXPECT_EQ(hero.GetItemAmount(ItemType::HeroLevel), 3);
  EXPECT_EQ(hero.GetItemAmount(ItemType::Experience), 5);
  hero.AddItem(ItemType::Experience, 100);
  EXPECT_EQ(hero.GetItemAmount(ItemType::HeroLevel), 3);
  EXPECT_EQ(hero.GetItemAmount(ItemType::Experience), 30);
  std::vector<int> toldLevels;
  const Engine::Subscription listener =
      game.Network.ClientDispatcher().Subscribe<SetInventoryValueNetworkMessage>(
          [&](const auto& message) { toldLevels.push_back(message->Amount); });
  game.Step();
  EXPECT_THAT(toldLevels, ElementsAre(2, 3));
}

}  // namespace
}  // namespace Varnholt::Common
