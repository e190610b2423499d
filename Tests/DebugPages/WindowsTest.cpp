#include <fmt/ranges.h>

#include <fstream>
#include <map>
#include <regex>

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Engine/Records/Json.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Text.h"
#include "KW/Common/TransformExtensions.h"
#include "KW/DebugConsole/DebugConsoleModule.h"
#include "Tests/DebugPages/PlayedGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using Client::WindowBase;
using Common::ItemType;
using Engine::SceneObject;
using testing::IsEmpty;

// What the player reads there: texts, <pictures>, [buttons] and (buttons that are off).
std::string Words(SceneObject& object) {
  auto* const group = object.Find<Engine::CanvasGroup>();
  // The goods of the day are left to chance.
  if (!object.IsActive() || (group && group->Alpha() == 0) || object.Name() == "Deals") return {};
  std::string words;
  const auto add = [&words](const std::string& more) {
    if (!more.empty()) words += (words.empty() ? "" : " ") + more;
  };
  if (auto* const text = object.Find<Engine::Text>()) add(text->GetText());
  if (auto* const image = object.Find<Engine::Image>()) {
    const Engine::JsonValue look = ToJson(Engine::Image::Description(), image, Engine::JsonForm::Design);
    const std::string& sprite = *look.Find("Sprite")->As<std::string>();
    if (!sprite.empty()) add("<" + sprite + ">");
  }
  for (SceneObject* const child : KW::EnumerateChildren(object)) add(Words(*child));
  auto* const button = object.Find<Engine::Button>();
  if (words.empty() || !button || !button->IsActive()) return words;
  return button->CanAct() ? "[" + words + "]" : "(" + words + ")";
}

std::string Unit(const char* name) {
  return Engine::Application::Current().GetLocalization().Text("UI", name);
}

// The same, part by part.
Lines Read(SceneObject& object) {
  constexpr size_t longestLine = 100;
  const std::string words = Words(object);
  Lines lines;
  if (words.size() > longestLine) {
    for (SceneObject* const child : KW::EnumerateChildren(object))
      std::ranges::copy(Read(*child), std::back_inserter(lines));
  }
  if (!lines.empty() || words.empty()) return lines;
  // Of "23h 59m" the hours are enough, and of "1:59" that it is a clock, or each second more or less would
  // count.
  static const std::string units =
      fmt::format("(?:{}|{}|{}|{}|{})", Unit("week_short"), Unit("day_short"), Unit("hour_short"),
                  Unit("minute_short"), Unit("second_short"));
  static const std::regex lineBreaks("\n+"), smallerUnit(fmt::format(R"((\d{0}) \d+{0})", units)),
      clock(R"(\d+:\d\d)");
  std::string line = std::regex_replace(words, lineBreaks, " ");
  line = std::regex_replace(line, smallerUnit, "$1");
  return {std::regex_replace(line, clock, "0:00")};
}

std::set<std::string> AmountsIn(SceneObject& object) {
  static const std::regex amount(fmt::format(R"(\d[\d.]*( ?(?:K|{})(?!\w))?)", Unit("kilo")));
  const std::string words = Words(object);
  return {std::sregex_token_iterator(words.begin(), words.end(), amount), {}};
}

// The hero's, by their names.
using Items = std::map<std::string, int>;

// The amounts that are written there.
struct Offer {
  std::set<std::string> Price, Goods;
};

class WindowsTest : public PlayedGame {
 protected:
  static Client::WindowsManager& Windows() {
    return Common::ManagerFactory::Get<Client::UIManager>().Windows;
  }

  void GiveEverything() {
    Do("cheat Update Progress/FarShore");
    Wait(20);
    for (const char* const feature :
         {"double gather", "daily reward", "timer reward", "raids", "time rift", "subscription"})
      Do(fmt::format("cheat Activate {} feature", feature));
    // Three pieces of a kind can be merged.
    for (const char* const gift : {"Add all resources = 1250", "currency/Hard currency = 2400",
                                   "currency/Rift Shard = 100", "Add all gears = 2", "gears/ProteinBar = 2",
                                   "gears/ProteinBar = 2", "Give start tokens for all offers"})
      Do(fmt::format("cheat {}", gift));
    // Some open windows of their own.
    for (int i = 0; i < 3; ++i) {
      Wait(5);
      Windows().CloseAll(KW::Window::Leaving::AtOnce);
    }
  }

  // All that the console opens.
  std::vector<std::string> Names() {
    Do("cheat Windows/Header");
    SceneObject& console = _run->App.GetScene().Root().FindInTree<KW::DebugConsoleModule>()->Object();
    std::vector<std::string> names;
    for (const SceneObject* const row :
         KW::EnumerateChildren(*console.FindByPath("Canvas/Area/Tabs/Pages/UI/List/Windows/Rows")))
      // What these say is made up there.
      if (!row->Name().starts_with("OfferPopup") && row->Name() != "SignInWarningPopup")
        names.push_back(row->Name());
    return names;
  }
  // Null when it has nothing to say.
  WindowBase* Open(const std::string& name) {
    Windows().CloseAll(KW::Window::Leaving::AtOnce);
    // What a chest holds does not depend on what happened before.
    _run->App.GetRuleChance() = Engine::Random();
    Do("cheat Windows/Rows/" + name);
    // By then all that moves is in its place.
    Wait(4);
    // An offer that has just begun may have opened before it.
    const WindowBase* const latest = Windows().Latest();
    return latest ? latest->Object().Find<WindowBase>() : nullptr;
  }

  // Writes down what has changed since the moment before.
  void ReadAll(const std::string& moment) {
    _read.push_back("== " + moment);
    const auto read = [this](const std::string& name, SceneObject& object) {
      const Lines now = Read(object);
      for (const std::string& change : Changes(std::exchange(_known[name], now), now))
        _read.push_back(name + " " + change);
    };
    for (const std::string& name : Names())
      if (WindowBase* const window = Open(name)) read(name, window->Object());
    Windows().CloseAll(KW::Window::Leaving::AtOnce);
    read("HUD", _run->App.GetInterface().FindElement("Hud"));
  }

  void PressAllButtons() {
    _read.push_back("== Buttons that change nothing here");
    Do("service AdMediation.Show after 0.1 succeeds");
    for (const std::string& name : Names()) {
      for (bool hasPressed = true; std::exchange(hasPressed, false);) {
        WindowBase* const window = Open(name);
        while (Engine::Button* const button =
                   window && Windows().Latest() == window ? NextButton(*window) : nullptr) {
          Press(*button, *window, name);
          hasPressed = true;
        }
      }
    }
  }
  // One that was not pressed before, or now has something else on offer.
  Engine::Button* NextButton(WindowBase& window) {
    static const std::regex number(R"(\d+)");
    for (SceneObject* const object : window.Object().Subtree()) {
      auto* const button = object->Find<Engine::Button>();
      if (!button || !button->IsActive() || !button->CanAct() || button->IsBackButton() ||
          object->Name() == "Shade")
        continue;
      const std::string offer = std::regex_replace(Words(*object->Parent()), number, "");
      if (_pressed.emplace(object->Path(), offer).second) return button;
    }
    return nullptr;
  }
  void Press(Engine::Button& button, WindowBase& window, const std::string& name) {
    const std::string path = button.Object().Path();
    SCOPED_TRACE(path);
    if (auto* const list = button.Object().FindInParents<Engine::ScrollView>())
      list->FocusOnItem(Engine::Rect::Of(button.Object()));
    // What costs something wants to be seen first.
    Wait(1);
    const Lines said = Read(window.Object());
    const Items owned = Owned();
    const Offer offer = ReadOffer(button.Object(), window.Object());
    _run->Tap(Engine::Rect::Of(button.Object()).OnScreen().Center());
    Wait(3);
    const Items owns = Owned();
    ExpectTrade(offer, owned, owns);
    // What was bought may still fly to the amounts above.
    if (owns != owned) Wait(4);
    if (Windows().Latest() != &window) return;
    const Lines says = Read(window.Object());
    if (owns == owned && says == said && !std::ranges::count(_read, path)) _read.push_back(path);
    // What was bought there stays in sight until the window is opened anew.
    static const std::regex keepers("LimitedOffers|SubscriptionDailyRewardPopup");
    if (std::regex_search(path, keepers)) return Windows().CloseAll(KW::Window::Leaving::AtOnce);
    if (owns == owned) return;
    WindowBase* const anew = Open(name);
    ASSERT_TRUE(anew) << "does not open anew";
    EXPECT_THAT(Changes(says, Read(anew->Object())), IsEmpty()) << "when it is opened anew";
  }
  // The price stands on the button, the goods around it.
  static Offer ReadOffer(SceneObject& button, SceneObject& window) {
    const std::set<std::string> price = AmountsIn(button);
    SceneObject* card = button.Parent();
    while (card != &window && AmountsIn(*card) == price) card = card->Parent();
    return {price, AmountsIn(*card)};
  }
  static void ExpectTrade(const Offer& offer, const Items& before, const Items& after) {
    for (const auto& [item, amount] : after) {
      const int gain = amount - before.at(item);
      if (gain && !IsSaid(std::abs(gain), gain < 0 ? offer.Price : offer.Goods))
        ADD_FAILURE() << fmt::format("changes {} by {} without a word", item, gain);
    }
  }
  static bool IsSaid(int amount, const std::set<std::string>& said) {
    using Format = Client::ValueShowFormatUtil;
    return said.contains(std::to_string(amount)) || said.contains(Format::FormatValue(amount)) ||
           said.contains(Format::FormatValueWithoutSpaces(amount));
  }
  Items Owned() {
    Items owned;
    const Common::Inventory& hero = Common::GetHeroInventory(*_run->App.GetWorlds().Find("ServerWorld"));
    for (const auto& [name, item] : Engine::NamesOf<ItemType>().Members())
      owned[name] = hero.GetItemAmount(static_cast<ItemType>(item));
    return owned;
  }

  Lines _read;
  std::map<std::string, Lines> _known;
  std::set<std::pair<std::string, std::string>> _pressed;
};

// Windows.txt tells what they say at some moments of a journey. Whoever changes a price, a rule or a word
// sees here all that the player will read instead.
TEST_F(WindowsTest, SayWhatIsSo) {
  Start(0);
  const Items owned = Owned();
  ReadAll("At the first start");
  ASSERT_TRUE(Owned() == owned) << "Where a journey begins, the hero works although nobody steers him. Turn "
                                   "him, or move what stands before him.";
  GiveEverything();
  ReadAll("The hero has everything");
  PressAllButtons();
  ReadAll("Each button has been pressed");
  Start(7);
  ReadAll("Seven hours later, after a new start");
  Start(3 * 24);
  ReadAll("Three days later");

  const std::filesystem::path file = ProjectFile("Tests/DebugPages/Windows.txt");
  Lines known;
  std::ifstream stream(file);
  for (std::string line; std::getline(stream, line);) known.push_back(line);
  if (known.empty()) {
    std::ofstream(file) << fmt::format("{}\n", fmt::join(_read, "\n"));
    FAIL() << file << " has been written anew. From now on, this test compares with it.";
  }
  const Lines changes = Changes(known, _read);
  if (changes.empty()) return;
  FAIL() << "Windows say something else. Of Windows.txt, these lines are gone (-) or new (+):\n"
         << fmt::format("{}\n", fmt::join(changes, "\n")) << "If all of this is meant, delete " << file
         << ", and the next run writes it anew.";
}

}  // namespace
}  // namespace Varnholt
