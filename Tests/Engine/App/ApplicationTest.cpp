#include "Engine/App/Application.h"

#include <gmock/gmock.h>

#include "Engine/Ecs/World.h"

namespace Engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> heard;

class Listener final : public Component {
  void OnApplicationPause(bool isPaused) override {
    heard.push_back(isPaused ? "scene pauses" : "scene resumes");
  }
  void OnApplicationQuit() override { heard.push_back("scene quits"); }
  void OnDestroyed() override { heard.push_back("scene is destroyed"); }
};

TEST(Applications, EndAsAPlayerWouldEndThem) {
  heard.clear();
  Application application;
  application.GetScene().Root().AddChild("Listener").Add<Listener>();
  const Subscription focus = application.FocusChanged.Subscribe(
      [](bool isFocused) { heard.push_back(isFocused ? "focus" : "no focus"); });
  const Subscription pause = application.PauseChanged.Subscribe([](bool) { heard.push_back("pause"); });
  const Subscription quitting = application.Quitting.Subscribe([] { heard.push_back("quitting"); });
  const Subscription closed = application.Closed.Subscribe([] { heard.push_back("closed"); });

  application.RunFrame(0.1);
  application.Quit();
  EXPECT_TRUE(heard.empty());
  application.RunFrame(0.1);
  EXPECT_THAT(heard, ElementsAre("no focus", "pause", "scene pauses", "quitting", "scene quits",
                                 "scene is destroyed", "closed"));
  EXPECT_TRUE(application.HasQuit());
}

// Does what a test wants at its turn.
class S_Errand final : public System {
 public:
  std::function<void()> Errand;

 private:
  void OnUpdate() override {
    heard.push_back(GetWorld().Name());
    if (Errand) std::exchange(Errand, nullptr)();
  }
};

class WorldLoopTest : public testing::Test {
 protected:
  WorldLoopTest() { heard.clear(); }

  std::unique_ptr<World> MakeWorld(const std::string& name, std::function<void()> errand = nullptr) {
    std::unique_ptr<World> world = std::make_unique<World>(name, _clock);
    world->Root().Create<S_Errand>();
    world->FindSystem<S_Errand>()->Errand = std::move(errand);
    return world;
  }

  Clock _clock;
  WorldLoop _loop;
};

TEST_F(WorldLoopTest, MayBeChangedByTheWorldsThatItUpdates) {
  const std::unique_ptr<World> late = MakeWorld("late");
  std::unique_ptr<World> doomed = MakeWorld("doomed");
  std::unique_ptr<World> first;
  first = MakeWorld("first", [&] {
    _loop.Remove(*first);
    _loop.Append(*late);
    doomed.reset();
  });
  _loop.Append(*first);
  _loop.Append(*doomed);
  _loop.Append(*first);
  _loop.Update();
  EXPECT_THAT(heard, ElementsAre("first"));
  _loop.Update();
  EXPECT_THAT(heard, ElementsAre("first", "late"));
  _loop.Remove(*first);
  EXPECT_EQ(_loop.Find("late"), late.get());
  EXPECT_EQ(_loop.Find("doomed"), nullptr);
}

TEST(Applications, OpenOnlyWebPages) {
  Application application;
  std::vector<std::string> opened;
  application.GetLinks().SetOpener([&](const std::string& link) { opened.push_back(link); });
  for (const char* link : {"https://example.org/a?b=c", "file:///etc/passwd", "--help"}) {
    application.GetLinks().Open(link);
  }
  EXPECT_THAT(opened, ElementsAre("https://example.org/a?b=c"));
}

TEST(ApplicationVersions, EndWithTheNumberOfTheBuild) {
  const std::pair<const char*, int> cases[] = {
      {"1.4.87", 87}, {"1.4", 4}, {"12", 12}, {"1.4.beta", 0}, {"", 0}};
  for (const auto& [version, number] : cases)
    EXPECT_EQ(ApplicationInfo{.Version = version}.BuildNumber(), number) << version;
}

}  // namespace
}  // namespace Engine
