#include <fmt/ranges.h>

#include <fstream>
#include <map>
#include <regex>

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/DebugPages/DebugCheats.h"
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
  // Of "23h 59m" the hours are enough, or each second more or less would count.
  static const std::regex lineBreaks("\n+"), smallerUnit(R"((\d[wdhm]) \d+[dhms])");
  return {std::regex_replace(std::regex_replace(words, lineBreaks, " "), smallerUnit, "$1")};
}

std::set<std::string> AmountsIn(SceneObject& object) {
  static const std::regex amount(R"(\d[\d.]*K?)");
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
    return Windows().Find<WindowBase>();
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
    if (Windows().Latest() != &window) return;
    const Lines says = Read(window.Object());
    if (owns == owned && says == said && !std::ranges::count(_read, path)) _read.push_back(path);
    // What was bought there stays in sight.
    static const std::regex keepers("LimitedOffers|SubscriptionDailyRewardPopup");
    if (owns == owned || std::regex_search(path, keepers)) return;
    EXPECT_THAT(Changes(says, Read(Open(name)->Object())), IsEmpty()) << "when it is opened anew";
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
      const std::string text = Client::ValueShowFormatUtil::FormatValueWithoutSpaces(std::abs(gain));
      if (gain && !(gain < 0 ? offer.Price : offer.Goods).contains(text))
        ADD_FAILURE() << (gain < 0 ? "takes " : "gives ") << text << " " << item << " without a word";
    }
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
  ReadAll("At the first start");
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
  const Lines changes = Changes(known, _read);
  if (changes.empty()) return;
  if (known.empty()) std::ofstream(file) << fmt::format("{}\n", fmt::join(_read, "\n"));
  FAIL() << fmt::format("{}\n", fmt::join(changes, "\n")) << "If all of this is meant, delete " << file
         << ", and the next run writes it anew.";
}

}  // namespace
}  // namespace Varnholt
