#include "App/Client/InteractionButtons/InteractionButtonSystems.h"
#include "App/Client/InteractionButtons/InteractionButtonView.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "Engine/Records/Json.h"
#include "Engine/Ui/Button.h"
#include "Tests/Client/Map/MapViewsTest.h"
#include "Tests/Common/FullMap.h"
#include "Tests/ProjectFile.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// One switch on hex 0_0, and a log of what the server hears.
struct InteractionButtons : MapViewsTest {
  InteractionButtons() {
    Engine::ReadJsonFile(ProjectFile("Content/config/StandardAnimationTypesConfig.json"),
                         Content.Config.StandardAnimationTypesConfig);
    ManagerFactory::Get<StandardAnimationManager>().Init(Content.Config.StandardAnimationTypesConfig);
    Content.Config.GameObjectConfigs.InteractionButtons.resize(1);
    Content.Config.GameObjectConfigs.InteractionButtons[0].Colliders = {{.Radius = 0.5f}};
    auto button = On<InteractionButtonConfig>({0, 0});
    button.Offset = {2, 0, 0};
    button.Scenario.Asset = std::make_shared<ScenarioConfig>(ScenarioConfig{.Id = "gate"});
    Content.Map.InteractionButtons = {button};
    Content.Map.CompleteTags();
    auto& scenes = ManagerFactory::Get<ScenarioManager>();
    scenes.SetWorld(World);
    Game.Client.Services.Add(scenes);
    ServerMessageDispatcher& server = Game.Network.ServerDispatcher();
    _log += server.Subscribe<RequestInteractionWithButtonNetworkMessage>([this](const auto& message) {
      EXPECT_EQ(message->EntityId, World.At<C_EntityId>(Button).EntityId);
      Heard.push_back("use");
    });
    _log += server.Subscribe<StartScenarioNetworkMessage>(
        [this](const auto& message) { Heard.push_back(message->ScenarioId); });
    AddInteractionButtonViewBuilder(World);
  }
  ~InteractionButtons() override { ManagerFactory::Get<ScenarioManager>().Reset(); }

  // The map begins with the hero here.
  void Start(const glm::vec3& hero) {
    Game.Step();
    Button = World.SingleEntity<C_InteractionButtonTag>();
    Move(hero);
    Play(0.3);
  }
  void Move(const glm::vec3& hero) {
    World.At<CS_Collider>(World.SingleEntity<C_HeroTag>()).at(0).Collider.Transform.Position = hero;
  }
  void HeroIs(ProcessState state) {
    World.Enable<C_Interaction>(Button);
    World.At<C_Interaction>(Button).State = state;
    Game.Changes.AppendChanges<C_Interaction>(Button);
    Settle();
  }
  Engine::SceneObject* Label() {
    return Registry.MapView->ParentOf(MapViewKind::InteractionButtons)
        .FindByPath("InteractiveButton_ComputerButton_1/Ui/Use");
  }

  Engine::World& World = Game.Client.World;
  Engine::Entity Button;
  std::vector<std::string> Heard;

 private:
  Engine::Subscriptions _log;
};

TEST_F(InteractionButtons, AreUsedOnce) {
  Start({20, 0, 20});
  EXPECT_TRUE(World.IsEnabled<CS_Collider>(Button));
  EXPECT_TRUE(World.IsEnabled<CS_InteractableColliders>(Button));
  EXPECT_FALSE(Label()->IsActive());
  HeroIs(ProcessState::JustStarted);
  EXPECT_TRUE(Label()->IsActive());
  HeroIs(ProcessState::JustFinished);
  EXPECT_FALSE(Label()->IsActive());

  HeroIs(ProcessState::JustStarted);
  for (int press = 0; press < 2; ++press) Label()->Find<Engine::Button>()->Clicked.Publish();
  Settle();
  EXPECT_THAT(Heard, testing::ElementsAre("use", "gate"));
  EXPECT_FALSE(Label()->IsActive());
  EXPECT_TRUE(World.IsEnabled<CS_Collider>(Button));
  EXPECT_FALSE(World.IsEnabled<CS_InteractableColliders>(Button));
}

// The hero leaves the map from a switch, and the pool hands out the same view again.
TEST_F(InteractionButtons, CannotBeUsedFromAfar) {
  Start({20, 0, 20});
  HeroIs(ProcessState::JustStarted);
  EXPECT_TRUE(Label()->IsActive());
  KW::PrefabPool::InstanceGlobal().Despawn(World.At<C_InteractionButtonView>(Button).View);
  World.Remove<C_InteractionButtonView>(Button);
  World.Enable<C_Interaction>(Button, false);
  Settle();
  ASSERT_NE(Label(), nullptr);
  EXPECT_FALSE(Label()->IsActive());
}

TEST_F(InteractionButtons, StayUsedAndNeverAppearUnderTheHero) {
  Game.Save.GameWorld.InteractionButtonById["1"] = {.Id = "1", .IsUsed = true};
  Start(HexCoords(0, 0).ToFloat3() + glm::vec3(2, 0, 0));
  EXPECT_EQ(Label(), nullptr);
  Move({20, 0, 20});
  Play(0.1);
  ASSERT_NE(Label(), nullptr);
  EXPECT_TRUE(World.IsEnabled<CS_Collider>(Button));
  EXPECT_FALSE(World.Has<CS_InteractableColliders>(Button));
}

}  // namespace
}  // namespace Varnholt::Client
