#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Text.h"
#include "KW/DebugConsole/DebugConsoleModule.h"
#include "Tests/ProjectFile.h"

namespace KW {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class DebugConsole : public testing::Test {
 protected:
  void Tap(const std::string& path) {
    const glm::vec2 point = _application.GetInterface().FindTapPoint(path);
    Touch({0, 0}, point);
  }
  // Times in seconds from now at which a finger touches the screen for an instant.
  void Touch(const std::vector<double>& times, const glm::vec2& point = {300, 1500}) {
    double now = 0;
    for (size_t i = 1; i < times.size(); ++i) {
      for (; now < times[i] - 1e-6; now += 0.05) _application.RunFrame(0.05);
      _application.GetTouches().Press(0, point);
      _application.GetTouches().Release(0, point);
      _application.RunFrame(0);
      _application.RunFrame(0);
    }
  }
  std::string TextOf(const std::string& path) {
    return _application.GetInterface().FindElement(path).FindInTree<Engine::Text>()->GetText();
  }
  bool IsSeen(const std::string& path) {
    try {
      _application.GetInterface().FindElement(path);
      return true;
    } catch (const std::exception&) {
      return false;
    }
  }

  Engine::Application _application{{ProjectFile("Content")}};
  DebugConsoleModule& _console = *_application.GetAssets()
                                      .Get<Engine::Prefab>("DebugConsole")
                                      ->Instantiate(_application.GetScene().Root())
                                      .Find<DebugConsoleModule>();
  std::vector<std::string> _done;
};

TEST_F(DebugConsole, ShowsOnePageAndFoldsItsPanels) {
  const DebugElementsHandler tabs = _console.GetHandler().AddTabs(true);
  int gold = 5;
  tabs.AddPage("Hero").AddPanelVertical("purse").SetFolded(true).AddInfo(
      [&] { return std::to_string(gold); });
  tabs.AddPage("Maps").AddButton("On/off", [this] { _done.push_back("pressed"); });
  EXPECT_FALSE(_console.IsShown());

  _console.Show();
  EXPECT_EQ(TextOf("purse/Header"), "+purse");
  EXPECT_FALSE(IsSeen("purse/Rows"));
  Tap("purse/Header");
  EXPECT_EQ(TextOf("purse/Header"), "-purse");
  EXPECT_EQ(TextOf("purse/Rows"), "5");
  EXPECT_FALSE(IsSeen("Pages/Maps"));

  Tap("Buttons/Maps");
  EXPECT_FALSE(IsSeen("Pages/Hero"));
  Tap("Maps/On off");
  EXPECT_THAT(_done, ElementsAre("pressed"));
  EXPECT_FALSE(_console.IsShown());

  gold = 8;
  _console.Show();
  Tap("Buttons/Hero");
  EXPECT_EQ(TextOf("purse/Rows"), "8");
  Tap("Tabs/Close");
  EXPECT_FALSE(_console.IsShown());
}

TEST_F(DebugConsole, HandsOverWhatIsWrittenAndSwitched) {
  _console.GetHandler()
      .AddPage()
      .AddInputButton(
          "Coins", [this](const std::string& text) { _done.push_back(text); }, "100", false)
      .AddToggle("Rain", [this](bool isOn) { _done.push_back(isOn ? "rain" : "sun"); })
      .AddCopy("Id", [] { return "7f"; });
  _console.Show();
  Tap("Coins/Field");
  _application.GetKeys().Write("0");
  _application.RunFrame(0.1);
  Tap("Coins/Enter");
  EXPECT_TRUE(_console.IsShown());
  Tap("Id/Copy");
  EXPECT_EQ(_application.GetClipboard().Text(), "7f");
  for (int i = 0; i < 2; ++i) {
    Tap("Rain");
    EXPECT_FALSE(_console.IsShown());
    _console.Show();
  }
  EXPECT_THAT(_done, ElementsAre("1000", "rain", "sun"));
}

TEST_F(DebugConsole, OpensByItsGesturesOnly) {
  const auto use = [this](std::unique_ptr<ToggleHandler> gesture) {
    std::vector<std::unique_ptr<ToggleHandler>> gestures;
    if (gesture) gestures.push_back(std::move(gesture));
    _console.SetToggleHandlers(std::move(gestures));
    _console.Hide();
  };
  use(std::make_unique<TapCountToggleHandler>(3, 0.2));
  Touch({0, 1, 1.15, 1.4, 1.5});
  EXPECT_FALSE(_console.IsShown());
  Touch({0, 0.1});
  EXPECT_TRUE(_console.IsShown());

  use(std::make_unique<KeyToggleHandler>("`"));
  _application.GetKeys().Press("`");
  for (int i = 0; i < 5; ++i) _application.RunFrame(0.1);
  EXPECT_TRUE(_console.IsShown());

  use(std::make_unique<LongTapHandler>(2));
  _application.GetTouches().Press(0, {300, 1500});
  for (int i = 0; i < 15; ++i) _application.RunFrame(0.1);
  EXPECT_FALSE(_console.IsShown());
  for (int i = 0; i < 10; ++i) _application.RunFrame(0.1);
  EXPECT_TRUE(_console.IsShown());

  use(std::make_unique<TouchCountToggleHandler>());
  _application.GetTouches().Press(1, {400, 1500});
  _application.GetTouches().Press(2, {500, 1500});
  for (int i = 0; i < 4; ++i) _application.RunFrame(0.1);
  EXPECT_TRUE(_console.IsShown());

  use(nullptr);
  for (int i = 0; i < 10; ++i) _application.RunFrame(0.1);
  Touch({0, 1, 1.1, 1.2, 1.3});
  EXPECT_FALSE(_console.IsShown());
}

}  // namespace
}  // namespace KW
