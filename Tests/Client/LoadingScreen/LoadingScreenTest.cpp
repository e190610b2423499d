#include "App/Client/LoadingScreen/FaderView.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "Tests/Client/InterfaceTest.h"

namespace Varnholt::Client {
namespace {

using testing::ElementsAre;

class LoadingScreenTest : public InterfaceTest {
 protected:
  LoadingScreenTest() {
    Common::ManagerFactory::Get<SettingsManager>().Init(Common::LoadGameSettings(App.GetAssets()));
    _loading.Init(Registry);
  }

  void Start(const std::string& name) {
    _loading.StartLoading(LoadingType::MapTransition, [this, name] { Log(name + " shown"); });
  }
  void End(const std::string& name) {
    _loading.EndLoading([this, name] { Log(name + " hidden"); }, [this, name] { Log(name + " done"); });
  }
  void Log(const std::string& event) { _events.push_back(event); }
  std::vector<std::string> TakeEvents() { return std::exchange(_events, {}); }
  // Neither the screen nor the fader is in the way.
  bool IsWorldSeen() {
    return !Registry.LoadingScreen->IsShowed() && !Registry.FaderView->Object().IsActive();
  }

  LoadingScreenManager _loading;

 private:
  std::vector<std::string> _events;
};

TEST_F(LoadingScreenTest, HidesTheWorldFromStartToEnd) {
  // The screen is there from the first frame of the game.
  EXPECT_TRUE(Registry.LoadingScreen->IsShowed());
  Start("launch");
  _loading.AddProgress(0.4f, 0.1);
  Settle();
  EXPECT_FLOAT_EQ(_loading.CurrentProgress(), 0.4f);
  End("launch");
  Settle();
  EXPECT_THAT(TakeEvents(), ElementsAre("launch shown", "launch hidden", "launch done"));
  EXPECT_TRUE(IsWorldSeen());

  Start("map");
  Settle();
  EXPECT_TRUE(Registry.LoadingScreen->IsShowed());
  EXPECT_FALSE(Registry.FaderView->Object().IsActive());
}

TEST_F(LoadingScreenTest, IsThereAtOnceWhenTheWorldIsCoveredAlready) {
  Start("launch");
  End("launch");
  Settle();
  Registry.FaderView->FadeIn({}, 0);
  RunFrames(2);
  Start("map");
  EXPECT_TRUE(Registry.LoadingScreen->IsShowed());
}

TEST_F(LoadingScreenTest, CopesWithAnyOrder) {
  Start("launch");
  End("launch");
  Settle();
  TakeEvents();

  // This loading is over before the screen was seen.
  Start("a");
  RunFrames(2);
  End("a");
  Settle();
  EXPECT_TRUE(IsWorldSeen());
  EXPECT_THAT(TakeEvents(), ElementsAre("a shown", "a hidden", "a done"));

  // The next one begins at each stage of the end of the last.
  for (const int frames : {1, 8, 14, 25, 35}) {
    Start("b");
    Settle();
    End("b");
    RunFrames(frames);
    Start("c");
    Settle();
    EXPECT_TRUE(Registry.LoadingScreen->IsShowed()) << frames;
    End("c");
    Settle();
    EXPECT_TRUE(IsWorldSeen()) << frames;
    EXPECT_THAT(TakeEvents(), ElementsAre("b shown", "b hidden", "b done", "c shown", "c hidden", "c done"))
        << frames;
  }

  // The end of a loading that never began is told, too, so nobody waits for ever.
  End("none");
  EXPECT_THAT(TakeEvents(), ElementsAre("none hidden", "none done"));
}

}  // namespace
}  // namespace Varnholt::Client
