/*
 * Puts a save at a chosen point of the quest line, settles it against design data whose scenes
 * differ, and compares what the world has become. Stand writes the save, Put alters single records
 * in it, and Changes opens it through the base fixture and lists what differs from the map. Stand
 * has to come first, because it resets the storage. MovedGuards does the same with the game's real
 * content, carrying a scene from one quest to an earlier one and back.
 */
#include <gmock/gmock.h>

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Server/MapObjects/PlacedObjects.h"
#include "Configs/LoadGameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Assets/Assets.h"
#include "Tests/Common/FullMap.h"
#include "Tests/ProjectFile.h"
#include "Tests/Server/ContentChanges/ContentChangesTest.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using testing::ElementsAre;

using Phases = std::vector<std::shared_ptr<IQuestPhaseConfig>>;
using Parts = std::vector<std::shared_ptr<IScenarioPhaseConfig>>;

std::shared_ptr<IScenarioPhaseConfig> Wake(const char* monster, const char* map = "map") {
  return Make<EnableMonster_ScenarioPhaseConfig>([&](auto& phase) {
    phase.MonsterId = {map, ObjectType::Monster, monster};
  });
}
// The place is an index into the captain's Transforms, of which SceneChanges makes three, so 0 to
// 2 are valid.
std::shared_ptr<IScenarioPhaseConfig> MoveCaptain(int16_t place) {
  return Make<ChangeObstaclePosition_ScenarioPhaseConfig>([&](auto& phase) {
    phase.ObstacleFullIdTag = {"map", ObjectType::Obstacle, "captain"};
    phase.TransformIndex = place;
  });
}
std::shared_ptr<IScenarioPhaseConfig> ChangePlant(int state) {
  return Make<ChangeStateableObstacleState_ScenarioPhaseConfig>([&](auto& phase) {
    phase.FullIdTag = {"map", ObjectType::StateableObstacle, "plant"};
    phase.StateIdx = state;
  });
}
// Names only the target and leaves the rest of the phase at its defaults. These have to mean
// hidden: the test with the dialog expects no "speaks" once this scene is over.
std::shared_ptr<IScenarioPhaseConfig> HideCaptainsArea() {
  return Make<SetInteractionAreaVisibilityOnObject_ScenarioPhaseConfig>([&](auto& phase) {
    phase.FullIdTag = {"map", ObjectType::Obstacle, "captain"};
  });
}
std::shared_ptr<IScenarioPhaseConfig> Give(const char* token) {
  return Make<GiveToken_ScenarioPhaseConfig>([&](auto& phase) { phase.Token = token; });
}
std::shared_ptr<IQuestPhaseConfig> LetCaptainSpeak(bool isVisible = true) {
  return Make<SetInteractionAreaVisibilityOnObjectQuestPhaseConfig>([&](auto& phase) {
    phase.ObjectFullId = {"map", ObjectType::Obstacle, "captain"};
    phase.IsVisible = isVisible;
  });
}
// Gives a quest a phase to stand in that adds nothing to the list of Changes.
std::shared_ptr<IQuestPhaseConfig> Fight() {
  return Make<KillsQuestPhaseConfig>([](auto& phase) { phase.Amount = 1; });
}

// A map with a captain who can walk, a plant that can open, a machine and two monsters that sleep, and a line
// of three quests.
class SceneChanges : public ContentChanges {
 protected:
  SceneChanges() {
    constexpr HexCoords Open{0, 0};
    Content.Map.Obstacles = {On<ObstacleConfig>(Open, "captain")};
    // Three places the captain can walk to. Their coordinates stay at the defaults, since the
    // tests compare only the index.
    const auto places = std::make_shared<TransformsAdditionalConfig>();
    places->Transforms.resize(3);
    Content.Map.Obstacles[0].AdditionalConfig = places;
    Content.Map.StateableObstacles = {On<StateableObstacleConfig>(Open, "plant")};
    Content.Map.LockableObjects = {On<LockableObjectConfig>(Open, "7")};
    // One more than the 4 wood that a later test pays in, so that the machine there is only partly
    // paid for.
    Machine().UnlockPrice = {{ItemType::Wood, 5}};
    for (const int id : {1, 2}) {
      MonsterConfig monster = On<MonsterConfig>(Open, std::to_string(id));
      monster.Id = id;
      // Changes leaves out hidden monsters, so a sleeping one adds nothing until a scene wakes it.
      monster.IsHidden = true;
      Content.Map.Monsters.push_back(monster);
    }
    // Comes after the last object is added, so that none is left out. Tests read
    // Machine().FullIdTag afterwards.
    Content.Map.CompleteTags();
    Quests().resize(3);
    for (size_t i = 0; i < Quests().size(); ++i) {
      Quests()[i].DescriptionKey = "quest " + std::to_string(i);
      Quests()[i].Phases = {Fight()};
    }
    // Follows the last change to the number of quests. After this the tests replace only the
    // phases inside them.
    Content.Config.QuestTreeConfig.UpdateIndices();
  }

  std::vector<QuestConfig>& Quests() {
    return Content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests;
  }
  LockableObjectConfig& Machine() { return Content.Map.LockableObjects[0]; }

  // Adds the scene to the content and names it by the number of scenes already there: with two in
  // the list the next is "scene 2". The names stay unique as long as no scene is removed.
  std::shared_ptr<ScenarioConfig> Scene(Parts parts) {
    std::vector<std::shared_ptr<ScenarioConfig>>& all = Content.Config.ScenariosConfig.Scenarios;
    const std::string id = "scene " + std::to_string(all.size());
    return all.emplace_back(std::make_shared<ScenarioConfig>(ScenarioConfig{id, std::move(parts)}));
  }
  // Registers the scene as a side effect, because the phase holds only its id. Each call adds
  // another scene, even for equal parts.
  std::shared_ptr<IQuestPhaseConfig> Run(Parts parts) {
    return Make<RunScenarioQuestPhaseConfig>([&](auto& phase) { phase.ScenarioId = Scene(parts)->Id; });
  }

  // Makes a save that is in this phase of the quest.
  void Stand(int quest, int phase = 0, QuestState state = QuestState::InProgress) {
    // Drops whatever earlier calls have stored, records changed by Put included.
    Storage.ResetSave();
    QuestSerializable saved = QuestAt(Content.Config.QuestTreeConfig, quest, state);
    saved.Phase.Idx = phase;
    Storage.Save(saved);
  }
  template <class Config, class Change>
  void Put(const Config& object, Change change) {
    // This is a copy, so the change reaches the storage only through the Save below.
    auto record = FindRecord(Storage, object);
    change(record);
    Storage.Save(record);
  }
  void OpenMachine() {
    Put(Machine(), [](auto& machine) { machine.IsUnlocked = true; });
  }

  // The objects that are no longer as the map places them.
  std::vector<std::string> Changes() {
    // Open settles the save twice and stores the result, so calling Changes again goes on from a
    // settled save, not from the one that Stand made.
    const WorldSerializable world = Open().GameWorld;
    std::vector<std::string> changes;
    for (const auto& [id, monster] : world.MonsterById) {
      if (monster.State != MonsterState::Hidden)
        changes.push_back(fmt::format("{} {}", Engine::EnumName(monster.State), id));
    }
    for (const auto& [id, captain] : world.ObstaclesById) {
      if (captain.IsInteractionAreaShown) changes.push_back("speaks");
      // A negative index means that he still stands where the map puts him; 0 is already the first
      // of his places.
      if (captain.TransformIdx >= 0) changes.push_back(fmt::format("walked to {}", captain.TransformIdx));
    }
    // Lists a plant whenever the save has a record of it, whatever its state. That is how "plant
    // -1" can show up, while a plant without a record adds nothing.
    for (const auto& [id, plant] : world.StateableObstaclesById)
      changes.push_back(fmt::format("plant {}", plant.StateIdx));
    for (const auto& [id, machine] : world.LockableObjectsById)
      if (!machine.IsTurnedOn) changes.push_back("machine off");
    if (world.Hero.Inventory.HasToken(TokenRegistry::GetIntToken("key"))) changes.push_back("key");
    return changes;
  }
};

TEST_F(SceneChanges, AreThereForWhoeverHasPassedTheirPlace) {
  const auto turnOff =
      Make<TurnoffMapObjectQuestPhaseConfig>([&](auto& phase) { phase.FullIdTag = Machine().FullIdTag; });
  Quests()[1].Phases = {Run({Wake("1"), MoveCaptain(1), ChangePlant(2), Give("key")}), LetCaptainSpeak(),
                        turnOff, Fight()};
  // The order is that in which Changes looks at the world, not that of the phases, and ElementsAre
  // insists on it.
  const auto all = ElementsAre("Spawned 1", "speaks", "walked to 1", "plant 2", "machine off", "key");
  // The hero is still in the phase that runs the scene, so it will play by itself and nothing is
  // made up for.
  Stand(1);
  EXPECT_THAT(Changes(), ElementsAre());
  // Phase 0 lies behind him, so all four parts of the scene count. The captain does not speak yet,
  // as phase 1 is only now running.
  Stand(1, 1);
  EXPECT_THAT(Changes(), ElementsAre("Spawned 1", "walked to 1", "plant 2", "key"));
  Stand(1, 3);
  EXPECT_THAT(Changes(), all);
  // The quest had fewer phases when the hero did it.
  Stand(1, 1, QuestState::Completed);
  // The saved index 1 would cover the scene alone, but a completed quest counts with all the
  // phases it has now.
  EXPECT_THAT(Changes(), all);
  Stand(2);
  EXPECT_THAT(Changes(), all);
}

// Each record holds something other than what the scene would leave: dead instead of awake, place
// 2 instead of 0, state -1 instead of 1. The saved values have to win, even the -1.
TEST_F(SceneChanges, LeaveAloneWhatHasChangedSince) {
  Quests()[0].Phases = {Run({Wake("1"), MoveCaptain(0), ChangePlant(1)})};
  Stand(1);
  Put(Content.Map.Monsters[0], [](auto& monster) { monster.State = MonsterState::WasDead; });
  Put(Content.Map.Obstacles[0], [](auto& captain) { captain.TransformIdx = 2; });
  Put(Content.Map.StateableObstacles[0], [](auto& plant) { plant.StateIdx = -1; });
  EXPECT_THAT(Changes(), ElementsAre("WasDead 1", "walked to 2", "plant -1"));
}

TEST_F(SceneChanges, GiveBackWhatWasPaidForAMachineThatTheyTakeAway) {
  Quests()[0].Phases = {
      Make<TurnoffMapObjectQuestPhaseConfig>([&](auto& phase) { phase.FullIdTag = Machine().FullIdTag; })};
  // Both rounds have 4 of the 5 wood paid in. They differ only in whether the machine is already
  // unlocked.
  for (const bool isOpen : {false, true}) {
    Stand(1);
    UnlockerSerializable platform;
    platform.MapId = "map";
    platform.LockableEntityId = 9;
    platform.Inventory.StackableItems = {{ItemType::Wood, 4}};
    Storage.Save(platform);
    Put(Machine(), [&](auto& machine) {
      // The platform finds its machine by this number, so both records must carry the same one.
      machine.EntityId = platform.LockableEntityId;
      machine.IsUnlocked = isOpen;
    });
    // The single entry for a closed machine is "machine off".
    EXPECT_EQ(Changes().size(), isOpen ? 0 : 1) << "what the hero has opened stays";
    // The wood comes back in both rounds. Changes has already opened the save twice and Open does
    // so twice more, so 4 also shows that it is handed out once and not at each opening.
    EXPECT_EQ(Open().GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::Wood), 4);
  }
}

TEST_F(SceneChanges, FollowOneAnother) {
  // The last two phases cancel each other, so the captain must not be listed as speaking.
  Quests()[0].Phases = {Run({MoveCaptain(0)}), LetCaptainSpeak(), LetCaptainSpeak(false)};
  Quests()[1].Phases = {Run({MoveCaptain(1)})};
  Stand(1);
  EXPECT_THAT(Changes(), ElementsAre("walked to 0"));
  Stand(2);
  // Place 0 is where the first quest's scene left him, so he may go on to 1. In
  // LeaveAloneWhatHasChangedSince he stands at 2, where no scene has put him, and stays.
  Put(Content.Map.Obstacles[0], [](auto& captain) { captain.TransformIdx = 0; });
  EXPECT_THAT(Changes(), ElementsAre("walked to 1"));
}

// The captain speaks once. Only a quest that waits for it tells whether he has.
TEST_F(SceneChanges, LetSomebodySpeakForWhomAQuestWaits) {
  const auto hello = Make<ShowDialog_ScenarioPhaseConfig>([](auto& phase) { phase.DialogId = "hello"; });
  const auto talk = std::make_shared<RunScenarioObstacleAdditionalConfig>();
  talk->Scenario.Asset = Scene({hello, HideCaptainsArea(), Give("key")});
  Content.Map.Obstacles[0].AdditionalConfig = talk;
  Quests()[0].Phases = {LetCaptainSpeak()};
  Stand(1);
  // Quest 1 is a plain fight here, so nothing tells whether the captain has already spoken, and he
  // is left silent.
  EXPECT_THAT(Changes(), ElementsAre());
  Quests()[1].Phases = {
      Make<WaitingFinishDialogQuestPhaseConfig>([](auto& phase) { phase.DialogId = "hello"; })};
  Stand(1);
  // The running quest waits for the dialog, so it cannot have been held yet and the captain has to
  // be ready for it.
  EXPECT_THAT(Changes(), ElementsAre("speaks"));
  Stand(2);
  // The quest that waited is done, so the dialog is over. The rest of its scene counts too: his
  // area is hidden and the key is given.
  EXPECT_THAT(Changes(), ElementsAre("key"));
}

TEST_F(SceneChanges, ComeWithWhatIsOpen) {
  Machine().OnUnlockScenario.Asset = Scene({Wake("2"), Give("key")});
  // No quest has been passed, so whatever appears below comes from the unlocked machine alone.
  Stand(0);
  EXPECT_THAT(Changes(), ElementsAre());
  OpenMachine();
  EXPECT_THAT(Changes(), ElementsAre("Spawned 2", "key"));
}

// The game itself, in a release in which the scene that wakes a guard has moved one or two quests ahead.
class MovedGuards : public testing::Test {
 protected:
  using Quests = std::vector<QuestConfig*>;

  // Lists the quests in the order of their running numbers, so that Line[place] and QuestAt(tree,
  // place) mean the same quest. The pointers hold only while no quest is added or removed; the
  // test moves phases, never quests.
  MovedGuards() {
    Storage.Init(_application, *Config);
    Storage.InitStorage();
    for (QuestGroupConfig& group : Config->QuestTreeConfig.QuestLines[0].QuestGroups) {
      for (QuestBlockConfig& block : group.QuestBlocks)
        for (QuestConfig& quest : block.Quests) Line.push_back(&quest);
    }
  }

  // None when the quest does not wake one.
  std::optional<FullIdTag> FindGuard(const QuestConfig& quest) {
    // Looks only at the first phase, since that is the one the test moves. The quest must have at
    // least one.
    const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(quest.Phases[0].get());
    if (!run) return {};
    for (const auto& phase : Config->ScenariosConfig.GetScenarioById(run->ScenarioId)->Phases)
      if (phase->Result().Trace == Trace::MonsterAwake) return phase->Result().Object;
    return {};
  }
  // Stores the type of the phase beside its index, read from the content as it is now. Call it
  // before a scene is moved, or the save would already know the new order.
  QuestSerializable SaveAt(int place, int phase) {
    QuestSerializable saved = QuestAt(Config->QuestTreeConfig, place);
    saved.Phase = {.Idx = phase, .Type = Line[place]->PhaseType(phase)};
    return saved;
  }
  // Whether the guard is awake, or about to be woken by the phase that runs.
  bool IsThere(QuestSerializable saved, const FullIdTag& guard) {
    Storage.ResetSave();
    Storage.Save(saved);
    const std::shared_ptr<GameSerializable> save = Storage.LoadSave(guard.MapId);
    SettleContentChanges(Storage, *save, *Config);
    const auto found = save->GameWorld.MonsterById.find(std::stoi(guard.Id));
    // A save that stands in a scene phase passes as well, since that scene has yet to play.
    return (found != save->GameWorld.MonsterById.end() && found->second.State == MonsterState::Spawned) ||
           save->ActiveQuest->Phase.Type == "RunScenario";
  }

 private:
  const Engine::TemporaryFolder _folder;
  Engine::Application _application{{.Data = _folder.Path()}};

 protected:
  // Members are built before the body of the constructor runs, so the content is loaded by the
  // time Storage.Init takes it.
  std::shared_ptr<GameConfig> Config = [] {
    Engine::Assets assets(ProjectFile("Content"));
    return LoadGameConfig(assets);
  }();
  Quests Line;
  StorageManager Storage;
};

TEST_F(MovedGuards, AreAwakeForWhoeverStandsBetween) {
  int guards = 0;
  for (int place = 0; place < static_cast<int>(Line.size()); ++place) {
    const std::optional<FullIdTag> guard = FindGuard(*Line[place]);
    if (!guard) continue;
    ++guards;
    for (const int distance : {1, 2}) {
      if (distance > place) continue;
      // All saves are made before the move. For place 5 and distance 2 they stand just behind the
      // scene in quest 5 and at the start of quests 3, 4 and 5.
      std::vector<QuestSerializable> saves{SaveAt(place, 1)};
      for (int before = place - distance; before <= place; ++before) saves.push_back(SaveAt(before, 0));
      Phases& from = Line[place]->Phases;
      Phases& to = Line[place - distance]->Phases;
      // Holds a share of the scene, which keeps it alive between the erase and the insert.
      const std::shared_ptr<IQuestPhaseConfig> scene = from[0];
      from.erase(from.begin());
      to.insert(to.begin(), scene);
      for (const QuestSerializable& save : saves)
        EXPECT_TRUE(IsThere(save, *guard)) << guard->ToString() << " in " << save.QuestLocator.Key;
      // Puts the scene back, so that the next distance and the next guard start from the unchanged
      // content.
      to.erase(to.begin());
      from.insert(from.begin(), scene);
    }
  }
  // Without this the test would pass with nothing checked if no quest matched.
  EXPECT_GT(guards, 0) << "no quest begins with a scene that wakes one";
}

}  // namespace
}  // namespace Varnholt::Server
