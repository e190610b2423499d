#include <gmock/gmock.h>

#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Server/Lockables/ServerLockableManager.h"
#include "App/Server/Quests/ActiveQuest.h"
#include "App/Server/Quests/QuestTime.h"
#include "App/Server/ResourcePurchases/ResourcePurchases.h"
#include "App/Server/Saves/EntityRecords.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "App/Server/World/NetworkMessagesToEvents.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using testing::ElementsAre;

template <class Phase>
std::shared_ptr<IQuestPhaseConfig> Make(void (*fill)(Phase&)) {
  const auto phase = std::make_shared<Phase>();
  fill(*phase);
  return phase;
}
template <class Phase>
std::shared_ptr<IQuestPhaseConfig> Resource(ItemType type, int amount) {
  const auto phase = std::make_shared<Phase>();
  phase->Resource = {type, amount};
  return phase;
}

// The line of the small content has two quests.
struct Quests : testing::Test {
  QuestConfig& Quest(int index) {
    return Content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests[index];
  }

  void Start(std::optional<QuestSerializable> saved = {},
             std::vector<NonRecoverableDepositSerializable> deposits = {}) {
    Content.Config.QuestTreeConfig.UpdateIndices();
    Game = std::make_unique<TestGame>(Content);
    Game->Save.ActiveQuest = std::move(saved);
    Game->Save.AllQuests = SubQuests;
    Game->Storage.NonRecoverableDeposits = std::move(deposits);
    Game->Storage.Monsters = Monsters;
    Game->Save.GameWorld.Hero.Inventory.StackableItems.push_back({ItemType::Wood, WoodAtStart});
    Game->Server.Services.Add(Transactions);
    Game->Server.Services.Add(Lockables);
    Game->Step();
    Transactions.SetWorld(Game->Server.World);
    Lockables.SetWorld(Game->Server.World);
    auto& client = Game->Network.ClientDispatcher();
    _received +=
        client.Subscribe<ShowDialogNetworkMessage>([this](const auto& m) { Dialogs.push_back(m->DialogId); });
    _received += client.Subscribe<SetQuestProgressNetworkMessage>([this](const auto& m) {
      if (m->QuestLocator.SubQuestIdx < 0) Progress.push_back(m->Progress);
    });
    _received += client.Subscribe<HideQuestPointerNetworkMessage>(
        [this](const auto& m) { HiddenPointers.push_back(m->TargetFullIdTag.Id); });
    _received +=
        client.Subscribe<QuestContentEndNetworkMessage>([this](const auto&) { HasContentEnded = true; });
    AddNetworkMessagesToEvents(Game->Server.World);
    AddActiveQuest(Game->Server.World);
    Step();
  }
  void Step(int count = 4) {
    for (int i = 0; i < count; ++i) Game->Step();
  }
  void Gather(ItemType type, int amount) {
    Game->SendToServer(GatherDepositRequestNetworkMessage{{type, amount}, 5});
    Step();
  }
  void Collect() {
    Game->SendToServer(CollectQuestRewardRequestNetworkMessage{});
    Step();
  }
  QuestState State() { return Game->Server.At<C_QuestState>("ActiveQuest").State; }
  int GlobalIdx() { return Game->Server.At<C_QuestLocator>("ActiveQuest").Locator.GlobalIdx; }

  SmallContent Content;
  std::vector<QuestSerializable> SubQuests;
  std::vector<MonsterSerializable> Monsters;
  int WoodAtStart = 0;
  ServerTransactionManager Transactions;
  ServerLockableManager Lockables;
  std::unique_ptr<TestGame> Game;
  std::vector<std::string> Dialogs, HiddenPointers;
  std::vector<int> Progress;
  bool HasContentEnded = false;

 private:
  Engine::Subscriptions _received;
};

TEST_F(Quests, KnowWhatWasGatheredOnOtherMaps) {
  Quest(0).Phases = {Make<GatherNonRecoverableDepositQuestPhaseConfig>([](auto& phase) {
    phase.FullIdTag = {"moon", ObjectType::ResourceDeposit, "3"};
  })};
  Start();
  EXPECT_EQ(State(), QuestState::InProgress);
  NonRecoverableDepositSerializable touched, gathered;
  touched.MapId = gathered.MapId = "moon";
  touched.Id = 4;
  gathered.Id = 3;
  for (const float health : {2.0f, 0.0f}) {
    gathered.Hp = health;
    Start({}, {touched, gathered});
    EXPECT_EQ(State(), health > 0 ? QuestState::InProgress : QuestState::Completed);
  }
}

// Nobody can break the same star twice, put on what he wears or get another axe or outfit of a kind.
TEST_F(Quests, CountWhatThePlayerDidBeforeTheyBegan) {
  Content.Config.GameObjectConfigs.ResourceDeposits[0].NonRecoverable = true;
  const auto star = Make<GatherNonRecoverableDepositQuestPhaseConfig>([](auto& phase) {
    phase.FullIdTag = {"map", ObjectType::ResourceDeposit, "1"};
  });
  const auto outfit = Make<EquipSkinQuestPhaseConfig>([](auto& phase) { phase.SkinId = 0; });
  const auto axe = Resource<GetResourceQuestPhaseConfig>(ItemType::Axe, 1);
  const auto newOutfit = Resource<GetResourceQuestPhaseConfig>(ItemType::Skin, 0);
  for (const auto& phase : {star, outfit, axe, newOutfit}) {
    Quest(1).Phases = {phase};
    Start();
    Game->Server.HeroInventory().AddItem(ItemType::Axe, 2);
    for (auto [deposit, health] :
         Game->Server.World.Query<C_HealthPoints>().With<C_NonRecoverableResourceDepositTag>())
      health.HealthPoints = 0;
    Gather(ItemType::Wood, 1);
    Collect();
    EXPECT_EQ(GlobalIdx(), 1);
    EXPECT_EQ(State(), QuestState::Completed) << Quest(1).PhaseType(0);
  }
}

TEST_F(Quests, DoNotWaitForMonstersThatNeverComeAgain) {
  Quest(0).Phases = {Make<KillsQuestPhaseConfig>([](auto& phase) {
    phase.MonsterType = MonsterType::Golem;
    phase.Amount = 2;
  })};
  MapConfig& moon = *Content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());
  moon.Id = "moon";
  MonsterSerializable beaten;
  beaten.MapId = moon.Id;
  beaten.Id = 4;
  beaten.State = MonsterState::WasDead;
  for (const bool hasOnlyOneLife : {false, true}) {
    MonsterConfig golem;
    golem.Id = beaten.Id;
    golem.Type = MonsterType::Golem;
    golem.HasOnlyOneLife = hasOnlyOneLife;
    moon.Monsters = {golem};
    Monsters = {};
    Start();
    EXPECT_EQ(State(), QuestState::InProgress);
    Monsters = {beaten};
    Start();
    EXPECT_EQ(State(), hasOnlyOneLife ? QuestState::Completed : QuestState::InProgress);
  }
}

TEST_F(Quests, DoNotWaitForWhatIsGone) {
  MapChestConfig chest = On<MapChestConfig>({0, 0});
  chest.Reward = {ItemType::Wood, 1};
  Content.Map.Chests = {chest};
  Content.Map.CompleteTags();
  const auto visit = std::make_shared<WaitingMinDistanceToObjectQuestPhaseConfig>();
  const auto use = std::make_shared<WaitingInteractionWithObjectQuestPhaseConfig>();
  const auto startWith = [&](const char* map, const char* id) {
    visit->ObjectId = use->ObjectId = {map, ObjectType::Chest, id};
    Start(QuestSerializable{.State = QuestState::InProgress});
    return State();
  };
  for (const std::shared_ptr<IQuestPhaseConfig>& phase :
       {std::shared_ptr<IQuestPhaseConfig>(visit), std::shared_ptr<IQuestPhaseConfig>(use)}) {
    Quest(0).Phases = {phase};
    EXPECT_EQ(startWith("moon", "emptied"), QuestState::InProgress) << "nobody knows before he is there";
    EXPECT_EQ(startWith("map", "emptied"), QuestState::Completed);
    EXPECT_EQ(startWith("map", "1"), QuestState::InProgress);

    AddResourcePurchases(Game->Server.World);
    Game->SendToServer(
        RequestResourcePurchaseNetworkMessage{.EntityId = Game->Server.At<C_EntityId>("Chest_0_0").EntityId,
                                              .Source = PurchasedResourceSource::Chest,
                                              .PromisedByAd = {ItemType::Wood, 1}});
    Step();
    EXPECT_EQ(State(), QuestState::Completed) << "emptied while the quest waits";
  }
}

TEST_F(Quests, LeadFromPhaseToPhaseAndFromRewardToReward) {
  Quest(0).Phases = {Make<ShowDialogQuestPhaseConfig>([](auto& phase) { phase.DialogId = "hello"; }),
                     Make<WaitingFinishDialogQuestPhaseConfig>([](auto& phase) {
                       phase.DialogId = "hello";
                       phase.HasImpactToProgress = false;
                     }),
                     Resource<GatherResourceQuestPhaseConfig>(ItemType::Wood, 5)};
  Quest(0).Rewards = {{ItemType::HardCurrency, 3}};
  Quest(1).Phases = {Resource<HasResourceQuestPhaseConfig>(ItemType::HardCurrency, 4)};
  Start();
  EXPECT_THAT(Dialogs, ElementsAre("hello"));
  Gather(ItemType::Wood, 2);
  EXPECT_THAT(Progress, ElementsAre());

  Game->SendToServer(DialogFinishedNetworkMessage{"hello"});
  Step();
  Gather(ItemType::Wood, 2);
  Gather(ItemType::Coraluma, 9);
  Collect();
  EXPECT_EQ(State(), QuestState::InProgress);
  Gather(ItemType::Wood, 7);
  EXPECT_THAT(Progress, ElementsAre(2, 5));
  EXPECT_EQ(State(), QuestState::Completed);

  // The second request finds the next quest, which counts what the hero has.
  Game->SendToServer(CollectQuestRewardRequestNetworkMessage{});
  Collect();
  EXPECT_EQ(GlobalIdx(), 1);
  EXPECT_EQ(State(), QuestState::InProgress);
  EXPECT_EQ(Game->Server.HeroInventory().GetItemAmount(ItemType::HardCurrency), 3);
  EXPECT_THAT(Progress, ElementsAre(2, 5, 3));

  Transactions.ApplyTransactionImmediate(Transaction::Gain({ItemType::HardCurrency, 1}));
  Step();
  EXPECT_FALSE(HasContentEnded);
  Collect();
  EXPECT_TRUE(HasContentEnded);
  EXPECT_EQ(State(), QuestState::Collected);
}

// A new planet has led the hero back from its end to its beginning.
TEST_F(Quests, AskOnlyForTheLastOneAgain) {
  std::vector<QuestConfig>& quests =
      Content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests;
  quests = std::vector<QuestConfig>(5);
  for (size_t i = 0; i < quests.size(); ++i) quests[i].DescriptionKey = std::to_string(i);
  Start(QuestSerializable{.State = QuestState::InProgress, .Done = {"1", "2", "4"}});
  for (const int active : {0, 3, 4}) {
    EXPECT_EQ(GlobalIdx(), active);
    Collect();
  }
  EXPECT_TRUE(HasContentEnded);
}

TEST_F(Quests, GoOnWhereThePlayerLeft) {
  Quest(0).Phases = {Make<ShowDialogQuestPhaseConfig>([](auto& phase) { phase.DialogId = "hello"; }),
                     Make<WaitingFinishDialogQuestPhaseConfig>([](auto& phase) { phase.DialogId = "hello"; }),
                     Resource<HasResourceQuestPhaseConfig>(ItemType::Wood, 10)};
  QuestSerializable saved{.State = QuestState::InProgress, .Phase = {.Idx = 1}};
  Start(saved);
  EXPECT_THAT(Dialogs, ElementsAre("hello"));

  // Eight pieces were counted, and the hero still holds five of them.
  saved.ProgressPoints = 9;
  saved.Phase = {.ProgressPoints = 8, .Idx = 2};
  WoodAtStart = 5;
  Start(saved);
  Transactions.ApplyTransactionImmediate(Transaction::Gain({ItemType::Wood, 1}));
  Step();
  EXPECT_THAT(Progress, ElementsAre(10));

  // The line was at its end when the player left, and has grown since.
  saved.State = QuestState::Collected;
  Start(saved);
  EXPECT_EQ(GlobalIdx(), 1);
}

TEST_F(Quests, LeaveATalkToWhoeverStartsIt) {
  const auto waiting =
      Make<WaitingFinishDialogQuestPhaseConfig>([](auto& phase) { phase.DialogId = "hello"; });
  const QuestSerializable saved{.State = QuestState::InProgress, .Phase = {.Idx = 1}};
  const auto scene = std::make_shared<ScenarioConfig>();
  scene->Id = "meeting";
  const auto talk = std::make_shared<ShowDialog_ScenarioPhaseConfig>();
  scene->Phases = {talk};
  Content.Config.ScenariosConfig.Scenarios = {scene};
  Quest(0).Phases = {Make<RunScenarioQuestPhaseConfig>([](auto& phase) { phase.ScenarioId = "meeting"; }),
                     waiting};
  Start(saved);
  EXPECT_THAT(Dialogs, ElementsAre()) << "the player has not pressed the button yet";
  talk->DialogId = "hello";
  Start(saved);
  EXPECT_THAT(Dialogs, ElementsAre("hello")) << "the quest had begun it";
}

TEST_F(Quests, KeepHiddenPointersHidden) {
  const auto hide = [](const char* id) {
    const auto phase = std::make_shared<HideQuestPointerQuestPhaseConfig>();
    phase->TargetId.Id = id;
    return phase;
  };
  const auto both = std::make_shared<ParallelSubQuestPhaseConfig>();
  both->Quests = {{.Phases = {hide("bush")}}};
  Quest(0).Phases = {hide("tree"), both, Resource<HasResourceQuestPhaseConfig>(ItemType::Wood, 10),
                     hide("rock")};
  Start(QuestSerializable{.State = QuestState::InProgress, .Phase = {.Idx = 2}});
  EXPECT_THAT(HiddenPointers, ElementsAre("tree", "bush"));

  HiddenPointers.clear();
  SubQuests = {{.ObjectId = Engine::ObjectId::Make(Engine::DateTime::FromDate(2025, 3, 7)),
                .State = QuestState::Completed}};
  Start(QuestSerializable{
      .State = QuestState::InProgress, .Phase = {.Idx = 1}, .SubQuests = {SubQuests[0].ObjectId}});
  EXPECT_THAT(HiddenPointers, ElementsAre("tree", "bush")) << "an update has the bush hidden, too";
}

TEST_F(Quests, PointNoLongerAtLandThatHasComeUp) {
  MapPointConfig arrow;
  arrow.Coords = {0, 1};
  arrow.QuestPointerType = QuestPointerType::HexArrow;
  for (const char* const id : {"land", "tree"}) {
    arrow.FullIdTag.Id = id;
    Content.Map.MapPoints.push_back(arrow);
    arrow.QuestPointerType = QuestPointerType::Arrow;
    Quest(0).Pointers.push_back({"map", ObjectType::QuestPointer, id});
  }
  Content.Map.CompleteTags();
  Quest(0).Phases = {Make<UnlockLockableQuestPhaseConfig>([](auto& phase) {
                       phase.LockableId = {"map", ObjectType::Hex, "0_1"};
                     }),
                     Resource<HasResourceQuestPhaseConfig>(ItemType::Wood, 10)};
  for (const int phase : {0, 1})
    Start(QuestSerializable{.State = QuestState::InProgress, .Phase = {.Idx = phase}});
  EXPECT_THAT(HiddenPointers, ElementsAre("land"));

  HiddenPointers.clear();
  Content.Map.HexField[1].UnlockPrice.clear();
  Start(QuestSerializable{.State = QuestState::InProgress});
  EXPECT_THAT(HiddenPointers, ElementsAre("land")) << "it was open before the quest began";
}

TEST_F(Quests, CountAHeroWhoIsThereAlready) {
  Content.Config.GameObjectConfigs.Obstacles.resize(1);
  Content.Config.GameObjectConfigs.Obstacles[0].InteractionArea.Radius = 1;
  const auto use = std::make_shared<WaitingInteractionWithObjectQuestPhaseConfig>();
  Quest(0).Phases = {use};
  Content.Map.Obstacles = {On<ObstacleConfig>({0, 0}, "here"), On<ObstacleConfig>({0, 0}, "closed"),
                           On<ObstacleConfig>({0, 0}, "away"), On<ObstacleConfig>({0, 1}, "hidden")};
  for (const int open : {0, 2, 3}) Content.Map.Obstacles[open].IsInteractionEnable = true;
  Content.Map.Obstacles[2].Offset = {2, 0, 0};
  Content.Map.Obstacles[3].Offset = Content.Map.Obstacles[0].Position() - Content.Map.Obstacles[3].Position();
  Content.Map.CompleteTags();
  for (const ObstacleConfig& obstacle : Content.Map.Obstacles) {
    use->ObjectId = obstacle.FullIdTag;
    Start();
    EXPECT_EQ(State() == QuestState::Completed, obstacle.FullIdTag.Id == "here") << obstacle.FullIdTag.Id;
  }
}

TEST_F(Quests, RunSideBySideInAnyOrder) {
  const auto both = std::make_shared<ParallelSubQuestPhaseConfig>();
  both->Quests.resize(2);
  both->Quests[0].Phases = {Resource<GatherResourceQuestPhaseConfig>(ItemType::Wood, 2)};
  both->Quests[1].Phases = {Resource<GatherResourceQuestPhaseConfig>(ItemType::Coraluma, 3)};
  Quest(0).Phases = {both};
  Start();
  const Engine::Entity wood = Game->Server.Find("SubQuest_0");
  Gather(ItemType::Coraluma, 3);
  Gather(ItemType::Coraluma, 3);
  EXPECT_EQ(State(), QuestState::InProgress);
  Gather(ItemType::Wood, 5);
  EXPECT_EQ(State(), QuestState::Completed);
  EXPECT_THAT(Progress, ElementsAre(3, 5));
  EXPECT_THAT(Game->Storage.Deleted, testing::Contains(wood));
}

TEST_F(Quests, LeaveTheirPartsBehindWhenAnotherBegins) {
  for (const auto& [quest, wanted] : {std::pair(0, ItemType::Wood), {1, ItemType::Coraluma}}) {
    const auto only = std::make_shared<ParallelSubQuestPhaseConfig>();
    only->Quests = {{.Phases = {Resource<GatherResourceQuestPhaseConfig>(wanted, 3)}}};
    Quest(quest).Phases = {only};
  }
  Start();
  QuestLocator next = QuestLocator::ZeroLocator();
  Content.Config.QuestTreeConfig.GetNextQuest(next);
  SetActiveQuest(Game->Server.World, next);
  Gather(ItemType::Coraluma, 3);
  EXPECT_EQ(State(), QuestState::Completed);
}

TEST_F(Quests, LetWhatWasCompletedCountWhenAnUpdateAsksForMore) {
  const auto only = std::make_shared<ParallelSubQuestPhaseConfig>();
  only->Quests.resize(1);
  only->Quests[0].Phases = {Resource<GatherResourceQuestPhaseConfig>(ItemType::Wood, 9)};
  Quest(0).Phases = {only};
  SubQuests = {{.ObjectId = Engine::ObjectId::Make(Engine::DateTime::FromDate(2025, 3, 7)),
                .State = QuestState::Completed,
                .ProgressPoints = 5}};
  Start(QuestSerializable{.State = QuestState::InProgress, .SubQuests = {SubQuests[0].ObjectId}});
  EXPECT_EQ(State(), QuestState::Completed);
}

TEST_F(Quests, WaitUntilThePlayerHasSeenTheHexRise) {
  Quest(0).Phases = {Make<UnlockHexWithAnimationQuestPhaseConfig>([](auto& phase) {
    phase.LockableId = {"map", ObjectType::Hex, "0_1"};
  })};
  Content.Map.CompleteTags();
  Start();
  EXPECT_EQ(State(), QuestState::InProgress);
  Game->SendToServer(
      UnlockHexWithAnimationCompleteNetworkMessage{Game->Server.At<C_EntityId>("Hex_0_1").EntityId});
  Step();
  EXPECT_EQ(State(), QuestState::Completed);
}

// Land that costs a piece of coraluma, which the quest after it has the hero make.
TEST_F(Quests, OpenWhatNewOnesBehindThePlayerAskFor) {
  const auto open = [](const char* hex) {
    const auto phase = std::make_shared<UnlockHexWithAnimationQuestPhaseConfig>();
    phase->LockableId = {"map", ObjectType::Hex, hex};
    return phase;
  };
  HexConfig next = SmallContent::Hex({0, 2});
  next.UnlockerPlatformParentHex = {0, 1};
  next.UnlockPrice = {{ItemType::Coraluma, 1}};
  Content.Map.HexField.push_back(next);
  Content.Map.HexField[1].OnUnlockHexToken = "gift";
  Content.Map.CompleteTags();
  Quest(0).Phases = {open("0_1"), Resource<HasResourceQuestPhaseConfig>(ItemType::Coraluma, 1),
                     Resource<HasResourceQuestPhaseConfig>(ItemType::Wood, 1)};
  Quest(1).Phases = {open("0_2")};
  Content.Config.QuestTreeConfig.UpdateIndices();
  QuestLocator second = QuestLocator::ZeroLocator();
  Content.Config.QuestTreeConfig.GetNextQuest(second);
  struct Case {
    QuestLocator Active;
    QuestState State;
    bool IsBehind;
  };
  // The first quest runs, waits for its reward, or is over.
  for (const auto& [active, state, isBehind] :
       {Case{QuestLocator::ZeroLocator(), QuestState::InProgress, false},
        {QuestLocator::ZeroLocator(), QuestState::Completed, true},
        {second, QuestState::InProgress, true}}) {
    Start(QuestSerializable{.State = state,
                            .QuestLocator = ToSavedLocator(Content.Config.QuestTreeConfig, active)});
    const auto isOpen = [&](const char* hex) {
      return Game->Server.World.Has<C_LockableLockState_Unlocked>(Game->Server.Find(hex));
    };
    EXPECT_EQ(isOpen("Hex_0_1"), isBehind);
    EXPECT_EQ(HasToken(Game->Server.World, "gift"), isBehind);
    EXPECT_FALSE(isOpen("Hex_0_2"));
    EXPECT_EQ(Game->Server.HeroInventory().GetItemAmount(ItemType::Coraluma), isBehind);
    EXPECT_EQ(Game->Server.HeroInventory().GetItemAmount(ItemType::Wood), 0) << "nothing here asks for it";
  }
}

TEST_F(Quests, RestOnRaidsThatBringGoodsForThem) {
  const auto kills = Make<KillsQuestPhaseConfig>([](auto& phase) { phase.Amount = 1; });
  const auto talk = Make<ShowDialogQuestPhaseConfig>([](auto& phase) { phase.DialogId = "hello"; });
  Content.Map.MapProperties.MapBehaviorModifiers = {MapBehaviorModifierType::WithoutMainQuests};
  const auto planks = Resource<HasResourceQuestPhaseConfig>(ItemType::Plank, 5);
  for (const auto& [phase, counts] : {std::pair(planks, true), {kills, false}}) {
    Quest(0).Phases = {phase, talk};
    Start();
    Transactions.ApplyTransactionImmediate(Transaction::Gain({ItemType::Plank, 5}));
    Game->Server.Events.Publish(MonsterKillEvent{});
    Step();
    EXPECT_EQ(Game->Server.At<C_ActiveQuestPhase>("ActiveQuest").IsFinished, counts);
    EXPECT_THAT(Dialogs, ElementsAre());
  }
}

TEST(QuestTime, CountsOnlyPlaySinceTheQuestBegan) {
  const auto at = [](int hour, int minute) { return Engine::DateTime::FromDate(2025, 3, 7, hour, minute); };
  using Is = GameTimeType;
  const std::vector<GameTimeSerializable> times{{.Time = at(10, 0), .TimeType = Is::Start},
                                                {.Time = at(10, 30), .TimeType = Is::Stop},
                                                {.Time = at(11, 0), .TimeType = Is::Start},
                                                {.Time = at(11, 20), .TimeType = Is::SaveTime}};
  EXPECT_EQ(CalculateQuestTime(times, at(10, 10)), 2400);
  EXPECT_EQ(CalculateQuestTime(times, at(11, 5)), 900);
  EXPECT_EQ(CalculateQuestTime(times, at(12, 0)), 0);
}

}  // namespace
}  // namespace Varnholt::Server
