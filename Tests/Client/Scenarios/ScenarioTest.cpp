#include "App/Client/Hero/HeroBusyManager.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Input/InputManager.h"
#include "App/Client/LoadingScreen/FaderView.h"
#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Scenarios/ScenarioSystems.h"
#include "App/Client/Scenarios/ScenarioTemplates.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Input/Keys.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Tests/Client/InterfaceTest.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/HexCoords.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;

template <class Phase>
std::shared_ptr<IScenarioPhaseConfig> Make(Phase phase) {
  return std::make_shared<Phase>(std::move(phase));
}

GiveToken_ScenarioPhaseConfig Token(const std::string& token) {
  GiveToken_ScenarioPhaseConfig phase;
  phase.Token = token;
  return phase;
}
WaitingForSeconds_ScenarioPhaseConfig Pause(float seconds) {
  WaitingForSeconds_ScenarioPhaseConfig phase;
  phase.DelayInSeconds = seconds;
  return phase;
}
WalkHeroTo_ScenarioPhaseConfig Walk(const glm::vec3& place) {
  WalkHeroTo_ScenarioPhaseConfig phase;
  phase.Position = place;
  phase.Accuracy = 0.04f;
  return phase;
}

// The client's world with the hero on hex 0_0, and a log of what the server hears.
class Scenes : public InterfaceTest {
 protected:
  Scenes() {
    Content.Map.ResourceDeposits.clear();
    ManagerFactory::Get<InputManager>().Init(nullptr, _keys);
    ManagerFactory::Get<ConfigManager>().Init(Content.Config, _fromAfar);
    Game.Client.Services.Add(Manager);
    ServerMessageDispatcher& server = Game.Network.ServerDispatcher();
    _log += server.Subscribe<StartScenarioNetworkMessage>(
        [this](const auto& message) { Heard.push_back("start " + message->ScenarioId); });
    _log += server.Subscribe<FinishScenarioNetworkMessage>(
        [this](const auto& message) { Heard.push_back("finish " + message->ScenarioId); });
    _log += server.Subscribe<TransactionRequestNetworkMessage>([this](const auto& message) {
      Heard.push_back(TokenRegistry::GetStringToken(message->ItemAmount.Amount));
    });
    _log += server.Subscribe<ChangeMonsterStateNetworkMessage>(
        [this](const auto& message) { Heard.emplace_back(Engine::EnumName(message->State)); });
  }
  ~Scenes() override { Manager.Reset(); }

  template <class... Phases>
  void Write(const std::string& id, Phases... phases) {
    Content.Config.ScenariosConfig.Scenarios.push_back(
        std::make_shared<ScenarioConfig>(ScenarioConfig{id, {Make(std::move(phases))...}}));
  }
  // The map begins.
  void Begin() {
    Game.Step();
    Manager.SetWorld(World);
    const Engine::Entity hero = World.SingleEntity<C_HeroTag>();
    World.Add<C_PlayerMoveInput>(hero);
    World.Add<C_IsMovingTag>(hero);
    HeroPlace() = HexCoords(0, 0).ToFloat3();
    AddHeroMovement(World);
    AddScenarioSystems(World);
    AddHeroRespawn(World);
    Play(0.1);
  }
  void Play(double seconds) {
    for (double time = 0; time < seconds; time += 0.02) {
      RunFrames(1);
      Game.Step();
    }
  }
  glm::vec3& HeroPlace() { return World.At<C_Transform>(World.SingleEntity<C_HeroTag>()).Position; }

  SmallContent Content;
  TestGame Game{Content};
  Engine::World& World = Game.Client.World;
  ScenarioManager& Manager = ManagerFactory::Get<ScenarioManager>();
  std::vector<std::string> Heard;

 private:
  Engine::Keys _keys;
  FillableConfigsProvider _fromAfar;
  Engine::Subscriptions _log;
};

TEST_F(Scenes, PlayOneAfterTheOther) {
  Write("first", Token("a"), Pause(0.5f), Token("b"));
  Write("second", Token("c"));
  Write("empty");
  Begin();
  Manager.RequestRunScenario("first");
  Game.SendToClient(RunScenarioNetworkMessage{"second"});
  Manager.RequestRunScenario("unknown");
  Manager.RequestRunScenario("empty");
  Play(0.3);
  EXPECT_THAT(Heard, ElementsAre("start first", "a"));
  ManagerFactory::Get<PauseStatusManager>().PauseGame();
  Play(1);
  EXPECT_THAT(Heard, ElementsAre("start first", "a"));
  ManagerFactory::Get<PauseStatusManager>().UnPauseGame();
  EXPECT_TRUE(Manager.HasActiveScenarios());
  Play(0.5);
  EXPECT_THAT(Heard, ElementsAre("start first", "a", "b", "finish first", "start empty", "finish empty",
                                 "start second", "c", "finish second"));
  EXPECT_FALSE(Manager.HasActiveScenarios());
}

TEST_F(Scenes, AreCompletedAtOnceWhenThePlayerHadLeft) {
  const glm::vec3 end(0.5f, 0, 1);
  Write("landing", Pause(5), Token("landed"), Walk(end));
  Game.Save.StartedScenariosSerializable.ScenarioIds = {"renamed", "landing"};
  Begin();
  Play(0.1);
  EXPECT_THAT(Heard, ElementsAre("finish renamed", "landed", "finish landing"));
  EXPECT_EQ(HeroPlace(), end);
  EXPECT_FALSE(Manager.HasActiveScenarios());
  EXPECT_THAT(World.Single<C_StartedScenariosData>().ScenarioIds, IsEmpty());
}

TEST_F(Scenes, GoOnToTheFirstWordAtATap) {
  const glm::vec3 end(0.5f, 0, 1);
  const SetUserInputEnabled_ScenarioPhaseConfig lock;
  const ShowDialog_ScenarioPhaseConfig word;
  Write("film", lock, Pause(5), Token("landed"), Walk(end), word, Pause(1), word, Token("said"));
  Write("other", lock, Pause(5), word);
  Content.Config.ScenariosConfig.Scenarios[0]->CanBeSkipped = true;
  Begin();
  Registry.LoadingScreen->Object().SetActive(false);
  Manager.RequestRunScenario("film");
  Play(0.1);
  Tap("LockPanel");
  Play(0.1);
  EXPECT_EQ(HeroPlace(), end);
  Tap("LockPanel");
  Play(0.1);
  EXPECT_THAT(Heard, ElementsAre("start film", "landed")) << "What follows the first word takes its time";
  Play(1);
  EXPECT_THAT(Heard, ElementsAre("start film", "landed", "said", "finish film"));
  Manager.RequestRunScenario("other");
  Play(0.1);
  Tap("LockPanel");
  Play(1);
  EXPECT_EQ(Heard.back(), "start other");
}

// A beaten monster that wakes would give its first loot again.
TEST_F(Scenes, WakeNoMonsterThatWasBeaten) {
  EnableMonster_ScenarioPhaseConfig wake;
  for (const auto& [id, state] : {std::pair(1, MonsterState::Hidden), {2, MonsterState::WasDead}}) {
    MonsterConfig monster;
    monster.Id = id;
    monster.FullIdTag.Id = std::to_string(id);
    monster.IsHidden = true;
    Content.Map.Monsters.push_back(monster);
    Game.Save.GameWorld.MonsterById[id].State = state;
    wake.MonsterId = {"map", ObjectType::Monster, monster.FullIdTag.Id};
    Write("wake " + monster.FullIdTag.Id, wake);
    Game.Save.StartedScenariosSerializable.ScenarioIds.push_back("wake " + monster.FullIdTag.Id);
  }
  Content.Map.CompleteTags();
  Content.Config.UnitsTypeConfigs.Monsters = {{.Type = MonsterType::MushroomMonster}};
  Begin();
  EXPECT_THAT(Heard, ElementsAre("Spawned", "finish wake 1", "finish wake 2"));
}

TEST_F(Scenes, LeadTheHeroEvenWhereHeIsStuck) {
  constexpr HexCoords Island{0, 3}, Sea{0, 5};
  Content.Map.HexField.push_back(SmallContent::Hex(Island));
  SetHeroPoint_ScenarioPhaseConfig dive;
  dive.Position = Sea.ToFloat3();
  Write("way", Walk(Island.ToFloat3()), Token("there"), Walk(Sea.ToFloat3()), dive);
  Begin();
  Manager.RequestRunScenario("way");
  Play(4);
  EXPECT_THAT(Heard, ElementsAre("start way", "there"));
  Play(4);
  EXPECT_EQ(Heard.back(), "finish way");
  EXPECT_EQ(HexCoords::FromPoint(HeroPlace()), Island) << "he would never get out of the sea again";
}

TEST_F(Scenes, NeverLockThePlayerOut) {
  SetUserInputEnabled_ScenarioPhaseConfig lock;
  // There is no view of the hero, so this one fails.
  SetHeroVisibility_ScenarioPhaseConfig failing;
  SetHUDVisibility_ScenarioPhaseConfig hide;
  Write("dark", lock, failing, hide, Pause(100));
  Begin();
  Manager.RequestRunScenario("dark");
  Play(0.2);
  EXPECT_TRUE(Registry.LockPanel->IsActive());
  EXPECT_EQ(Registry.HUD->Alpha(), 0);
  Manager.Reset();
  EXPECT_FALSE(Registry.LockPanel->IsActive());
  EXPECT_EQ(Registry.HUD->Alpha(), 1);
}

TEST_F(Scenes, WaitOnlyForWhatCanStillCome) {
  WaitingFinishDialog_ScenarioPhaseConfig words;
  words.DialogId = "heard before";
  WaitingLockableUnlock_ScenarioPhaseConfig landElsewhere, land;
  landElsewhere.LockableId = {"cave", ObjectType::Hex, "0_1"};
  land.LockableId = {"map", ObjectType::Hex, "0_1"};
  Write("patience", words, landElsewhere, Token("a"), land, Token("b"));
  Begin();
  Manager.RequestRunScenario("patience");
  Play(1);
  EXPECT_THAT(Heard, ElementsAre("start patience", "a"));
}

TEST_F(Scenes, GiveBackWhatTheyHaveTaken) {
  SetUserInputEnabled_ScenarioPhaseConfig lock;
  SetHUDVisibility_ScenarioPhaseConfig hide;
  SetHeroAttackable_ScenarioPhaseConfig protect;
  Fade_ScenarioPhaseConfig darken;
  darken.FadeIn = true;
  SetCameraStaticTargetActivity_ScenarioPhaseConfig look, lookAway;
  look.FullIdTag = {"map", ObjectType::Hex, "0_1"};
  look.IsActive = true;
  lookAway.FullIdTag = {"map", ObjectType::Hex, "0_0"};
  Write("theft", lock, hide, protect, protect, darken, look, lookAway, Pause(0.5f));
  Begin();
  ManagerFactory::Get<HeroBusyManager>().SetWorld(World);
  Manager.RequestRunScenario("theft");
  const auto has = [&] {
    return std::vector{!Registry.LockPanel->IsActive(), Registry.HUD->Alpha() == 1,
                       !World.IsEnabled<C_IsBusy>(World.SingleEntity<C_HeroTag>()),
                       !Registry.FaderView->IsFaderShowed(),
                       !World.IsEnabled<C_CameraStaticTarget>(Game.Client.Find("Hex_0_1"))};
  };
  Play(0.3);
  EXPECT_THAT(has(), Each(false));
  Play(1);
  EXPECT_THAT(has(), Each(true));
  EXPECT_EQ(Heard.back(), "finish theft");
}

TEST(SceneTemplates, TakeTheirPlacesFromTheMap) {
  MapProperties map;
  map.LandingModuleTagId = {"moon", ObjectType::Obstacle, "module"};
  map.HeroToPosition = {1, 2, 3};
  map.HeroToAccuracy = 0.5f;
  const ScenarioConfig landing{
      "landing", {Make(LandModule_ScenarioPhaseConfig()), Make(Walk({})), Make(Token("landed"))}};
  const auto applied = ApplyParamsToTemplate(landing, map);
  const auto& module = dynamic_cast<const LandModule_ScenarioPhaseConfig&>(*applied->Phases[0]);
  const auto& walk = dynamic_cast<const WalkHeroTo_ScenarioPhaseConfig&>(*applied->Phases[1]);
  EXPECT_EQ(module.FullIdTag, map.LandingModuleTagId);
  EXPECT_EQ(walk.Position, map.HeroToPosition);
  EXPECT_EQ(walk.Accuracy, map.HeroToAccuracy);
  EXPECT_EQ(applied->Phases[2], landing.Phases[2]);
  // The template itself stays as it is, because other maps use it, too.
  EXPECT_EQ(dynamic_cast<const WalkHeroTo_ScenarioPhaseConfig&>(*landing.Phases[1]).Position, glm::vec3(0));
}

}  // namespace
}  // namespace Varnholt::Client
