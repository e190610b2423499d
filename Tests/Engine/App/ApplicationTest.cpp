#include "Engine/App/Application.h"

#include <gmock/gmock.h>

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

TEST(Applications, OpenOnlyWebPages) {
  Application application;
  std::vector<std::string> opened;
  application.GetLinks().SetOpener([&](const std::string& link) { opened.push_back(link); });
  for (const char* link : {"https://example.org/a?b=c", "file:///etc/passwd", "--help"}) {
    application.GetLinks().Open(link);
  }
  EXPECT_THAT(opened, ElementsAre("https://example.org/a?b=c"));
}

}  // namespace
}  // namespace Engine
