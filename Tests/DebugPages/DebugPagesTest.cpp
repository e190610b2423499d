#include <gmock/gmock.h>

#include "App/Client/Raids/RaidsWindow.h"
#include "App/Client/Revive/HeroRespawnManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Bonuses/BonusKinds.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugProvider.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "Engine/Ui/LayoutFlaws.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Text.h"
#include "KW/Common/TransformExtensions.h"
#include "KW/DebugConsole/DebugConsoleModule.h"
#include "Tests/Game/GameRun.h"
#include "Tests/Screens.h"
#include "Vocabulary/HexCoords.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

class DebugPages : public testing::Test {
 protected:
  DebugPages() {
    DebugProvider::AddTo(_run.App.GetScene().Root());
    _run.Play();
    _run.Wait(1);
  }

  void Press(const std::string& key) {
    _run.App.GetKeys().Press(key);
    _run.Wait(0.1);
    _run.App.GetKeys().Release(key);
  }
  void OpenConsole(const std::string& page) {
    Press("`");
    _run.Tap("Buttons/" + page);
  }
  // Opens the page and the panel, writes the text into the row's field, if there is one, and presses the row.
  void Use(const std::string& page, const std::string& panel, const std::string& row,
           const std::string& text = {}) {
    OpenConsole(page);
    if (Find(panel + "/Header").FindInTree<Engine::Text>()->GetText()[0] == '+') Tap(panel + "/Header");
    const std::string path = panel + "/" + row;
    if (!text.empty()) {
      Tap(path + "/Field");
      _run.App.GetKeys().Write(text);
      _run.Frame();
    }
    Tap(path + (Find(path).FindByPath("Enter") ? "/Enter" : ""));
    _run.Wait(0.2);
  }
  Engine::SceneObject& Find(const std::string& path) { return _run.App.GetInterface().FindElement(path); }
  // Scrolls to the element first.
  void Tap(const std::string& path) {
    Engine::SceneObject& element = Find(path);
    element.FindInParents<Engine::ScrollView>()->FocusOnItem(Engine::Rect::Of(element));
    _run.Tap(path);
  }
  // Looks at the console on phones and tablets, once all that moves is in its place.
  void ExpectNoFlaws(const std::string& where) {
    for (int i = 0; i < 100; ++i) _run.App.RunFrame(0.1);
    for (const Engine::Screen& screen : Screens) {
      _run.App.GetScreen() = screen;
      _run.Frame();
      EXPECT_THAT(FindLayoutFlaws(_run.App.GetScene().Root(), screen), testing::IsEmpty())
          << where << " at " << screen.Size.x << " x " << screen.Size.y;
    }
    _run.App.GetScreen() = {};
  }
  Engine::World& Server() { return *_run.App.GetWorlds().Find("ServerWorld"); }
  bool IsOpen(HexCoords hex) {
    return Server().Has<C_LockableLockState_Unlocked>(Server().Single<C_HexesCache>().Find(hex.ToId()));
  }

  Engine::TemporaryFolder _folder;
  GameRun _run{_folder.Path()};
};

TEST_F(DebugPages, GiveAndTake) {
  const Inventory& hero = GetHeroInventory(Server());
  Use("MAIN", "currency", "Hard currency");
  EXPECT_EQ(hero.GetItemAmount(ItemType::HardCurrency), 100);
  Use("MAIN", "resources", "Add all resources");
  EXPECT_GE(hero.GetItemAmount(ItemType::Plank), 10000);
  Use("MAIN", "resources", "Reset all");
  EXPECT_EQ(hero.GetItemAmount(ItemType::Plank), 0);
  EXPECT_EQ(hero.GetItemAmount(ItemType::HardCurrency), 100);

  for (const bool isAdded : {true, false}) {
    Use("MAIN", isAdded ? "Add Resource Bonuses" : "Remove Resource Bonuses", "Wood");
    EXPECT_EQ(BonusesOf(Server(), Server().SingleEntity<C_HeroTag>()).size(), isAdded ? 1u : 0u);
  }
  for (const char* const level : {"3", "0"}) Use("MAIN", "Actions", "Pickaxe", level);
  EXPECT_EQ(hero.GetLastObtainedItemTier(ItemType::Pickaxe), 2);
  Press("t");
  const ToolsConfig& tools = _run.Design().ToolsConfig;
  EXPECT_TRUE(tools.GetTool(ToolType::Sword).IsMaxTierIdx(hero.GetLastObtainedItemTier(ItemType::Sword)));
  // The tool's workbench goes on from the tier that was given.
  for (Engine::World* const world : {&Server(), _run.Client()}) {
    for (auto [workbench, type, offer] :
         world->Query<const C_WorkbenchTypeConfig, const C_CurrentContract>()) {
      if (type.TypeConfig->ToolType != ToolType::Pickaxe) continue;
      EXPECT_EQ(offer.Config->Reward.Amount, 3);
    }
  }
}

TEST_F(DebugPages, OpenLandTogetherWithWhatLeadsThere) {
  EXPECT_FALSE(IsOpen({1, 1}));
  Use("MAIN", "Actions", "Unlock hex by ID", "1_3");
  EXPECT_TRUE(_run.Until([this] { return IsOpen({1, 3}); }));
  EXPECT_TRUE(IsOpen({1, 1}));
}

TEST_F(DebugPages, CollectAQuestAndOpenTheRaids) {
  Use("MAIN", "Quests", "Complete currentQuest");
  ASSERT_TRUE(_run.Until([&] { return Server().Single<C_QuestState>().State == QuestState::Completed; }));
  _run.Wait(2);
  Use("MAIN", "fixes cheats", "Collect quest and open Raids");
  EXPECT_TRUE(ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::RaidsWindow>());
  EXPECT_TRUE(_run.Until([&] { return GetActiveQuestLocator(Server()).GlobalIdx == 1; }));
}

TEST_F(DebugPages, LeadToAnyRaidWhereTheHeroWalksWithoutAHud) {
  Use("Maps", "Raids", "raid03");
  ASSERT_TRUE(_run.Until([this] {
    Engine::World* const client = _run.Client();
    return client && client->Single<C_CurrentMapConfig>().MapConfig->Id == "raid03";
  }));
  _run.Wait(3);
  Use("MAIN", "custom commands", "On off HUD");
  const auto place = [this] {
    return _run.Client()->At<C_Transform>(_run.Client()->SingleEntity<C_HeroTag>()).Position;
  };
  const glm::vec3 start = place();
  _run.App.GetKeys().Press("w");
  _run.Wait(0.5);
  EXPECT_GT(glm::distance(place(), start), 1);
}

TEST_F(DebugPages, PlayOnUntilTheQuestsAreDone) {
  const QuestLocator first = GetActiveQuestLocator(Server());
  Use("MAIN", "Quests", "Complete and collect quests", "4");
  ASSERT_TRUE(_run.Until([&] { return GetActiveQuestLocator(Server()).GlobalIdx == 5; }, 120));
  EXPECT_LT(first.GlobalIdx, 5);
  // The field keeps its text, so the second time it holds "02".
  for (const int quest : {0, 2}) {
    Use("MAIN", "Quests", "Set active quest", std::to_string(quest));
    EXPECT_EQ(GetActiveQuestLocator(Server()).GlobalIdx, quest);
  }
}

// The first of these quests asks for a thing of another map, the last for a door that the hero has to use.
TEST_F(DebugPages, PlayOnWhereverTheQuestsLead) {
  Use("MAIN", "Quests", "Set active quest", "73");
  Use("MAIN", "Quests", "Complete and collect quests", "79");
  EXPECT_TRUE(_run.Until(
      [] {
        Engine::World* const server = FindServerWorld();
        return server && GetActiveQuestLocator(*server).GlobalIdx == 80;
      },
      120));
}

TEST_F(DebugPages, ShowAllFeaturesInTheHud) {
  for (const char* const feature :
       {"double gather", "daily reward", "timer reward", "raids", "time rift", "subscription"})
    Use("FEATURES", "List/FEATURES", fmt::format("Activate {} feature", feature));
  Use("MAIN", "Cheats", "Give start tokens for all offers");
  Use("MAIN", "resources", "Add all resources");
  Use("MAIN", "gears", "Add all gears");
  ManagerFactory::Get<Client::HeroRespawnManager>().Respawn(RespawnType::Ads);
  for (auto [planet, progress] : _run.Client()->Query<C_PlanetProgress>()) {
    progress.IsActive = true;
    ManagerFactory::Get<ChangesManager>().FireChanges<C_PlanetProgress>(planet);
  }
  _run.Wait(3);
  ManagerFactory::Get<Client::UIManager>().Windows.CloseAll(KW::Window::Leaving::AtOnce);
  ExpectNoFlaws("HUD");
  Use("MAIN", "ADS", "Show Ads Banner");
  ExpectNoFlaws("HUD with banner");
}

TEST_F(DebugPages, OpenEveryWindow) {
  OpenConsole("UI");
  Tap("UI/List/Windows/Header");
  std::vector<std::string> names;
  for (const Engine::SceneObject* const row : KW::EnumerateChildren(Find("UI/List/Windows/Rows")))
    names.push_back(row->Name());
  EXPECT_GT(names.size(), 40u);
  Press("`");
  // Long numbers need the most room.
  Use("MAIN", "resources", "Add all resources");
  Use("MAIN", "gears", "Add all gears");
  auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  Engine::Localization& localization = _run.App.GetLocalization();
  for (size_t language = 0; language < localization.Codes().size(); ++language) {
    localization.Select(language);
    for (const std::string& name : names) {
      Use("UI", "Windows", "Rows/" + name);
      EXPECT_EQ(windows.OpenedCount(), 1u) << name;
      ExpectNoFlaws(name + " in " + localization.SelectedCode());
      windows.CloseAll(KW::Window::Leaving::AtOnce);
    }
  }
}

}  // namespace
}  // namespace Varnholt
