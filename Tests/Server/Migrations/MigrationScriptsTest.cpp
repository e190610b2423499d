#include "App/Server/Migrations/MigrationScripts.h"

#include <gmock/gmock.h>

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/SaveVersion.h"
#include "Engine/App/Application.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/HexCoords.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using Engine::JsonValue;

// A save of an old game, with just the documents that matter.
class OldSave {
 public:
  OldSave() : _app({.Data = _folder.Path()}) {
    _config.ContentVersion = 510;
    _config.PlanetsConfig.Planets = {{.MainLocation = "planet02"}};
    _config.SubscriptionConfig.SubscriptionTokenShow = "subscription";
    std::vector<QuestConfig> quests(230);
    for (int i = 0; i < 230; ++i) quests[i].GlobalIdx = i;
    _config.QuestTreeConfig.QuestLines = {
        {.Name = "MainLine",
         .QuestGroups = {{.Name = "Cloverholm", .QuestBlocks = {{.Name = "First", .Quests = FirstQuests()}}},
                         {.Name = "Industrion", .QuestBlocks = {{.Name = "All", .Quests = quests}}}}}};
    DailyRewardFeatureConfig& calendar = _config.FeaturesConfig.DailyRewardFeatureConfig;
    calendar.Free = {{.UniqueReward = {ItemType::Wood, 1}},
                     {.UniqueReward = {ItemType::Skin, 5}},
                     {.UniqueReward = {ItemType::Skin, 8}}};
    calendar.UpdateDayIds();
    _storage.Init(_app, _config);
    _storage.InitStorage();
  }

  template <class T>
  void Add(std::string text) {
    std::ranges::replace(text, '\'', '"');
    JsonValue document = Engine::ParseJson(text);
    _storage.Database().SaveDocument(T::Description(), std::move(document));
  }
  // Brings the save from just before a script to just after it.
  void Run(int version) {
    for (const MigrationScript& script : AllMigrationScripts()) {
      if (script.ContentVersion == version) script.Migrate(_storage, _config);
    }
  }
  // All documents of the kind, one a line.
  template <class T>
  std::string Text() {
    std::string text;
    for (JsonValue& document : _storage.Database().Documents(T::Description())) {
      document.Remove("_id");
      text += (text.empty() ? "" : "\n") + Engine::PrintJson(document);
    }
    std::ranges::replace(text, '"', '\'');
    return text;
  }
  StorageManager& Storage() { return _storage; }

 private:
  static std::vector<QuestConfig> FirstQuests() {
    std::vector<QuestConfig> quests(2);
    quests[0].GlobalIdx = 0;
    quests[0].DescriptionKey = "chop_first_trees";
    quests[1].GlobalIdx = 1;
    quests[1].DescriptionKey = "raise_first_land";
    quests[1].Rewards = {{ItemType::Wood, 5}};
    return quests;
  }

  Engine::TemporaryFolder _folder;
  Engine::Application _app;
  GameConfig _config;
  StorageManager _storage;
};

TEST(MigrationScripts, LearnTheNamesOfQuests) {
  OldSave save;
  save.Add<QuestSerializable>("{'Idx':10002}");
  save.Add<QuestSerializable>("{'Idx':3}");
  save.Add<QuestSerializable>("{'Other':1}");
  save.Run(101);
  EXPECT_EQ(save.Text<QuestSerializable>(),
            "{'QuestLocator':{'LineName':'MainLine','GroupName':'Industrion','BlockName':'All','QuestIdx':1,"
            "'SubQuestIdx':2,'Key':''}}\n"
            "{'QuestLocator':{'LineName':'MainLine','GroupName':'Industrion','BlockName':'All','QuestIdx':1,"
            "'SubQuestIdx':-1,'Key':''}}\n"
            "{'Other':1}");
}

TEST(MigrationScripts, RestartChangedQuestsAndTakeTheirRewardsBack) {
  struct Case {
    int QuestIdx;
    const char* State;
    int NewQuestIdx;
    int Experience;
  };
  for (const Case& test :
       {Case{5, "Collected", 5, 100}, Case{6, "Completed", 6, 100}, Case{6, "Collected", 6, 75},
        Case{7, "Completed", 6, 75}, Case{7, "Collected", 6, 50}, Case{8, "Collected", 8, 75}}) {
    SCOPED_TRACE(fmt::format("{} {}", test.QuestIdx, test.State));
    OldSave save;
    save.Add<HeroSerializable>("{'Inventory':{'StackableItems':{'Experience':100},'DataItems':{}}}");
    save.Add<QuestSerializable>(
        fmt::format("{{'QuestLocator':{{'LineName':'MainLine','GroupName':'Industrion','BlockName':'All',"
                    "'QuestIdx':{},'SubQuestIdx':-1}},'State':'{}'}}",
                    test.QuestIdx, test.State));
    save.Run(102);
    const std::string quest = save.Text<QuestSerializable>();
    EXPECT_NE(quest.find(fmt::format("'QuestIdx':{},", test.NewQuestIdx)), std::string::npos) << quest;
    EXPECT_EQ(quest.find("'State':'InProgress'") != std::string::npos, test.QuestIdx >= 6) << quest;
    EXPECT_EQ(save.Text<HeroSerializable>(),
              fmt::format("{{'Inventory':{{'StackableItems':{{'Experience':{}}},'DataItems':{{}}}}}}",
                          test.Experience));
  }
}

TEST(MigrationScripts, LeaveAHeroWithoutInventoryAsHeIs) {
  for (const char* const hero : {"{'EntityId':1}", "{'EntityId':1,'Inventory':null}"}) {
    OldSave save;
    save.Add<HeroSerializable>(hero);
    save.Add<HexSerializable>(
        fmt::format("{{'MapId':'Industrion','HexId':{},'IsUnlocked':true}}", HexCoords(-1, 4).ToId()));
    save.Add<QuestSerializable>(
        "{'QuestLocator':{'LineName':'MainLine','GroupName':'Industrion','BlockName':'All','QuestIdx':7,"
        "'SubQuestIdx':-1},'State':'Collected'}");
    save.Run(102);
    EXPECT_EQ(save.Text<HeroSerializable>(), hero);
  }
}

TEST(MigrationScripts, TurnNamesIntoNumbers) {
  OldSave save;
  save.Add<HeroSerializable>(
      "{'Inventory':{'StackableItems':{'Wood':5,'Iron':2},'TieredItems':{'Axe':[0]},'DataItems':{}}}");
  save.Add<QuestSerializable>("{'State':'Collected'}");
  save.Add<PurchasesSerializable>("{'Purchases':[{'ProductType':'Subscription'}]}");
  save.Add<ShopDailyDealsSerializable>("{'Items':[{'Item':{'ItemType':'Bomb'},'Price':null}]}");
  // A second run finds nothing more to do.
  save.Run(104);
  EXPECT_EQ(save.Text<HeroSerializable>(),
            "{'Inventory':{'StackableItems':[{'k':1,'v':5},{'k':32,'v':2}],'TieredItems':[{'k':13,'v':[0]}],"
            "'DataItems':[]}}");
  EXPECT_EQ(save.Text<QuestSerializable>(), "{'State':4}");
  EXPECT_EQ(save.Text<PurchasesSerializable>(), "{'Purchases':[{'ProductType':2}]}");
  EXPECT_EQ(save.Text<ShopDailyDealsSerializable>(), "{'Items':[{'Item':{'ItemType':37},'Price':null}]}");
}

TEST(MigrationScripts, GiveEverythingAnIdOfItsOwn) {
  OldSave save;
  save.Add<MapSerializable>("{'MapName':'planet02','LastAvailableEntityId':41}");
  save.Add<HexSerializable>("{'MapId':'planet02','EntityId':7}");
  save.Add<HexSerializable>("{'MapId':'Industrion','EntityId':7}");
  save.Add<ChestSerializable>("{'MapId':'Industrion','EntityId':8}");
  save.Add<UnlockerSerializable>("{'MapId':'planet02','EntityId':10,'LockableEntityId':7}");
  save.Add<UnlockerSerializable>("{'MapId':'Industrion','EntityId':10,'LockableEntityId':7}");
  save.Add<SkinsSerializable>("{'EntityId':7}");
  save.Add<BonusSerializable>("{'EntityId':9,'ParentEntityId':7,'ProducerEntityId':8}");
  save.Run(201);
  EXPECT_EQ(save.Text<SkinsSerializable>(), "{'EntityId':41}");
  EXPECT_EQ(save.Text<BonusSerializable>(), "{'EntityId':9,'ParentEntityId':41,'ProducerEntityId':8}");
  EXPECT_EQ(save.Text<ChestSerializable>(), "{'MapId':'Industrion','EntityId':42}");
  EXPECT_EQ(save.Text<HexSerializable>(),
            "{'MapId':'planet02','EntityId':7}\n{'MapId':'Industrion','EntityId':43}");
  EXPECT_EQ(save.Text<UnlockerSerializable>(),
            "{'MapId':'planet02','EntityId':10,'LockableEntityId':7}\n"
            "{'MapId':'Industrion','EntityId':44,'LockableEntityId':43}");
  EXPECT_EQ(save.Storage().LoadPlayerData().LastAvailableEntityId, 45);
}

TEST(MigrationScripts, GiveNoIdThatSomethingElseJustGot) {
  OldSave save;
  save.Add<MapSerializable>("{'MapName':'planet02','LastAvailableEntityId':41}");
  save.Add<HexSerializable>("{'MapId':'planet02','EntityId':7}");
  save.Add<SkinsSerializable>("{'EntityId':7}");
  save.Add<DoubleGatherSerializable>("{'EntityId':41}");
  save.Add<BonusSerializable>("{'EntityId':42}");
  save.Run(201);
  EXPECT_EQ(save.Text<SkinsSerializable>(), "{'EntityId':41}");
  EXPECT_EQ(save.Text<DoubleGatherSerializable>(), "{'EntityId':42}");
  EXPECT_EQ(save.Text<BonusSerializable>(), "{'EntityId':43}");
}

TEST(MigrationScripts, KnowWhomThePlayerHasPassed) {
  struct Case {
    int QuestIdx;
    int State;
    const char* Bosses;
  };
  const char* const corpBossIsDead =
      "{'MapId':'CorpBase','Id':0,'State':2}\n{'MapId':'IndustrionBase','Id':5}";
  for (const Case& test : {Case{80, 2, corpBossIsDead}, Case{76, 3, corpBossIsDead},
                           Case{76, 2, "{'MapId':'CorpBase','Id':0}\n{'MapId':'IndustrionBase','Id':5}"}}) {
    OldSave save;
    save.Add<MonsterSerializable>("{'MapId':'CorpBase','Id':0}");
    save.Add<MonsterSerializable>("{'MapId':'IndustrionBase','Id':5}");
    save.Add<QuestSerializable>(fmt::format(
        "{{'State':{},'QuestLocator':{{'LineName':'MainLine','GroupName':'Industrion','BlockName':"
        "'All','QuestIdx':{}}}}}",
        test.State, test.QuestIdx));
    save.Run(202);
    EXPECT_EQ(save.Text<MonsterSerializable>(), test.Bosses);
  }
}

TEST(MigrationScripts, MendTheShop) {
  OldSave save;
  save.Add<ShopDailyDealsSerializable>(
      "{'Items':[{'IsBought':true,'IsAdsSlot':true,'Price':null}],'RefreshTime':{'$date':'2025-03-07T14:00:"
      "00Z'}"
      "}");
  save.Add<PurchasesSerializable>(
      "{'Purchases':[{'ProductId':'offer_no_ads','ProductType':1},{'ProductId':'gems','ProductType':1}]}");
  save.Run(203);
  save.Run(450);
  save.Run(450);
  save.Run(452);
  EXPECT_EQ(save.Text<ShopDailyDealsSerializable>(),
            "{'Items':[{'IsBought':true,'Price':null,'IsFreeSlot':true}],'RefreshTime':638769528000000000}");
  EXPECT_EQ(save.Storage().Load<ShopDailyDealsSerializable>().RefreshTime,
            Engine::DateTime::FromDate(2025, 3, 7, 14));
  EXPECT_EQ(
      save.Text<PurchasesSerializable>(),
      "{'Purchases':[{'ProductId':'offer_no_ads','ProductType':1},{'ProductId':'gems','ProductType':0}]}");
}

TEST(MigrationScripts, GiveWhatWasAddedBehindThePlayer) {
  OldSave save;
  save.Add<HeroSerializable>("{'Inventory':{'DataItems':[]}}");
  save.Add<HexSerializable>(
      fmt::format("{{'MapId':'planet02','HexId':{},'IsUnlocked':true}}", HexCoords(11, -3).ToId()));
  save.Add<StartedScenariosSerializable>("{'ScenarioIds':[]}");
  save.Add<QuestSerializable>(
      "{'State':4,'QuestLocator':{'LineName':'MainLine','GroupName':'Industrion','BlockName':'All','QuestIdx'"
      ":226}}");
  save.Add<QuestSerializable>(
      "{'State':4,'QuestLocator':{'LineName':'MainLine','GroupName':'Industrion','BlockName':'All','QuestIdx'"
      ":227}}");
  save.Add<ObstacleSerializable>("{'MapId':'Raptoris_Ship','Id':'117','IsInteractionAreaShown':true}");
  save.Run(400);
  save.Run(451);
  save.Run(500);
  EXPECT_EQ(save.Text<StartedScenariosSerializable>(), "{'ScenarioIds':['RaptorisGraceToLizard']}");
  EXPECT_EQ(save.Storage().Load<HeroSerializable>().Inventory.DataItems.at(0).v,
            std::vector{TokenRegistry::GetIntToken("raids_enabled")});
  EXPECT_NE(save.Text<QuestSerializable>().find("{'State':2"), std::string::npos);
  EXPECT_EQ(save.Text<ObstacleSerializable>(),
            "{'MapId':'Raptoris_Ship','Id':'117','IsInteractionAreaShown':false}");
}

TEST(MigrationScripts, SwapWhatWasMixedUp) {
  const int noAds = TokenRegistry::GetIntToken("offer_no_ads_trigger"),
            subscription = TokenRegistry::GetIntToken("subscription");
  OldSave save;
  save.Add<HeroSerializable>(fmt::format("{{'Inventory':{{'DataItems':[{{'k':19,'v':[{},5]}}]}}}}", noAds));
  save.Add<BonusSerializable>("{'BonusFeatureType':7,'BonusType':19}");
  save.Add<BonusSerializable>("{'BonusFeatureType':2,'BonusType':19}");
  save.Run(501);
  save.Run(510);
  EXPECT_EQ(save.Text<BonusSerializable>(),
            "{'BonusFeatureType':7,'BonusType':20}\n{'BonusFeatureType':2,'BonusType':19}");
  EXPECT_EQ(save.Text<HeroSerializable>(),
            fmt::format("{{'Inventory':{{'DataItems':[{{'k':19,'v':[5,{}]}}]}}}}", subscription));
}

TEST(MigrationScripts, KnowTheOutfitsOfTheCalendarByThemselves) {
  OldSave save;
  save.Add<SkinsSerializable>("{'Skins':[0,5]}");
  save.Add<DailyRewardSerializable>("{'FreeDaysUniqueCollected':['f_u_0','f_u_1','f_u_2']}");
  save.Add<DayRewardSerializable>("{'DayRewardId':'f_u_1'}");
  save.Run(511);
  EXPECT_EQ(save.Text<DailyRewardSerializable>(),
            "{'FreeDaysUniqueCollected':['f_u_0','f_u_skin_5','f_u_2']}");
  EXPECT_EQ(save.Text<DayRewardSerializable>(), "{'DayRewardId':'f_u_skin_5'}");
}

TEST(MigrationScripts, TellWhichQuestsAreDone) {
  struct Case {
    QuestState State;
    const char* Place;
    const char* Done;
  };
  const char* const second = "{'Keys':['raise_first_land','break_first_ore']}";
  for (const Case& c :
       {Case{QuestState::InProgress, second, "['chop_first_trees']"},
        {QuestState::InProgress, "{'Keys':['gone','raise_first_land']}", "['chop_first_trees']"},
        {QuestState::InProgress, "{'GroupName':'Cloverholm','BlockName':'First','QuestIdx':1}",
         "['chop_first_trees']"},
        // The story has had another block since.
        {QuestState::InProgress, "{'GroupName':'Cloverholm','BlockName':'Landfall','QuestIdx':2}",
         "['chop_first_trees','raise_first_land']"},
        {QuestState::Completed, second,
         "['chop_first_trees'],'DueRewards':[{'ItemType':1,'Amount':5,'Data':-1}]"},
        // The story was shorter when it ended.
        {QuestState::Collected, "{'Keys':['raise_first_land']}",
         "['chop_first_trees','raise_first_land']"}}) {
    OldSave save;
    save.Add<QuestSerializable>(fmt::format("{{'State':{},'IsActiveQuest':true,'QuestLocator':{}}}",
                                            static_cast<int>(c.State), c.Place));
    save.Run(512);
    // A save whose version is damaged is brought up to date once more.
    save.Run(512);
    EXPECT_THAT(save.Text<QuestSerializable>(), testing::EndsWith(fmt::format("'Done':{}}}", c.Done)));
  }
}

// Of two with one number, only the first would ever run.
TEST(MigrationScripts, FollowOneAnotherUpToTheVersionOfTheSave) {
  int version = 0;
  for (const MigrationScript& script : AllMigrationScripts())
    EXPECT_GT(script.ContentVersion, std::exchange(version, script.ContentVersion));
  EXPECT_EQ(version, SaveVersion);
}

}  // namespace
}  // namespace Varnholt::Server
