#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Tutorials/FirstStepTutorials.h"
#include "App/Client/Tutorials/TutorialFingerView.h"
#include "App/Client/Tutorials/TutorialManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Tests/Client/InterfaceTest.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::ElementsAre;
using testing::IsEmpty;
using enum TutorialType;

// What the player does is set by the test.
struct Lesson final : TutorialScenario {
  Lesson(TutorialType type, std::vector<std::string>& log) : Type(type), Log(log) {}

  TutorialType TutorialId() const override { return Type; }
  bool CanStart() override { return IsReady; }
  bool IsActual() override { return !IsKnown; }
  Engine::Routine Play() override {
    Log.push_back(std::string("begin ") + Engine::EnumName(Type));
    co_await Engine::Until([this] { return IsLearnt; });
  }
  Engine::Subscriptions Watch() override {
    Engine::Subscriptions watched;
    watched += WrongWindow.Subscribe([this] { Restart(); });
    watched += ToolSold.Subscribe([this] { End(); });
    watched += WentAway.Subscribe([this] { PutOff(); });
    return watched;
  }

  TutorialType Type;
  std::vector<std::string>& Log;
  bool IsReady = false, IsKnown = false, IsLearnt = false;
  Engine::Signal<> WrongWindow{"Wrong window"}, ToolSold{"Tool sold"}, WentAway{"Went away"};
};

class Tutorials : public InterfaceTest {
 protected:
  Tutorials() {
    _reports =
        Game.Network.ServerDispatcher().Subscribe<TutorialStateNetworkMessage>([this](const auto& message) {
          if (message->IsComplete)
            Log.push_back(std::string("learnt ") + Engine::EnumName(message->TutorialId));
        });
    TutorialManager::Scenarios lessons;
    for (Lesson** const lesson : {&First, &Second}) {
      auto made = std::make_unique<Lesson>(lesson == &First ? OpenGearChest : ApplyGear, Log);
      *lesson = made.get();
      lessons.push_back(std::move(made));
    }
    _manager = std::make_unique<TutorialManager>(std::move(lessons));
  }
  void Play() {
    for (int i = 0; i < 4; ++i) {
      Game.Step();
      if (i == 0) _manager->SetWorld(Game.Client.World);
      _manager->OnUpdate();
      RunFrames(1);
    }
  }
  TutorialFingerView& AddFinger(const std::string& id) {
    const auto prefab = App.GetAssets().Get<Engine::Prefab>("TutorialFinger");
    auto& finger = *prefab->Instantiate(Registry.HUD->Object()).Find<TutorialFingerView>();
    finger.SetId(id);
    return finger;
  }
  static bool IsSeen(TutorialFingerView& finger) { return finger.Object().FindByPath("Handler")->IsActive(); }

  SmallContent Content;
  TestGame Game{Content};
  std::vector<std::string> Log;
  Lesson* First = nullptr;
  Lesson* Second = nullptr;

 private:
  std::unique_ptr<TutorialManager> _manager;
  Engine::Subscription _reports;
};

TEST_F(Tutorials, AreGivenOneAtATimeUntilTheyAreLearnt) {
  Play();
  EXPECT_THAT(Log, IsEmpty());
  Second->IsReady = true;
  Play();
  First->IsReady = true;
  Play();
  EXPECT_THAT(Log, ElementsAre("begin ApplyGear"));
  Second->WrongWindow.Publish();
  Play();
  EXPECT_THAT(Log, ElementsAre("begin ApplyGear", "begin ApplyGear"));
  Log.clear();
  Second->IsLearnt = true;
  Play();
  EXPECT_THAT(Log, ElementsAre("learnt ApplyGear", "begin OpenGearChest"));
  First->ToolSold.Publish();
  Play();
  EXPECT_EQ(Log.back(), "learnt OpenGearChest");
  Play();
  EXPECT_EQ(Log.size(), 3);
}

TEST_F(Tutorials, GiveWayToOthersWhenTheyArePutOff) {
  Second->IsReady = true;
  Play();
  First->IsReady = true;
  Second->WentAway.Publish();
  Play();
  First->IsLearnt = true;
  Play();
  EXPECT_THAT(
      Log, ElementsAre("begin ApplyGear", "begin OpenGearChest", "learnt OpenGearChest", "begin ApplyGear"));
}

TEST_F(Tutorials, LeaveOutWhatThePlayerKnows) {
  Game.Save.TutorialSerializables = {{.TutorialId = OpenGearChest, .IsComplete = true}};
  First->IsReady = Second->IsReady = Second->IsKnown = true;
  Play();
  EXPECT_THAT(Log, ElementsAre("learnt ApplyGear"));
}

TEST_F(Tutorials, PointAtOneThing) {
  TutorialFingerView& chest = AddFinger("chest");
  TutorialFingerView& shop = AddFinger("shop");
  EXPECT_TRUE(TutorialFingerView::ShowFinger("shop"));
  EXPECT_FALSE(TutorialFingerView::ShowFinger("nothing"));
  RunFrames(30);
  EXPECT_FALSE(IsSeen(chest));
  EXPECT_TRUE(IsSeen(shop));
  // A window that is opened anew begins without the finger.
  shop.Object().SetActive(false);
  shop.Object().SetActive(true);
  EXPECT_FALSE(IsSeen(shop));
}

TEST_F(Tutorials, DoNotPointForAMomentOnly) {
  Engine::SceneObject& shop = AddFinger("shop").Object();
  shop.SetParent(App.GetInterface().FindElement("Hud/Area/Coins"));
  const auto isSeenAfter = [&](bool isCovered, int frames) {
    Registry.LoadingScreen->Object().SetActive(isCovered);
    RunFrames(frames);
    return shop.FindByPath("Handler/Turning")->IsActive();
  };
  TutorialFingerView::ShowFinger("shop");
  EXPECT_FALSE(isSeenAfter(true, 30));
  EXPECT_FALSE(isSeenAfter(false, 14)) << "after a last talk, the quest's reward is about to come";
  EXPECT_FALSE(isSeenAfter(true, 30));
  EXPECT_TRUE(isSeenAfter(false, 120));
}

TEST_F(Tutorials, ShowHowToOrderOnceTheWorkshopsPanelIsOpen) {
  TutorialFingerView& start = AddFinger("workshop_start_finger");
  start.Object().SetActive(false);
  const ContractConfig planks{.Requirements = {{.ItemType = ItemType::Wood, .Amount = 3}}};
  TutorialManager::Scenarios lessons;
  lessons.push_back(MakeUseWorkshopTutorial());
  TutorialManager manager(std::move(lessons));
  Game.Step();
  Game.Client.HeroInventory().AddItem(ItemType::Wood, 3);
  Engine::World& world = Game.Client.World;
  const Engine::Entity workshop = world.Create("Workshop");
  world.Add<C_Interaction>(workshop);
  world.Add<C_CurrentContract>(workshop, {&planks});
  manager.SetWorld(world);
  manager.OnUpdate();
  RunFrames(5);

  start.Object().SetActive(true);
  RunFrames(2);
  EXPECT_TRUE(IsSeen(start));
}

}  // namespace
}  // namespace Varnholt::Client
