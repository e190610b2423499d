#include "App/Client/Dialogs/DialogManager.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/Hero/HeroBusyManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/World/ClientServices.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/LoadGameConfig.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Text.h"
#include "Settings/GameSettings.h"
#include "Tests/Client/InterfaceTest.h"
#include "Tests/Common/DeliverAll.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::ElementsAre;
using testing::IsEmpty;
using enum DialogCharacterType;

class Dialogs : public InterfaceTest {
 protected:
  Dialogs() {
    _config->DialogsConfig.Dialogs = {
        {.Id = "ship", .Nodes = {{Captain, "one"}, {Captain, "two"}, {Hero, "three"}}},
        {.Id = "tree", .Nodes = {{Hero, "four"}}},
        {.Id = "stranger", .Nodes = {{ZombieBoss, "one"}, {Hero, "two"}, {ZombieBoss, "three"}}},
        {.Id = "silence"},
        {.Id = "tale", .Nodes = {{Captain, "one"}, {Captain, LongLine()}}}};
    ManagerFactory::Get<ConfigManager>().Init(*_config, _fillableConfigs);
    InitClientManagers(LoadGameSettings(App.GetAssets()));
    _world.Add<C_HeroTag>(_hero);
    _world.Add<C_IsBusy>(_hero);
    _world.Enable<C_IsBusy>(_hero, false);
    ManagerFactory::Get<HeroBusyManager>().SetWorld(_world);
    ManagerFactory::Get<DialogManager>().SetWorld(_world);
    _finished = _road.ServerDispatcher().Subscribe<DialogFinishedNetworkMessage>(
        [this](const Borrowed<DialogFinishedNetworkMessage>& message) {
          Finished.push_back(message->DialogId);
        });
    ManagerFactory::Get<LoadingScreenManager>().Init(Registry);
    Registry.LoadingScreen->Object().SetActive(false);
  }

  static std::string LongLine() {
    std::string line;
    while (line.size() < 500) line += "and on ";
    return line;
  }
  void Ask(const std::string& dialogId) {
    _road.ServerAdapter().ServerSendMessage(ShowDialogNetworkMessage{dialogId});
    DeliverAll(_road.ClientDispatcher());
    Deliver();
  }
  void Tap() {
    const std::optional<glm::vec2> place = UI.Find<DialogViewController>()->TapPlace();
    App.GetTouches().Press(0, place.value());
    App.GetTouches().Release(0, place.value());
    Deliver();
  }
  void Deliver() {
    RunFrames(2);
    DeliverAll(_road.ServerDispatcher());
  }
  void ReadFirstLine() { RunFrames(90); }
  bool IsBusy() { return _world.IsEnabled<C_IsBusy>(_hero); }
  // The lines on the screen, with a colon after the avatar of whoever begins to speak.
  std::vector<std::string> Lines() {
    std::vector<std::string> lines;
    for (const Engine::SceneObject* const object : Registry.Object().Subtree()) {
      if (object->Name() != "DialogLeftNode" && object->Name() != "DialogRightNode") continue;
      const bool hasAvatar = object->FindByPath("Speaker/Field")->IsActive();
      lines.push_back((object->Name() == "DialogLeftNode" ? "left" : "right") +
                      std::string(hasAvatar ? ": " : " ") +
                      object->FindByPath("Bubble/Text")->Find<Engine::Text>()->GetText());
    }
    return lines;
  }

  std::vector<std::string> Finished;

 private:
  std::shared_ptr<GameConfig> _config = LoadGameConfig(App.GetAssets());
  FillableConfigsProvider _fillableConfigs;
  Engine::World _world{"ClientWorld", App.GetClock()};
  Engine::Entity _hero = _world.Create("HeroEntity");
  NetworkAdapterFactory& _road = ManagerFactory::Get<NetworkAdapterFactory>();
  Engine::Subscription _finished;
};

TEST_F(Dialogs, GoOnWithEachTapAndEndAfterTheLastLine) {
  Ask("ship");
  EXPECT_THAT(Lines(), ElementsAre("left: one"));
  EXPECT_TRUE(IsBusy());
  for (int tap = 0; tap < 3; ++tap) Tap();
  EXPECT_THAT(Lines(), ElementsAre("left: one")) << "he still taps on what was there before";
  ReadFirstLine();
  Tap();
  Tap();
  EXPECT_THAT(Lines(), ElementsAre("left: one", "left two", "right: three"));
  EXPECT_THAT(Finished, IsEmpty());
  Tap();
  EXPECT_THAT(Finished, ElementsAre("ship"));
  EXPECT_THAT(Lines(), IsEmpty());
  EXPECT_FALSE(IsBusy());
  EXPECT_EQ(UI.Find<DialogViewController>()->TapPlace(), std::nullopt);
}

TEST_F(Dialogs, ShowAllOfALongLine) {
  Ask("tale");
  ReadFirstLine();
  Tap();
  RunFrames(90);
  const Engine::SceneObject& newest = App.GetInterface().FindElement("View/Lines").Child(1);
  EXPECT_EQ(newest.Find<Engine::CanvasGroup>()->Alpha(), 1);
}

TEST_F(Dialogs, LeaveNobodyWaiting) {
  Ask("ship");
  Ask("tree");
  ReadFirstLine();
  for (int tap = 0; tap < 3; ++tap) Tap();
  EXPECT_THAT(Finished, ElementsAre("ship"));
  EXPECT_THAT(Lines(), ElementsAre("right: four")) << "two who speak at once are heard one after the other";
  EXPECT_TRUE(IsBusy());
  ReadFirstLine();
  Tap();
  Ask("silence");
  EXPECT_THAT(Finished, ElementsAre("ship", "tree", "silence"));
  Ask("unknown");
  EXPECT_FALSE(IsBusy());

  ManagerFactory::Get<ClientGameManager>().State.ForcedGameplay = true;
  Ask("ship");
  EXPECT_THAT(Finished, ElementsAre("ship", "tree", "silence", "ship"));
}

TEST_F(Dialogs, LeaveOutWhomNobodyHasDrawn) {
  Ask("stranger");
  EXPECT_THAT(Lines(), ElementsAre("right: two"));
  ReadFirstLine();
  Tap();
  EXPECT_THAT(Finished, ElementsAre("stranger"));
}

TEST_F(Dialogs, WaitUntilTheMapIsSeenAndEndWithIt) {
  Registry.LoadingScreen->Object().SetActive(true);
  Ask("ship");
  EXPECT_THAT(Lines(), IsEmpty());
  Registry.LoadingScreen->Object().SetActive(false);
  RunFrames(2);
  EXPECT_THAT(Lines(), ElementsAre("left: one"));
  UI.Reset();
  EXPECT_THAT(Lines(), IsEmpty());
  EXPECT_FALSE(UI.Find<DialogViewController>()->IsTalking());
  EXPECT_THAT(Finished, IsEmpty());
}

}  // namespace
}  // namespace Varnholt::Client
