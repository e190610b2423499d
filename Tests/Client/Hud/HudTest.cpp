#include "App/Client/Hud/CurrencyPanel.h"
#include "App/Client/Hud/ExperiencePanel.h"
#include "App/Client/Hud/HudCover.h"
#include "App/Client/Hud/ResourcePanel.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/RewardAnimations/RewardTarget.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Client/World/ClientServices.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/LoadGameConfig.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/LayoutFlaws.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "KW/Pooling/PrefabPool.h"
#include "KW/Pooling/PrefabPoolInstaller.h"
#include "Settings/GameSettings.h"
#include "Tests/Client/InterfaceTest.h"
#include "Tests/Screens.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::ElementsAre;
using testing::IsEmpty;
using enum Common::ItemType;

class Hud : public InterfaceTest {
 protected:
  Hud() {
    _config->HeroConfig.ExperienceLevels = {0, 20, 35};
    ManagerFactory::Get<ConfigManager>().Init(*_config, _fillableConfigs);
    _settings->UISettings.ShowResourceCount = 3;
    for (const ItemType type : {Bolt, Plank, Slime, Iron}) {
      _settings->ItemsSettings.Items[type].Icon = _settings->ItemsSettings.Items[Wood].Icon;
    }
    InitClientManagers(_settings);
    _world.Add<C_HeroTag>(_hero);
    _world.Add<C_Inventory>(_hero);
    _world.Add<C_CurrentMapConfig>(_hero, {&_map});
  }

  Inventory& Bag() { return *_world.At<C_Inventory>(_hero).Inventory; }
  UISettings& Settings() { return _settings->UISettings; }
  std::vector<int>& Levels() { return _config->HeroConfig.ExperienceLevels; }
  void BeginMap(bool isRaid = false) {
    _map.MapProperties.MapType = isRaid ? MapType::Raid : MapType::Default;
    UI.SetWorld(_world);
    RunFrames(60);
  }
  // The resources that are shown, from left to right.
  std::vector<std::string> Resources() {
    RunFrames(60);
    std::vector<std::string> shown;
    const Engine::SceneObject& panel = UI.Find<ResourcePanel>()->Object();
    for (size_t i = 0; i < panel.ChildCount(); ++i) {
      const Engine::SceneObject& view = panel.Child(i);
      if (view.IsActive()) shown.push_back(view.Name().substr(17) + " " + TextOf(view.Path() + "/Amount"));
    }
    return shown;
  }
  std::string TextOf(const std::string& path) {
    return App.GetInterface().FindElement(path).Find<Engine::Text>()->GetText();
  }

 private:
  MapConfig _map;
  std::shared_ptr<GameConfig> _config = LoadGameConfig(App.GetAssets());
  std::shared_ptr<GameSettings> _settings = LoadGameSettings(App.GetAssets());
  FillableConfigsProvider _fillableConfigs;
  Engine::World _world{"Test", App.GetClock()};
  Engine::Entity _hero = _world.Create("Hero");
};

TEST_F(Hud, ShowsTheNewestResourcesFirst) {
  for (const ItemType type : {Wood, Coraluma, Plank, Bolt}) Bag().SetItemAmount(type, 5);
  Bag().SetItemAmount(Iron, 0);
  BeginMap();
  EXPECT_THAT(Resources(), ElementsAre("Plank 5", "Coraluma 5", "Wood 5"));

  // A resource that is shown keeps its place and its counter. One that is not shown needs to grow.
  Bag().SetItemAmount(Wood, 0);
  Bag().SetItemAmount(Bolt, 4);
  Bag().SetItemAmount(HardCurrency, 100);
  EXPECT_THAT(Resources(), ElementsAre("Plank 5", "Coraluma 5", "Wood 0"));
  Bag().SetItemAmount(Slime, 1);
  EXPECT_THAT(Resources(), ElementsAre("Slime 1", "Plank 5", "Coraluma 5"));

  // What is shown on demand comes first, but is not the last to go.
  ResourcePanel& panel = *UI.Find<ResourcePanel>();
  panel.ForceShowResourceItemViewForItemType(Coraluma);
  panel.ForceShowResourceItemViewForItemType(Axe);
  EXPECT_THAT(Resources(), ElementsAre("Coraluma 5", "Slime 1", "Plank 5"));
  panel.ForceShowResourceItemViewForItemType(Iron);
  EXPECT_THAT(Resources(), ElementsAre("Iron 0", "Slime 1", "Plank 5"));
  EXPECT_EQ(panel.GetResourceCounterIcon(Coraluma), nullptr);
  EXPECT_NE(panel.GetResourceCounterIcon(Plank), nullptr);

  // What is asked for together stays together, also with the counter that would be the next to go.
  panel.ForceShowResourceItemViewForItemType(Plank);
  panel.ForceShowResourceItemViewForItemType(Wood);
  EXPECT_THAT(Resources(), ElementsAre("Wood 0", "Plank 5", "Iron 0"));

  UI.Reset();
  EXPECT_THAT(Resources(), IsEmpty());
  BeginMap();
  EXPECT_THAT(Resources(), ElementsAre("Bolt 4", "Plank 5", "Coraluma 5"));
}

TEST_F(Hud, HoldsMoneyBackWhileItIsCountedByHand) {
  BeginMap();
  CurrencyPanel& coins = *UI.Find<CurrencyPanel>();
  const auto expectCoins = [this](const std::string& amount) {
    RunFrames(60);
    EXPECT_EQ(TextOf("Coins/Amount"), amount);
  };
  coins.SetValue(7);
  Bag().SetItemAmount(Skipit, 3);
  expectCoins("0");
  Bag().SetItemAmount(HardCurrency, 10);
  expectCoins("10");

  coins.SetAutomaticUpdateValue(false);
  coins.SetAutomaticUpdateValue(false);
  Bag().SetItemAmount(HardCurrency, 50);
  coins.AddValue(5);
  expectCoins("15");
  coins.SetAutomaticUpdateValue(true);
  expectCoins("15");
  coins.SetAutomaticUpdateValue(true);
  expectCoins("50");
}

TEST_F(Hud, CountsMoneyAsItFliesIn) {
  BeginMap();
  Registry.PrefabPoolInstaller->InstallPool(KW::PrefabPool::InstanceGlobal());
  RewardAnimationManager rewards;
  rewards.CreateRewardAnimation({HardCurrency, 10}, *Registry.Windows, 2);
  Bag().SetItemAmount(HardCurrency, 11);
  RunFrames(6);
  EXPECT_EQ(TextOf("Coins/Amount"), "0");
  Settle();
  EXPECT_EQ(TextOf("Coins/Amount"), "11");

  // Wood, which came together with the money, does not hold the money back.
  const Engine::Tween flight =
      rewards.GenerateBuyListResourcesAnimation({{HardCurrency, 3}, {Wood, 40}}, *Registry.Windows);
  Bag().SetItemAmount(HardCurrency, 15);
  while (flight.IsAlive() && TextOf("Coins/Amount") != "15") RunFrames(1);
  EXPECT_TRUE(flight.IsAlive());
  Bag().SetItemAmount(HardCurrency, 11);

  // When the map ends, everything is at its goal.
  rewards.CreateRewardAnimation({HardCurrency, 10}, *Registry.Windows);
  RunFrames(6);
  Bag().SetItemAmount(HardCurrency, 21);
  rewards.Reset();
  RunFrames(60);
  EXPECT_EQ(TextOf("Coins/Amount"), "21");
}

TEST_F(Hud, ShowsWhereRewardsFlyAlsoAboveWindows) {
  BeginMap();
  const auto goalOf = [](ItemType item) {
    const RewardTarget* const target = RewardTarget::Find(item);
    return target ? target->Object().Path() : "";
  };
  EXPECT_THAT(goalOf(Skin), testing::EndsWith("Hud/Area/MenuPanel/Skins"));
  EXPECT_THAT(goalOf(Slime), testing::EndsWith("Hud/Area/MenuPanel/Inventory"));
  EXPECT_EQ(goalOf(Token), "");

  UI.Windows.Open<ErrorPopup>({.Title = "Shop"});
  Settle();
  EXPECT_THAT(goalOf(Slime), testing::EndsWith("RewardHud/Area/BagGoal"));
  // A question that is leaving, after its answer, uncovers only the window behind it.
  UI.Windows.Open<ConfirmationPopup>({.Title = "Sure?"});
  Settle();
  UI.Windows.Close<ConfirmationPopup>();
  EXPECT_THAT(goalOf(Slime), testing::EndsWith("RewardHud/Area/BagGoal"));
  RewardTarget& bag = *RewardTarget::Find(Slime);
  const auto& standIn = *bag.Object().Find<Engine::CanvasGroup>();
  const auto alphaAfter = [&](auto change) {
    change();
    Settle();
    return standIn.Alpha();
  };
  EXPECT_EQ(alphaAfter([&] { bag.Expect(), bag.Expect(); }), 1);
  EXPECT_EQ(alphaAfter([&] { bag.EndFlight(); }), 1);
  EXPECT_EQ(alphaAfter([&] { bag.EndFlight(); }), 0);
}

TEST_F(Hud, HasRoomForNumbersOfAnyLength) {
  BeginMap();
  for (int amount = 8; amount < 100'000'000; amount = amount * 10 + 8) {
    Levels() = {amount, amount, amount};
    for (const ItemType type : {HardCurrency, Skipit, Wood, Bolt, HeroLevel, Experience})
      Bag().SetItemAmount(type, type == HeroLevel ? amount % 1000 : amount);
    Settle();
    for (const Engine::Screen& screen : Screens) {
      App.GetScreen() = screen;
      RunFrames(1);
      EXPECT_THAT(FindLayoutFlaws(App.GetScene().Root(), screen), IsEmpty()) << amount;
    }
  }
}

TEST_F(Hud, MayHaveNoCountersOfResources) {
  Settings().ShowResourceCount = 0;
  Bag().SetItemAmount(Wood, 1);
  BeginMap();
  Bag().SetItemAmount(Wood, 2);
  UI.Find<ResourcePanel>()->ForceShowResourceItemViewForItemType(Wood);
  EXPECT_THAT(Resources(), IsEmpty());
}

TEST_F(Hud, HasButtonsOutOfTheThumbsWayAndThoseThatCostMoneyHigh) {
  BeginMap();
  for (const Engine::Screen& screen : Screens) {
    App.GetScreen() = screen;
    RunFrames(1);
    // The share of the screen above the lower edge.
    const auto depthOf = [&](Engine::SceneObject& element) {
      return 1 - Engine::Rect::Of(element).OnScreen().Min.y / screen.Size.y;
    };
    Registry.HUD->Object().VisitTree<HudCover>([&](HudCover& panel) {
      EXPECT_LE(depthOf(panel.Object()), 0.66f) << panel.Object().Path() << " at " << screen.Size.x;
    });
    for (const std::string path : {"MenuPanel/Shop", "Gifts/Subscription", "Gifts/Offers"})
      EXPECT_LE(depthOf(*Registry.HUD->Object().FindByPath("Area/" + path)), 0.4f)
          << path << " at " << screen.Size.x;
  }
}

TEST_F(Hud, HasAllItsButtonsAgainAfterARaid) {
  const Engine::SceneObject& bag = App.GetInterface().FindElement("Hud/Area/MenuPanel/Inventory");
  for (const bool isRaid : {false, true, false}) {
    BeginMap(isRaid);
    EXPECT_EQ(bag.IsActive(), !isRaid);
    UI.Reset();
  }
}

TEST_F(Hud, ShowsAButtonToWhichARewardFlies) {
  BeginMap();
  const auto alphasAfter = [this](int frames) {
    for (int i = 0; i < frames; ++i) {
      for (HudCover* const panel : HudCover::AllActive()) panel->MakeWay();
      RunFrames(1);
    }
    std::vector<float> alphas;
    for (const std::string path : {"Settings", "Inventory", "Skins"})
      alphas.push_back(Engine::CanvasGroup::AlphaOf(App.GetInterface().FindElement("MenuPanel/" + path)));
    return alphas;
  };
  EXPECT_THAT(alphasAfter(20), ElementsAre(1, 0, 0));
  Registry.PrefabPoolInstaller->InstallPool(KW::PrefabPool::InstanceGlobal());
  RewardAnimationManager rewards;
  const Engine::Tween flight = rewards.GetRewardAnimationSequence({Skin, 2}, *Registry.Windows);
  EXPECT_THAT(alphasAfter(20), ElementsAre(1, 0, 1));
  flight.CompleteAndKill();
  EXPECT_THAT(alphasAfter(20), ElementsAre(1, 0, 0));
}

TEST_F(Hud, LetsPriceTagsStepAside) {
  BeginMap();
  Engine::SceneObject& tag = *App.GetAssets()
                                  .Get<Engine::Prefab>("UnlockerView")
                                  ->Instantiate(App.GetScene().Root())
                                  .FindByPath("Tag");
  const Engine::Bounds menu =
      Engine::Rect::Of(App.GetInterface().FindElement("Hud/Area/MenuPanel")).OnScreen();
  const Engine::Camera& camera = *Engine::Camera::Main();
  const float width = Engine::Rect::Of(tag).OnScreen().Size().x;
  // By how much of its width the tag would lie behind the menu, and whether it is still seen.
  const std::pair<float, bool> cases[] = {
      {-0.5f, true}, {0.1f, true}, {0.6f, true}, {1, false}, {0.3f, true}};
  for (const auto& [share, isSeen] : cases) {
    const glm::vec2 place(menu.Min.x + width * (share - 0.5f), menu.Center().y);
    tag.GetTransform().SetPosition(camera.ToWorld({place, 20}));
    RunFrames(30);
    EXPECT_EQ(tag.Find<Engine::CanvasGroup>()->Alpha(), isSeen) << share;
    const Engine::Bounds prices = Engine::Rect::Of(*tag.FindByPath("Prices")).OnScreen();
    EXPECT_EQ(prices.Max.x < menu.Min.x, isSeen) << share;
    EXPECT_EQ(std::abs(prices.Center().x - place.x) < 1, share < 0 || !isSeen) << share;
  }
  Engine::SceneObject& button = tag.AddChild("Button");
  button.Add<UsedByHero>();
  RunFrames(30);
  EXPECT_EQ(tag.Find<Engine::CanvasGroup>()->Alpha(), 0) << "it would cover what the hero stands before";
}

TEST_F(Hud, StaysReadableOverTheQuestsArrow) {
  Bag().SetItemAmount(Wood, 5);
  BeginMap();
  Engine::SceneObject& pointer =
      App.GetAssets().Get<Engine::Prefab>("QuestPointer")->Instantiate(App.GetScene().Root());
  const SeenThroughHud& arrow = *pointer.FindInTree<SeenThroughHud>();
  const Engine::Bounds wood = Engine::Rect::Of(UI.Find<ResourcePanel>()->Object().Child(0)).OnScreen(),
                       coins = Engine::Rect::Of(App.GetInterface().FindElement("Hud/Area/Coins")).OnScreen();
  const auto isMovedFrom = [&](const glm::vec2& place) {
    pointer.GetTransform().SetPosition(Engine::Camera::Main()->ToWorld({place, 20}));
    const glm::vec2 before = arrow.OnScreen().Center();
    RunFrames(90);
    // It may touch a panel, give or take what rounding does.
    const Engine::Bounds seen{arrow.OnScreen().Min + 0.5f, arrow.OnScreen().Max - 0.5f};
    for (const HudCover* const panel : HudCover::AllActive())
      EXPECT_TRUE(panel->MakesWay() || !panel->Covers(seen)) << panel->Object().Path() << " hides the arrow";
    return glm::distance(before, arrow.OnScreen().Center()) > 1;
  };
  EXPECT_FALSE(isMovedFrom({wood.Center().x, wood.Min.y - 4 * wood.Size().y}));
  EXPECT_TRUE(isMovedFrom({wood.Center().x, wood.Min.y}));
  EXPECT_EQ(arrow.Object().GetTransform().Scale().y, 1) << "its goal is right below the panel";
  EXPECT_TRUE(isMovedFrom({coins.Center().x, coins.Max.y + 40}));
  EXPECT_EQ(arrow.Object().GetTransform().Scale().y, -1) << "its goal is behind the panels above it";
  isMovedFrom(coins.Center() + glm::vec2(0, 500));
  EXPECT_EQ(arrow.Object().GetTransform().Scale().y, 0) << "its goal is not on the screen";
  pointer.FindByPath("Arrow")->GetTransform().SetLocalPosition({0, 6, 0});
  EXPECT_TRUE(isMovedFrom({wood.Center().x, wood.Min.y - wood.Size().y}));
  EXPECT_EQ(arrow.Object().GetTransform().Scale().y, 1) << "only the arrow itself would be behind the panels";

  App.GetScreen().Resize({1536, 2048});
  RunFrames(1);
  const glm::vec2 bonus =
      Engine::Rect::Of(App.GetInterface().FindElement("Hud/Area/ReviveBonus")).OnScreen().Center();
  pointer.FindByPath("Arrow")->GetTransform().SetLocalPosition({0, 0, 0});
  isMovedFrom(bonus);
  EXPECT_NEAR(arrow.OnScreen().Min.y, bonus.y, 1) << "the panel there is empty";
}

TEST_F(Hud, DoesNotBlinkWhileTheQuestsArrowBobsBesideAButton) {
  BeginMap();
  Engine::SceneObject& pointer =
      App.GetAssets().Get<Engine::Prefab>("QuestPointer")->Instantiate(App.GetScene().Root());
  Engine::SceneObject& bag = App.GetInterface().FindElement("Hud/Area/MenuPanel/Inventory");
  const glm::vec2 place = Engine::Rect::Of(bag).OnScreen().Center();
  const auto alphaAfter = [&](int frames, const glm::vec2& goal) {
    pointer.GetTransform().SetPosition(Engine::Camera::Main()->ToWorld({goal, 20}));
    RunFrames(frames);
    return bag.Find<Engine::CanvasGroup>()->Alpha();
  };
  const glm::vec2 beside = place - glm::vec2(400, 0);
  EXPECT_EQ(alphaAfter(30, beside), 1);
  const float glass = alphaAfter(30, place);
  EXPECT_LT(glass, 1);
  EXPECT_TRUE(Engine::CanvasGroup::BlocksTouches(bag)) << "it can still be pressed";
  EXPECT_EQ(alphaAfter(60, beside), glass);
  EXPECT_EQ(alphaAfter(300, beside), 1);
}

TEST_F(Hud, LetsNoEdgeOfTheScreenCutButtonsOnTheMap) {
  BeginMap();
  const std::pair<std::string, std::string> cases[] = {{"ChestUI", "Place/Purchase"},
                                                       {"InteractiveButton_ComputerButton_1", "Ui/Use"}};
  for (const auto& [prefab, path] : cases) {
    Engine::SceneObject& thing =
        App.GetAssets().Get<Engine::Prefab>(prefab)->Instantiate(App.GetScene().Root());
    Engine::SceneObject& buttons = *thing.FindByPath(path);
    buttons.SetActive(true);
    const float width = App.GetScreen().Size.x;
    for (const float share : {0.01f, 0.5f, 0.99f}) {
      SCOPED_TRACE(prefab + " at " + std::to_string(share));
      const float x = share * width;
      thing.GetTransform().SetPosition(Engine::Camera::Main()->ToWorld({x, 900, 20}));
      RunFrames(1);
      const Engine::Bounds area = Engine::Rect::Of(buttons).OnScreen();
      EXPECT_GT(area.Min.x, 0);
      EXPECT_LT(area.Max.x, width);
      // They move only where they must, and still stand at their thing.
      EXPECT_NEAR(area.Center().x, x, share == 0.5f ? 1 : 0.51f * area.Size().x);
    }
  }
}

TEST_F(Hud, FillsTheBarOfEachLevel) {
  Bag().SetItemAmount(HeroLevel, 1);
  Bag().SetItemAmount(Experience, 12);
  BeginMap();
  const Engine::Slider& bar = *UI.Find<ExperiencePanel>()->ExpBar().Find<Engine::Slider>();
  EXPECT_EQ(TextOf("Experience/Amount"), "12/20");
  EXPECT_FLOAT_EQ(bar.NormalizedValue(), 0.6f);

  Bag().SetItemAmount(HeroLevel, 2);
  EXPECT_EQ(TextOf("Experience/Amount"), "12/35");
  Bag().SetItemAmount(Experience, 7);
  RunFrames(60);
  EXPECT_EQ(TextOf("Level/Number"), "2");
  EXPECT_EQ(TextOf("Experience/Amount"), "7/35");
  EXPECT_FLOAT_EQ(bar.NormalizedValue(), 0.2f);

  // The level comes from a save of a game with more levels.
  Bag().SetItemAmount(HeroLevel, 9);
  RunFrames(60);
  EXPECT_FLOAT_EQ(bar.MaxValue(), 35);
}

}  // namespace
}  // namespace Varnholt::Client
