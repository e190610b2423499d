#include "Tests/Server/ContentChanges/ContentChangesTest.h"

#include <gmock/gmock.h>

#include <random>
#include <set>

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Quests/QuestUtils.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

TEST_F(ContentChanges, GiveBackWhatLandNoLongerCosts) {
  struct Case {
    std::string Name;
    std::function<void(std::vector<HexConfig>& hexes)> Change;
    int Wood, Paid;
    bool IsOpen = false;
  };
  constexpr int OnPlatform = 4;
  const std::vector<HexConfig> before = Content.Map.HexField;
  for (const Case& c : std::vector<Case>{
           {"nothing", [](auto&) {}, 0, OnPlatform},
           {"cheaper",
            [](auto& hexes) {
              hexes[1].UnlockPrice = {{ItemType::Wood, 3}};
            },
            1, 3},
           {"costs something else",
            [](auto& hexes) {
              hexes[1].UnlockPrice = {{ItemType::Coraluma, 5}};
            },
            OnPlatform, 0},
           {"free",
            [](auto& hexes) {
              hexes[1].UnlockPrice.clear();
              hexes[1].UnlockerPlatformParentHex.reset();
            },
            OnPlatform, 0, true},
           {"gone", [](auto& hexes) { hexes.pop_back(); }, OnPlatform, 0},
       }) {
    SCOPED_TRACE(c.Name);
    Storage.ResetSave();
    HexSerializable hex;
    hex.MapId = "map";
    hex.EntityId = 7;
    hex.HexId = HexCoords(0, 1).ToId();
    Storage.Save(hex);
    UnlockerSerializable platform;
    platform.MapId = "map";
    platform.LockableEntityId = hex.EntityId;
    platform.Inventory.StackableItems = {{ItemType::Wood, OnPlatform}};
    Storage.Save(platform);

    Content.Map.HexField = before;
    c.Change(Content.Map.HexField);
    const WorldSerializable world = Open().GameWorld;
    EXPECT_EQ(world.Hero.Inventory.GetStackableItemBy(ItemType::Wood), c.Wood);
    const auto left = world.UnlockersByEntityId.find(hex.EntityId);
    EXPECT_EQ(left == world.UnlockersByEntityId.end()
                  ? 0
                  : left->second.Inventory.GetStackableItemBy(ItemType::Wood),
              c.Paid);
    EXPECT_EQ(world.HexesByHexId.at(hex.HexId).IsUnlocked, c.IsOpen);
    EXPECT_EQ(world.HexesByHexId.at(hex.HexId).IsShown, c.IsOpen);
  }
}

std::shared_ptr<IQuestPhaseConfig> Kills(int amount) {
  return Make<KillsQuestPhaseConfig>([&](auto& phase) { phase.Amount = amount; });
}
std::shared_ptr<IQuestPhaseConfig> Star(const char* id) {
  return Make<GatherNonRecoverableDepositQuestPhaseConfig>([&](auto& phase) {
    phase.FullIdTag = {"map", ObjectType::ResourceDeposit, id};
  });
}
std::shared_ptr<IQuestPhaseConfig> Wood(int amount) {
  return Make<GetResourceQuestPhaseConfig>([&](auto& phase) { phase.Resource = {ItemType::Wood, amount}; });
}
std::shared_ptr<IQuestPhaseConfig> OwnWood(int amount) {
  return Make<HasResourceQuestPhaseConfig>([&](auto& phase) { phase.Resource = {ItemType::Wood, amount}; });
}

// A line of two blocks: "a b c" and "d e f". Each quest has three phases, and the save is in the second one
// of "b", with 4 of 5 points.
class QuestChanges : public ContentChanges {
 protected:
  using Groups = std::vector<QuestGroupConfig>;

  QuestChanges() {
    GetGroups() = {{.Name = "First", .QuestBlocks = {Block("One", {"a", "b", "c"})}},
                   {.Name = "Second", .QuestBlocks = {Block("Two", {"d", "e", "f"})}}};
    Content.Config.QuestTreeConfig.UpdateIndices();
  }

  Groups& GetGroups() { return Content.Config.QuestTreeConfig.QuestLines[0].QuestGroups; }
  static QuestBlockConfig Block(const std::string& name, const std::vector<std::string>& keys) {
    QuestBlockConfig block{.Name = name};
    for (const std::string& key : keys) block.Quests.push_back(Quest(key));
    return block;
  }
  static QuestConfig Quest(const std::string& key) {
    QuestConfig quest;
    quest.DescriptionKey = key;
    quest.Phases = {Kills(2), Wood(5), Kills(3)};
    return quest;
  }

  void Save(int group, int quest, QuestState state = QuestState::InProgress,
            std::vector<ItemAmount> dueRewards = {}) {
    Storage.ResetSave();
    QuestSerializable saved = QuestAt(Content.Config.QuestTreeConfig, 3 * group + quest, state);
    saved.DueRewards = std::move(dueRewards);
    saved.ProgressPoints = 6;
    saved.Phase = {.ProgressPoints = 4, .Idx = 1, .Type = "GetResource"};
    Storage.Save(saved);
  }
  // "b 1: 4/5 6", the points of the phase and those of the quest.
  std::string Describe(const QuestSerializable& quest) {
    const QuestTreeConfig& tree = Content.Config.QuestTreeConfig;
    const QuestConfig& config = *tree.GetQuestConfig(ResolveQuestLocator(tree, quest.QuestLocator));
    if (quest.State != QuestState::InProgress)
      return config.DescriptionKey + " " + std::string(Engine::EnumName(quest.State));
    return fmt::format("{} {}: {}{} {}", config.DescriptionKey, quest.Phase.Idx, quest.Phase.ProgressPoints,
                       quest.Phase.IsFinished ? "!" : "", quest.ProgressPoints);
  }
  // The next release: a quest is gone, or up to six new ones stand somewhere.
  std::vector<std::string> Change(std::vector<std::string> story,
                                  const std::function<size_t(size_t most)>& upTo) {
    const auto place = story.begin() + static_cast<std::ptrdiff_t>(upTo(story.size() - 1));
    if (upTo(3) == 0 && story.size() > 1) {
      story.erase(place);
    } else {
      std::vector<std::string> added(1 + upTo(5));
      for (std::string& key : added) key = fmt::format("new{}", _newQuests++);
      story.insert(place, added.begin(), added.end());
    }
    return story;
  }
  // As the game does once the reward is taken.
  void GoOn(QuestSerializable& quest) {
    const QuestTreeConfig& tree = Content.Config.QuestTreeConfig;
    const QuestLocator done = ResolveQuestLocator(tree, quest.QuestLocator);
    const std::optional<QuestLocator> next = FindNextQuest(tree, done, quest.Done);
    quest.State = next ? QuestState::InProgress : QuestState::Collected;
    quest.QuestLocator = ToSavedLocator(tree, next.value_or(done));
    quest.Done = ListDoneQuests(tree, next.value_or(done), !next, quest.Done);
    quest.Interrupted =
        ListInterruptedQuests(tree, next.value_or(done), !next, quest.Done, quest.Interrupted);
  }
  std::string Play(const std::function<void(Groups& groups)>& change) {
    const Groups before = GetGroups();
    change(GetGroups());
    Content.Config.QuestTreeConfig.UpdateIndices();
    const std::string quest = Describe(*Open().ActiveQuest);
    GetGroups() = before;
    return quest;
  }

 private:
  int _newQuests = 0;
};

TEST_F(QuestChanges, LeaveThePlayerOnHisQuest) {
  struct Case {
    std::string Change;
    std::function<void(std::vector<QuestConfig>& quests, Groups& groups)> Make;
    std::string Result;
  };
  for (const Case& c : std::vector<Case>{
           {"none", [](auto&, auto&) {}, "b 1: 4 6"},
           {"one before it", [](auto&quests, auto&) { quests.insert(quests.begin(), Quest("new")); },
            "b 1: 4 6"},
           {"one before it is gone", [](auto&quests, auto&) { quests.erase(quests.begin()); }, "b 1: 4 6"},
           {"other names",
            [](auto&, auto&groups) { groups[0].Name = groups[0].QuestBlocks[0].Name = "Renamed"; },
            "b 1: 4 6"},
           {"moved to the other group",
            [](auto&quests, auto&groups) {
              groups[1].QuestBlocks[0].Quests.push_back(quests[1]);
              quests.erase(quests.begin() + 1);
            },
            "c 0: 0 0"},
           {"gone", [](auto&quests, auto&) { quests.erase(quests.begin() + 1); }, "c 0: 0 0"},
           {"gone with its group", [](auto&, auto&groups) { groups.erase(groups.begin()); }, "d 0: 0 0"},
       }) {
    Save(0, 1);
    EXPECT_EQ(Play([&](Groups& groups) { c.Make(groups[0].QuestBlocks[0].Quests, groups); }), c.Result)
        << c.Change;
  }
}

// His other devices still have the releases before, or a release is taken back and comes again.
TEST_F(QuestChanges, BringThePlayerBackToAQuestThatWasUnknown) {
  struct Case {
    int Quest;
    QuestState State;
    // The second block of each release that he plays, and where he is then.
    std::vector<std::pair<std::vector<std::string>, std::string>> Releases;
  };
  const std::vector<std::string> newest{"d", "e", "f"};
  for (const Case& c : std::vector<Case>{
           {0, QuestState::InProgress, {{{"f"}, "f 0: 0 0"}, {newest, "d 0: 0 0"}}},
           {0, QuestState::Completed, {{{"f"}, "f 0: 0 0"}, {newest, "e 0: 0 0"}}},
           {2, QuestState::Completed, {{{"d", "e"}, "e Collected"}, {newest, "f Collected"}}},
           {2,
            QuestState::InProgress,
            {{{"d", "e", "x", "y", "f"}, "x 0: 0 0"}, {{"d", "e", "y", "f"}, "y 0: 0 0"}}},
           {1,
            QuestState::InProgress,
            {{{"d", "f"}, "f 0: 0 0"},
             {{"d"}, "d Collected"},
             {{"d", "f"}, "f 0: 0 0"},
             {newest, "e 0: 0 0"}}},
       }) {
    Save(1, c.Quest, c.State);
    for (const auto& [quests, place] : c.Releases)
      EXPECT_EQ(Play([&quests = quests](Groups& groups) { groups[1].QuestBlocks[0] = Block("Two", quests); }),
                place);
  }
}

// Planets and single quests come and go, and one of his devices is up to three releases behind.
TEST_F(QuestChanges, NeverLeadThePlayerPastAQuestThatHeHasBegun) {
  constexpr unsigned Stories = 200, Releases = 8, SessionsOfEach = 4;
  QuestTreeConfig& tree = Content.Config.QuestTreeConfig;
  for (unsigned seed = 0; seed < Stories; ++seed) {
    std::mt19937 random(seed);
    const auto upTo = [&](size_t most) { return random() % (most + 1); };
    std::vector<std::vector<std::string>> releases{{"a", "b", "c", "d", "e", "f"}};
    GetGroups() = {{.Name = "First", .QuestBlocks = {Block("One", releases[0])}}};
    tree.UpdateIndices();
    GameSerializable save;
    save.ActiveQuest = QuestAt(tree, 0);
    QuestSerializable& quest = *save.ActiveQuest;
    std::set<std::string> begun;
    for (size_t session = 0; session < Releases * SessionsOfEach; ++session) {
      if (session % SessionsOfEach == 0) releases.push_back(Change(releases.back(), upTo));
      const size_t behind = std::min(upTo(6) % 4, releases.size() - 1);
      const std::vector<std::string>& story = releases[releases.size() - 1 - behind];
      GetGroups()[0].QuestBlocks[0] = Block("One", story);
      tree.UpdateIndices();
      const auto isDone = [&](const std::string& key) { return std::ranges::count(quest.Done, key) > 0; };
      const bool isAtEnd = quest.State == QuestState::Collected && std::ranges::all_of(story, isDone);
      SettleQuest(Storage, save, Content.Config);
      ASSERT_TRUE(!isAtEnd || quest.State == QuestState::Collected) << "all done, story " << seed;
      const QuestLocator place = ResolveQuestLocator(tree, quest.QuestLocator);
      for (const QuestConfig* const done : FindDoneQuests(tree, place, quest.State == QuestState::Collected))
        ASSERT_FALSE(begun.contains(done->DescriptionKey)) << "story " << seed << ", session " << session;
      for (size_t i = upTo(3); i > 0 && quest.State != QuestState::Collected; --i) {
        begun.erase(quest.QuestLocator.Key);
        GoOn(quest);
      }
      if (quest.State == QuestState::InProgress) begun.insert(quest.QuestLocator.Key);
      const std::pair left{quest.QuestLocator.Key, quest.State};
      SettleQuest(Storage, save, Content.Config);
      ASSERT_EQ(std::pair(quest.QuestLocator.Key, quest.State), left) << "a mere restart, story " << seed;
    }
  }
}

TEST_F(QuestChanges, FindThePlaceOfALostQuestByWhatItHasOpened) {
  const auto land = [](const char* id) {
    return Make<UnlockHexWithAnimationQuestPhaseConfig>([&](auto& phase) {
      phase.LockableId = {"map", ObjectType::Hex, id};
    });
  };
  GetGroups()[0].QuestBlocks[0].Quests[1].Phases = {land("0_1")};
  GetGroups()[1].QuestBlocks[0].Quests[1].Phases = {land("0_2")};
  for (const bool isOpen : {false, true}) {
    Storage.ResetSave();
    HexSerializable hex;
    hex.MapId = "map";
    hex.HexId = HexCoords(0, 1).ToId();
    hex.IsUnlocked = isOpen;
    Storage.Save(hex);
    const std::optional<QuestSerializable> quest = Open().ActiveQuest;
    EXPECT_EQ(quest ? Describe(*quest) : "", isOpen ? "c 0: 0 0" : "");
  }
}

TEST_F(QuestChanges, LetTheEndOfTheStoryGoOn) {
  struct Case {
    QuestState State;
    std::function<void(std::vector<QuestConfig>& last)> Change;
    std::string Result;
  };
  for (const Case& c : std::vector<Case>{
           {QuestState::Collected, [](auto&) {}, "f Collected"},
           {QuestState::Collected, [](auto& last) { last.push_back(Quest("g")); }, "g 0: 0 0"},
           {QuestState::Collected, [](auto& last) { last.back() = Quest("g"); }, "g 0: 0 0"},
           {QuestState::Collected, [](auto& last) { last.pop_back(); }, "e Collected"},
           {QuestState::InProgress, [](auto& last) { last.pop_back(); }, "e Collected"},
       }) {
    Save(1, 2, c.State);
    EXPECT_EQ(Play([&](Groups& groups) { c.Change(groups[1].QuestBlocks[0].Quests); }), c.Result);
  }
}

// The hero has done "e", and its reward of 3 coins and 4 points of experience waits for the player.
TEST_F(QuestChanges, GiveARewardThatCanNoLongerBeTaken) {
  struct Case {
    std::string Change;
    std::function<void(std::vector<QuestConfig>& first, std::vector<QuestConfig>& second)> Make;
    std::string Result;
    bool IsGiven;
  };
  for (const Case& c : std::vector<Case>{
           {"none", [](auto&, auto&) {}, "e Completed", false},
           {"one before it", [](auto&first, auto&) { first.push_back(Quest("new")); }, "e Completed", false},
           {"gone", [](auto&, auto&second) { second.erase(second.begin() + 1); }, "f 0: 0 0", true},
           {"a planet before it",
            [](auto&first, auto&) {
              first.insert(first.end(), {Quest("x"), Quest("y"), Quest("z")});
            },
            "x 0: 0 0", true},
           {"far behind the hero now",
            [](auto&first, auto&second) {
              first.insert(first.begin(), {Quest("new"), second[1]});
              second.erase(second.begin() + 1);
            },
            "e Completed", false},
       }) {
    SCOPED_TRACE(c.Change);
    Save(1, 1, QuestState::Completed, {{ItemType::HardCurrency, 3}, {ItemType::Experience, 4}});
    EXPECT_EQ(Play([&](Groups& groups) {
                std::vector<QuestConfig>& second = groups[1].QuestBlocks[0].Quests;
                second[1].Rewards = {{ItemType::Experience, 4}};
                c.Make(groups[0].QuestBlocks[0].Quests, second);
              }),
              c.Result);
    const InventorySerializable hero = Storage.Load<HeroSerializable>().Inventory;
    EXPECT_EQ(hero.GetStackableItemBy(ItemType::HardCurrency), c.IsGiven ? 3 : 0);
    EXPECT_EQ(hero.GetStackableItemBy(ItemType::Experience), c.IsGiven ? 4 : 0);
  }
}

TEST_F(QuestChanges, LeaveThePlayerInHisPhase) {
  using Phases = std::vector<std::shared_ptr<IQuestPhaseConfig>>;
  struct Case {
    std::string Change;
    Phases Now;
    std::string Result;
  };
  for (const Case& c : std::vector<Case>{
           {"asks for less", {Kills(1), Wood(3), Kills(3)}, "b 1: 3! 4"},
           {"asks for more", {Kills(2), Wood(9), Kills(3)}, "b 1: 4 6"},
           {"the one before is gone", {Wood(5), Kills(3)}, "b 0: 4 4"},
           {"one before it", {Kills(2), Kills(1), Wood(5)}, "b 2: 4 7"},
           {"counts what he has, too", {Kills(2), Kills(1), OwnWood(5)}, "b 2: 4 7"},
           {"gone", {Kills(2), Kills(3)}, "b 0: 0 0"},
           {"a star before it", {Kills(2), Star("5"), Wood(5)}, "b 1: 0 2"},
           {"a star that is broken", {Kills(2), Star("6"), Wood(5)}, "b 2: 4 7"},
       }) {
    Save(0, 1);
    NonRecoverableDepositSerializable broken;
    broken.MapId = "map";
    broken.Id = 6;
    Storage.Save(broken);
    EXPECT_EQ(Play([&](Groups& groups) { groups[0].QuestBlocks[0].Quests[1].Phases = c.Now; }), c.Result)
        << c.Change;
  }
}

TEST_F(QuestChanges, BringWhatTheQuestsBehindGiveNow) {
  // Levels 2, 3 and 4 take 10, 20 and 30.
  const auto give = [](QuestConfig& quest, const std::string& token, int experience) {
    quest.Phases.push_back(Make<GiveTokenQuestPhaseConfig>([&](auto& phase) { phase.Token = token; }));
    quest.Rewards = {{ItemType::Experience, experience}};
  };
  Save(0, 1);
  Play([&](Groups& groups) {
    std::vector<QuestConfig>& quests = groups[0].QuestBlocks[0].Quests;
    give(quests[0], "behind", 35);
    constexpr int Coat = 1;
    Content.Config.SkinsConfig.Configs.push_back({.Id = Coat});
    quests[0].Rewards.push_back({ItemType::Skin, Coat});
    quests[0].Phases.push_back(Make<HasResourceQuestPhaseConfig>([](auto& phase) {
      phase.Resource = {ItemType::Axe, 2};
    }));
    give(quests[1], "running", 100);
    const GameSerializable save = Open();
    EXPECT_THAT(save.SkinsSerializable.Skins, testing::ElementsAre(Coat));
    const InventorySerializable& hero = save.GameWorld.Hero.Inventory;
    EXPECT_EQ(hero.GetStackableItemBy(ItemType::HeroLevel), 3);
    EXPECT_EQ(hero.GetStackableItemBy(ItemType::Experience), 5);
    EXPECT_EQ(DeserializeInventory(hero)->GetLastObtainedItemTier(ItemType::Axe), 2);
    EXPECT_TRUE(hero.HasToken(TokenRegistry::GetIntToken("behind")));
    EXPECT_FALSE(hero.HasToken(TokenRegistry::GetIntToken("running")));
    // The quests give less experience than the hero has by now.
    give(quests[0], "behind", 1);
    EXPECT_EQ(Open().GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::HeroLevel), 3);
    // What he has is enough for the next level now.
    Content.Config.HeroConfig.ExperienceLevels = {0, 10, 20, 4, 30};
    const GameSerializable later = Open();
    EXPECT_EQ(later.GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::HeroLevel), 4);
    EXPECT_EQ(later.GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::Experience), 1);
  });
}

TEST_F(QuestChanges, KeepAdsAwayFromWhoHasPaidForThat) {
  Save(0, 1);
  Content.Config.ShopConfig.NoAdsOfferConfig = {.InternalId = "no_ads",
                                                .Rewards = {{.ItemType = ItemType::Token, .Data = "quiet"}}};
  const auto isQuiet = [&] {
    return Open().GameWorld.Hero.Inventory.HasToken(TokenRegistry::GetIntToken("quiet"));
  };
  EXPECT_FALSE(isQuiet());
  PurchasesSerializable purchases = Storage.LoadPurchases();
  purchases.Purchases = {{.ProductId = "no_ads", .BuyCount = 1}};
  Storage.Save(purchases);
  EXPECT_TRUE(isQuiet());
}

TEST_F(ContentChanges, AreFeltInOutfitsGearAndGiftsOfTime) {
  constexpr int Owned = 1;
  const auto speed = [](float value) {
    return SkinConfig{.Id = Owned, .Bonuses = {{.BonusType = BonusType::MoveSpeed, .BonusValue = value}}};
  };
  const auto sword = [](float value) {
    return GearConfig{.GearType = GearType::Gum,
                      .EquipType = EquipType::Snack,
                      .BonusType = BonusType::SwordDamage,
                      .RarityValues = {{RarityType::Rare, value}}};
  };
  SkinsSerializable skins{.Skins = {0, Owned}, .EntityId = 3};
  Storage.Save(skins);
  auto hero = Storage.Load<HeroSerializable>();
  hero.EquipmentInventory.Items = {{EquipType::Snack, {GearType::Gum, RarityType::Rare}}};
  Storage.Save(hero);
  TimeRiftSerializable rift;
  rift.CurrentBonusTiers = {{TieredBonusType::TimeRiftHP, 2}};
  Storage.Save(rift);
  BonusSerializable timed;
  timed.BonusFeatureType = BonusFeatureType::Equipment;
  timed.TargetTime = Engine::DateTime::Max;
  Storage.Save(timed);

  struct Case {
    std::vector<SkinConfig> Skins;
    std::vector<GearConfig> Gears;
    std::vector<TierBonusConfig> Tiers;
    std::vector<float> Values;
  };
  for (const Case& c : std::vector<Case>{{{speed(1.1f)}, {sword(2)}, {}, {1.1f, 2}},
                                         {{speed(1.2f)}, {sword(2)}, {}, {1.2f, 2}},
                                         {{speed(1.2f)}, {sword(3)}, {}, {1.2f, 3}},
                                         {{}, {sword(3)}, {{1, 20}, {2, 40}}, {3, 40}},
                                         {{}, {}, {{1, 20}, {2, 80}}, {80}},
                                         {{}, {}, {{1, 30}}, {30}},
                                         {{}, {}, {}, {}}}) {
    Content.Config.SkinsConfig.Configs = c.Skins;
    Content.Config.GearsConfig.Gears = c.Gears;
    Content.Config.BonusesConfig.TieredBonuses[TieredBonusType::TimeRiftHP].TieredConfig = c.Tiers;
    std::vector<float> values;
    for (const BonusSerializable& bonus : Open().Bonuses)
      if (!bonus.TargetTime.IsSet()) values.push_back(bonus.Value);
    EXPECT_THAT(values, testing::UnorderedElementsAreArray(c.Values));
    EXPECT_EQ(Storage.LoadAll<BonusSerializable>().size(), values.size() + 1);
  }
}

TEST_F(ContentChanges, MoveGearToWhereItIsWornNow) {
  const auto wear = [&](EquipType gum, EquipType coffee) {
    auto hero = Storage.Load<HeroSerializable>();
    hero.EquipmentInventory.Items = {{EquipType::Snack, {GearType::Gum}},
                                     {EquipType::Booster, {GearType::CoffeeShot}}};
    Storage.Save(hero);
    Content.Config.GearsConfig.Gears = {{.GearType = GearType::Gum, .EquipType = gum},
                                        {.GearType = GearType::CoffeeShot, .EquipType = coffee}};
    std::map<EquipType, GearType> worn;
    for (const auto& item : Open().GameWorld.Hero.EquipmentInventory.Items) worn[item.k] = item.v.Key;
    return worn;
  };
  using testing::Pair, testing::UnorderedElementsAre;
  using enum EquipType;
  EXPECT_THAT(wear(Snack, Booster),
              UnorderedElementsAre(Pair(Snack, GearType::Gum), Pair(Booster, GearType::CoffeeShot)));
  EXPECT_THAT(wear(Artifact, Booster),
              UnorderedElementsAre(Pair(Artifact, GearType::Gum), Pair(Booster, GearType::CoffeeShot)));
  EXPECT_THAT(wear(Booster, Booster), UnorderedElementsAre(Pair(Booster, GearType::CoffeeShot)));
}

TEST_F(ContentChanges, GiveBackWhatAWorkshopNoLongerUses) {
  struct Case {
    std::string Name;
    std::function<void(MapConfig& map, ConverterTypeConfig& type)> Change;
    int Wood;
  };
  constexpr int InStock = 7;
  Content.Map.Converters = {{.Id = 1, .ConverterType = ConverterType::WoodToPlanks}};
  for (const Case& c : std::vector<Case>{
           {"nothing", [](auto&, auto&) {}, 0},
           {"works with something else",
            [](auto&, auto&type) {
              type.Contract.Requirements = {{ItemType::Coraluma, 1}};
            },
            InStock},
           {"wants more for an order", [](auto&map, auto&) { map.Converters[0].RequirementAmount = {3}; }, 1},
           {"gone", [](auto&map, auto&) { map.Converters.clear(); }, InStock},
       }) {
    SCOPED_TRACE(c.Name);
    Storage.ResetSave();
    ConverterSerializable saw;
    saw.MapId = "map";
    saw.Id = 1;
    saw.Inventory.StackableItems = {{ItemType::Wood, InStock}};
    Storage.Save(saw);
    Content.Config.GameObjectConfigs.Converters = {
        {.ConverterType = ConverterType::WoodToPlanks,
         .Contract = {.Reward = {ItemType::Plank, 1}, .Requirements = {{ItemType::Wood, 1}}}}};
    c.Change(Content.Map, Content.Config.GameObjectConfigs.Converters.front());
    Open();
    const GameSerializable save = Open();
    EXPECT_EQ(save.GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::Wood), c.Wood);
    EXPECT_EQ(save.GameWorld.ConvertersById.at(1).Inventory.GetStackableItemBy(ItemType::Wood),
              InStock - c.Wood);
  }
}

TEST_F(ContentChanges, GiveBackWhatLiesOnMapsThatAreGone) {
  Content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>())->Id = "cave";
  for (const char* map : {"cave", "lost"}) {
    UnlockerSerializable platform;
    platform.MapId = map;
    platform.Inventory.StackableItems = {{ItemType::Coraluma, 4}};
    ConverterSerializable saw;
    saw.MapId = map;
    saw.Inventory.StackableItems = {{ItemType::Wood, 3}};
    Storage.Save(platform);
    Storage.Save(saw);
  }
  Open();
  const InventorySerializable hero = Open().GameWorld.Hero.Inventory;
  EXPECT_EQ(hero.GetStackableItemBy(ItemType::Coraluma), 4);
  EXPECT_EQ(hero.GetStackableItemBy(ItemType::Wood), 3);
}

TEST_F(ContentChanges, GiveWhatARaidThatIsNoMoreHasCostOrBrought) {
  struct Case {
    RaidState State;
    int StartType;
    bool IsGone;
    int Fuel;
    std::vector<ItemAmount> DueRewards;
  };
  constexpr int Paid = -1;
  constexpr int NotPaidYet = 0;
  for (const Case& c : std::vector<Case>{{RaidState::InProgress, Paid, false, 0},
                                         {RaidState::InProgress, Paid, true, 1},
                                         {RaidState::Completed, Paid, true, 7, {{ItemType::Fuel, 7}}},
                                         {RaidState::InProgress, NotPaidYet, true, 0},
                                         {RaidState::Finished, Paid, true, 0}}) {
    Storage.ResetSave();
    RaidsSerializable raid;
    raid.LevelLocator = {"Planet", 0, 3};
    raid.Status = c.State;
    raid.RaidStartType = c.StartType;
    raid.DueRewards = c.DueRewards;
    raid.HasHpBonus = AdsRewardGettingType::Currency;
    raid.HasDamageBonus = AdsRewardGettingType::Ads;
    Storage.Save(raid);
    Content.Config.FeaturesConfig.RaidsConfig = {
        .Planets = {{.PlanetId = "Planet", .Levels = {{.GlobalIdx = c.IsGone ? 4 : 3}}}},
        .StartPrice = {ItemType::Fuel, 1},
        .PossibleBonuses = {
            {.Bonus = {.BonusType = BonusType::SwordDamage}, .Price = {ItemType::Wood, 3}},
            {.Bonus = {.BonusType = BonusType::MaxHP_Absolute}, .Price = {ItemType::Wood, 5}}}};
    Open();
    const GameSerializable save = Open();
    EXPECT_EQ(save.GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::Fuel), c.Fuel);
    EXPECT_EQ(save.GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::Wood), c.Fuel == 1 ? 5 : 0);
    EXPECT_EQ(save.RaidsSerializable.Status, c.IsGone ? RaidState::Finished : c.State);
  }
}

}  // namespace
}  // namespace Varnholt::Server
