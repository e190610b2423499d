#include "KW/WindowsManager/Window.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "KW/WindowsManager/WindowFrame.h"
#include "Tests/Engine/Ui/UiTest.h"

namespace KW {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> calls;

class TestWindow final : public Window {
 public:
  static const Engine::Record& Description();
  using Window::WhileOpen;

 private:
  void OnOpened() override { calls.push_back("opened"); }
  void OnAppeared() override { calls.push_back("appeared"); }
  void OnClosed() override { calls.push_back("closed"); }
};
DESCRIBE_COMPONENT(TestWindow);

class WindowTest : public Engine::UiTest {
 protected:
  WindowTest() {
    App.GetScreen() = {};
    ShowOnCanvas(R"({"name": "Window", "prefab": "Window", "TestWindow": {}, "overrides": {"Panel": {
      "children": [{"name": "Buy", "prefab": "Button"}]
    }}})");
    _window = At("Screen/Window").Find<TestWindow>();
    _purchases = At("Screen/Window/Panel/Buy").Find<Engine::Button>()->Clicked.Subscribe([this] {
      calls.push_back("bought");
      _window->Close();
    });
    calls.clear();
  }

  // Long enough for any window to come or go.
  void Settle() { RunFrames(300); }
  void TapBuy() { Tap(RectAt("Screen/Window/Panel/Buy").OnScreen().Center()); }
  std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }

  Engine::Ref<TestWindow> _window;
  Engine::Subscription _purchases;
};

TEST_F(WindowTest, TakesTouchesOnlyWhileItIsThereInFull) {
  _window->Open();
  TapBuy();
  EXPECT_THAT(TakeCalls(), ElementsAre("opened"));
  Settle();
  TapBuy();
  TapBuy();
  EXPECT_THAT(TakeCalls(), ElementsAre("appeared", "bought"));
  EXPECT_TRUE(_window->IsOpen());
  Settle();
  EXPECT_THAT(TakeCalls(), ElementsAre("closed"));
  EXPECT_FALSE(_window->Object().IsActive());
}

TEST_F(WindowTest, ClosesOnce) {
  int closings = 0;
  const Engine::Subscription counting = _window->Closed.Subscribe([&] {
    ++closings;
    _window->Close(Window::Leaving::AtOnce);
  });
  _window->Close();
  _window->Open();
  _window->Close();
  _window->Close();
  _window->Close(Window::Leaving::AtOnce);
  EXPECT_FALSE(_window->IsOpen());
  Settle();
  EXPECT_EQ(closings, 1);
  EXPECT_THAT(TakeCalls(), ElementsAre("opened", "closed"));

  _window->Open();
  _window->Object().DestroyNow();
  EXPECT_EQ(closings, 2);
}

TEST_F(WindowTest, ClosesWithATapBesideIt) {
  _window->Open();
  Settle();
  Tap({540, 1500});
  EXPECT_THAT(TakeCalls(), ElementsAre("opened", "appeared"));
  Tap({540, 40});
  Settle();
  EXPECT_THAT(TakeCalls(), ElementsAre("closed"));
}

TEST_F(WindowTest, EndsAboveTheBannerAlsoWhenThePhoneIsUnfolded) {
  _window->Open();
  Settle();
  Engine::Rect& panel = RectAt("Screen/Window/Panel");
  const float covered = panel.OnScreen().Min.y + 50;
  EXPECT_LT(panel.OnScreen().Min.y, covered);
  App.GetScreen().SafeMin.y = covered;
  RunFrames();
  EXPECT_NEAR(panel.OnScreen().Min.y, covered, 1);
  App.GetScreen().Resize({1800, 1920});
  RunFrames();
  EXPECT_EQ(panel.Object().GetTransform().LocalScale().x, 1);
}

TEST_F(WindowTest, KeepsTheTitleOfAHighPanelBelowTheNotch) {
  Engine::Rect& panel = RectAt("Screen/Window/Panel");
  panel.SetSize({panel.Size().x, App.GetScreen().SafeMax.y});
  _window->Open();
  Settle();
  EXPECT_NEAR(RectAt("Screen/Window/Panel/Title").OnScreen().Max.y, App.GetScreen().SafeMax.y, 1);
}

TEST_F(WindowTest, CanBeOpenedAgainWhenItHasClosed) {
  for (const Window::Leaving leaving : {Window::Leaving::AtOnce, Window::Leaving::Moving}) {
    Engine::Subscription reopening = _window->Closed.Subscribe([&] {
      reopening.End();
      _window->Open();
    });
    _window->Open();
    _window->Close(leaving);
    Settle();
    EXPECT_THAT(TakeCalls(), ElementsAre("opened", "closed", "opened", "appeared"));
    EXPECT_TRUE(_window->IsOpen());
    _window->Close(Window::Leaving::AtOnce);
    TakeCalls();
  }
}

TEST_F(WindowTest, HearsNoLateAnswer) {
  _window->Open();
  const std::function<void()> answer = _window->WhileOpen([] { calls.push_back("answered"); });
  answer();
  EXPECT_THAT(TakeCalls(), ElementsAre("opened", "answered"));
  _window->Close();
  answer();
  _window->Open();
  answer();
  EXPECT_THAT(TakeCalls(), ElementsAre("closed", "opened"));
}

}  // namespace
}  // namespace KW
