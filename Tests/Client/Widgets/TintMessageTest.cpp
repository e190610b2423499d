#include "App/Client/Widgets/TintMessage.h"

#include "Engine/Ui/Text.h"
#include "Tests/Client/InterfaceTest.h"

namespace Varnholt::Client {
namespace {

using TintMessages = InterfaceTest;

TEST_F(TintMessages, ReplaceOneAnotherAndLeaveByThemselves) {
  Engine::SceneObject& coins = App.GetInterface().FindElement("Hud/Coins");
  const size_t children = coins.ChildCount();
  ShowTintMessage(coins, "Too dear");
  int frames = 0;
  EXPECT_TRUE(Until([&] {
    ++frames;
    return coins.ChildCount() == children;
  }));
  ShowTintMessage(coins, "Too dear");
  RunFrames(frames * 2 / 3);
  ShowTintMessage(coins, "Still too dear");
  RunFrames(frames * 2 / 3);
  EXPECT_EQ(App.GetInterface().FindElement("Coins/TintMessage/Text").Find<Engine::Text>()->GetText(),
            "Still too dear");
  Settle();
  EXPECT_EQ(coins.ChildCount(), children);

  ShowTintMessage(coins, "Too dear");
  CloseTintMessage(coins);
  CloseTintMessage(coins);
  EXPECT_EQ(coins.ChildCount(), children);
}

}  // namespace
}  // namespace Varnholt::Client
