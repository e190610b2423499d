#include "KW/GameServices/GameServicesInitializer.h"

#include <gmock/gmock.h>

#include "Engine/App/Application.h"

namespace KW {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Kind = Engine::ServiceEnding::Kind;

class GameServices : public testing::Test {
 protected:
  void Ask(const std::string& name) {
    _initializer.Init([this, name] { _heard.push_back(name + " can play"); },
                      [this, name](const std::string& error) { _heard.push_back(name + ": " + error); });
  }
  std::vector<std::string> Hear(double seconds = 0) {
    for (; seconds > 0; seconds -= 0.1) _application.RunFrame(0.1);
    return std::exchange(_heard, {});
  }

  Engine::Application _application;
  GameServicesInitializer _initializer{*_application.GetServices().OnlineServices,
                                       _application.GetMainThread()};
  std::vector<std::string> _heard;
};

TEST_F(GameServices, StartOnceForAllWhoAsk) {
  Ask("hasty");
  EXPECT_THAT(Hear(), ElementsAre("hasty: Settings is null! Use 'Setup' method before 'Init'"));

  _initializer.Setup({.Environment = "trial"});
  Ask("first");
  Ask("second");
  EXPECT_THAT(Hear(), IsEmpty());
  EXPECT_THAT(Hear(3), ElementsAre("first can play", "second can play"));
  Ask("late");
  EXPECT_THAT(Hear(), ElementsAre("late can play"));
  EXPECT_THAT(_application.GetServiceCalls().Log()->Lines("OnlineServices.Start"),
              ElementsAre(testing::HasSubstr("trial")));
}

TEST_F(GameServices, TellEachListenerOnce) {
  _initializer.Setup({});
  const Engine::Subscription staying = _initializer.OnInit.Subscribe([this] { _heard.push_back("stays"); });
  Engine::Subscription leaving = _initializer.OnInit.Subscribe([this] { _heard.push_back("leaves"); });
  const Engine::Future<Engine::Done> start = _initializer.InitAsync();
  leaving = {};
  EXPECT_EQ(start.End(), nullptr);
  EXPECT_THAT(Hear(3), ElementsAre("stays"));
  ASSERT_NE(start.End(), nullptr);
  EXPECT_TRUE(*start.End());
  Ask("late");
  EXPECT_THAT(Hear(), ElementsAre("late can play"));
}

TEST_F(GameServices, StartAnewAfterAFailure) {
  _initializer.Setup({});
  _application.GetServiceCalls().Set("OnlineServices.Start", {.How = Kind::Failure, .Text = "no server"});
  Ask("first");
  EXPECT_THAT(Hear(3), ElementsAre("first: no server"));
  _application.GetServiceCalls().Set("OnlineServices.Start", {});
  Ask("second");
  EXPECT_THAT(Hear(3), ElementsAre("second can play"));
}

}  // namespace
}  // namespace KW
