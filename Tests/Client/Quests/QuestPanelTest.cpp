#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Inventory/ToolUpgrades.h"
#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Quests/ActiveQuestView.h"
#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Client/Quests/ContentEndPopup.h"
#include "App/Client/Quests/QuestPointerView.h"
#include "App/Client/Quests/QuestUIController.h"
#include "App/Client/World/ClientServices.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/LoadGameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Quests/QuestPointers.h"
#include "Engine/Ui/LayoutFlaws.h"
#include "Engine/Ui/Text.h"
#include "KW/Pooling/PrefabPool.h"
#include "KW/Pooling/PrefabPoolInstaller.h"
#include "Settings/GameSettings.h"
#include "Tests/Client/InterfaceTest.h"
#include "Tests/Common/DeliverAll.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using enum Common::ItemType;
using testing::ElementsAre;
using testing::IsEmpty;

const FullIdTag Hill{"here", ObjectType::QuestPointer, "hill"};
const FullIdTag Cave{"there", ObjectType::QuestPointer, "cave"};
const FullIdTag Rocket{"here", ObjectType::QuestPointer, "rocket"};
const FullIdTag Door{"here", ObjectType::QuestPointer, "door"};
const FullIdTag Road{"here", ObjectType::QuestPointer, "road"};

TEST(QuestPointers, LeadToTheWayOutWhenTheTargetIsElsewhere) {
  MapConfig map;
  map.Id = "here";
  const PlanetConfig moon{.Locations = {"here", "there"}}, sun{.Locations = {"here"}};
  EXPECT_THAT(FindQuestPointers({}, map, &moon), IsEmpty());
  EXPECT_THAT(FindQuestPointers({Cave, Hill}, map, &moon), ElementsAre(Hill));
  EXPECT_THAT(FindQuestPointers({Cave}, map, &moon), IsEmpty());

  map.MapProperties.MainLocationPoint = Road;
  map.MapProperties.OtherPlanetPoint = Rocket;
  EXPECT_THAT(FindQuestPointers({Cave}, map, nullptr), ElementsAre(Road));
  EXPECT_THAT(FindQuestPointers({Cave}, map, &moon), ElementsAre(Road));
  map.MapProperties.OtherLocationPoints["there"] = Door;
  EXPECT_THAT(FindQuestPointers({Cave}, map, &moon), ElementsAre(Door));
  EXPECT_THAT(FindQuestPointers({Cave}, map, &sun), ElementsAre(Rocket));
}

// A line of three quests: to gather wood, to have a better axe, and one that is done at once.
class QuestPanel : public InterfaceTest {
 protected:
  QuestPanel() {
    const auto gather = std::make_shared<GatherResourceQuestPhaseConfig>();
    gather->Resource = {Wood, 5};
    const auto improve = std::make_shared<HasResourceQuestPhaseConfig>();
    improve->Resource = {Axe, 1};
    const auto kills = std::make_shared<KillsQuestPhaseConfig>();
    kills->Amount = 8;
    std::vector<QuestConfig> quests(3);
    quests[0].Phases = {gather};
    quests[1].Phases = {improve};
    quests[2].Phases = {kills};
    for (QuestConfig& quest : quests) quest.Rewards = {{HardCurrency, 3}, {Coraluma, 1200}};
    _config->QuestTreeConfig.QuestLines = {{"MainLine", {{"Group", "", {{"Block", quests}}}}}};
    _config->QuestTreeConfig.UpdateIndices();

    ManagerFactory::Get<ConfigManager>().Init(*_config, _fillableConfigs);
    InitClientManagers(LoadGameSettings(App.GetAssets()));
    Registry.LoadingScreen->HideLoading();
    Registry.PrefabPoolInstaller->InstallPool(KW::PrefabPool::InstanceGlobal());
    BindClientServices(_world);
    _world.Add<C_HeroTag>(_hero);
    _world.Add<C_Inventory>(_hero);
    _world.Add<C_CurrentMapConfig>(_hero, {&Map});
    _world.Add<C_QuestTreeConfig>(_quest, {&_config->QuestTreeConfig});
    _world.Add<C_ActiveQuestTag>(_quest);
    _world.Add<C_QuestProgressPoints>(_quest);
    _world.Add<C_QuestState>(_quest, {QuestState::InProgress});
    _world.Add<C_QuestLocator>(_quest, {QuestLocator::ZeroLocator()});
    _world.Add<C_QuestConfig>(_quest, {&Quest(0)});
    _requests = ManagerFactory::Get<NetworkAdapterFactory>()
                    .ServerDispatcher()
                    .Subscribe<CollectQuestRewardRequestNetworkMessage>(
                        [this](const auto& request) { Requested.push_back(request->QuestId); });
  }

  Engine::World& World() { return _world; }
  std::vector<std::string> Arrows() {
    std::vector<std::string> ids;
    for (auto [arrow, target] : _world.Query<const C_FullIdTag>().With<C_QuestPointerView>())
      ids.push_back(target.FullIdTag.Id);
    return ids;
  }
  QuestConfig& Quest(int index) {
    return _config->QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests[index];
  }
  Inventory& Bag() { return *_world.At<C_Inventory>(_hero).Inventory; }
  void BeginMap() {
    Quests.SetWorld(_world);
    UI.SetWorld(_world);
    RunFrames(60);
  }
  // Which of the three faces is there.
  std::string Face() {
    std::string faces;
    const Engine::SceneObject& panel = UI.Find<QuestUIController>()->Object();
    for (size_t i = 0; i < panel.ChildCount(); ++i) {
      if (panel.Child(i).IsActiveInTree()) faces += panel.Child(i).Name();
    }
    return faces;
  }
  std::string TextOf(const std::string& path) {
    return App.GetInterface().FindElement(path).Find<Engine::Text>()->GetText();
  }
  void RunSeconds(double seconds) {
    RunFrames(static_cast<int>(seconds * 60));
    DeliverAll(ManagerFactory::Get<NetworkAdapterFactory>().ServerDispatcher());
  }
  QuestLocator Locator(int index) {
    QuestLocator locator = QuestLocator::ZeroLocator();
    locator.QuestIdx = locator.GlobalIdx = index;
    return locator;
  }

  ClientQuestManager& Quests = ManagerFactory::Get<ClientQuestManager>();
  MapConfig Map{.Id = "here"};
  std::vector<int> Requested;

 private:
  std::shared_ptr<GameConfig> _config = LoadGameConfig(App.GetAssets());
  FillableConfigsProvider _fillableConfigs;
  Engine::World _world{"Test", App.GetClock()};
  Engine::Entity _hero = _world.Create("Hero"), _quest = _world.Create("ActiveQuest");
  Engine::Subscription _requests;
};

TEST_F(QuestPanel, AsksForTheRewardOnceItHasFlown) {
  BeginMap();
  EXPECT_EQ(Face(), "Quest");
  EXPECT_EQ(TextOf("Quest/Progress/Amount"), "0/5");
  Quests.SetQuestProgress(Locator(0), 3);
  Quests.SetQuestProgress(Locator(1), 4);
  RunFrames(2);
  EXPECT_EQ(TextOf("Quest/Progress/Amount"), "3/5");

  Quests.SetQuestState(Locator(0), QuestState::Completed, 0);
  RunFrames(2);
  EXPECT_EQ(Face(), "Reward");
  EXPECT_EQ(TextOf("Rewards/2/Amount"), "x" + ValueShowFormatUtil::FormatValue(1200));
  Tap("Reward/Collect");
  Tap("Reward/Collect");
  EXPECT_TRUE(Quests.IsGettingRewardAnimationPlaying);
  EXPECT_THAT(Requested, IsEmpty());
  RunSeconds(10);
  EXPECT_FALSE(Quests.IsGettingRewardAnimationPlaying);
  EXPECT_THAT(Requested, ElementsAre(0));

  // The map ends in between: the reward waits for the next one.
  Tap("Reward/Collect");
  UI.Reset();
  RunSeconds(10);
  EXPECT_FALSE(Quests.IsGettingRewardAnimationPlaying);
  EXPECT_THAT(Requested, ElementsAre(0));
}

TEST_F(QuestPanel, OffersThePriceOfAnOutfitThatTheHeroHas) {
  const Engine::Entity skins = World().Create("Skins");
  const SkinsConfig outfits{.Configs = {{.Id = 0}, {.Id = 1, .InGamePriceUnlock = {HardCurrency, 60}}}};
  World().Add<C_SkinsConfig>(skins, {&outfits});
  World().Add<C_Skins>(skins, {{0}, 0});
  Quest(0).Rewards = {{Skin, 1}};
  BeginMap();
  // He buys it while the quest is under way.
  World().At<C_Skins>(skins).Ids = {0, 1};
  Quests.SetQuestState(Locator(0), QuestState::Completed, 0);
  RunFrames(2);
  EXPECT_EQ(TextOf("Rewards/1/Amount"), "x60");
}

TEST_F(QuestPanel, ShowsWhatABetterToolTakes) {
  const Engine::Entity workbench = World().Create("Workbench");
  World().Add<C_WorkbenchTag>(workbench);
  World().Add<C_WorkbenchTypeConfig>(workbench, {FindWorkbenchType(Axe)});
  World().Add<C_CurrentContract>(workbench, {FindToolUpgrade(Axe, 0), 0});
  World().Add<C_ContractProcess>(workbench, {ProcessState::InProcess});
  const auto setWorking = [&](bool isWorking) {
    World().Enable<C_ContractProcess>(workbench, isWorking);
    ManagerFactory::Get<ChangesManager>().FireChanges<C_ContractProcess>(workbench);
  };
  setWorking(false);
  BeginMap();
  Quests.SetActiveQuest(Locator(1));
  RunFrames(2);
  const ItemAmountSerializable& price = FindToolUpgrade(Axe, 0)->Requirements[0];
  EXPECT_EQ(TextOf("Resources/1/Amount"), std::to_string(price.Amount));
  EXPECT_THROW(TextOf("Quest/Progress/Amount"), std::runtime_error);
  // What is paid for is no longer missing.
  setWorking(true);
  EXPECT_THROW(TextOf("Resources/1/Amount"), std::runtime_error);
  EXPECT_EQ(TextOf("Quest/BeingMade"), App.GetLocalization().Text("UI", "being_made"));
  setWorking(false);
  EXPECT_EQ(TextOf("Resources/1/Amount"), std::to_string(price.Amount));
  Bag().AddItem(Axe, 1);
  EXPECT_THROW(TextOf("Resources/1/Amount"), std::runtime_error);
}

TEST_F(QuestPanel, LetsThePlayerSeeAQuestThatIsDoneAtOnce) {
  BeginMap();
  Quests.SetActiveQuest(Locator(2));
  Quests.SetQuestState(Locator(2), QuestState::Completed, 0);
  RunSeconds(0.5);
  EXPECT_EQ(Face(), "Quest");
  RunSeconds(10);
  EXPECT_EQ(Face(), "Reward");

  Quests.SetQuestState(Locator(2), QuestState::Collected, 0);
  RunFrames(2);
  EXPECT_EQ(Face(), "NoQuestsLeft");
  Tap("NoQuestsLeft");
  EXPECT_TRUE(UI.Windows.IsOpened<ContentEndPopup>());
}

TEST_F(QuestPanel, KeepsTheArrowToATreeWhoseLandComesUp) {
  constexpr HexCoords NewLand{1, 2};
  const FullIdTag land{Map.Id, ObjectType::QuestPointer, "new_land"};
  const FullIdTag tree{Map.Id, ObjectType::QuestPointer, "new_tree"};
  Map.MapPoints.push_back(
      {{.Coords = NewLand}, land, MapPointType::QuestPointer, QuestPointerType::HexArrow});
  Map.MapPoints.push_back({{.Coords = NewLand}, tree});
  Quest(0).Pointers = {land, tree};
  BeginMap();
  Quests.SetActiveQuest(Locator(0));
  EXPECT_THAT(Arrows(), ElementsAre("new_land", "new_tree"));
  Quests.HidePointersTo(NewLand);
  EXPECT_THAT(Arrows(), ElementsAre("new_tree"));
  Quests.SetQuestState(Locator(0), QuestState::Completed, 0);
  EXPECT_THAT(Arrows(), IsEmpty());
}

TEST_F(QuestPanel, LeadsOnToTheOtherMap) {
  // Each map has a hill.
  const FullIdTag otherHill{Cave.MapId, ObjectType::QuestPointer, Hill.Id};
  for (const FullIdTag& point : {Hill, Road}) Map.MapPoints.emplace_back().FullIdTag = point;
  Map.MapProperties.MainLocationPoint = Road;
  Quest(0).Pointers = {Hill, otherHill};
  BeginMap();
  Quests.SetActiveQuest(Locator(0));
  EXPECT_THAT(Arrows(), ElementsAre("hill"));
  Quests.HidePointers(Hill);
  EXPECT_THAT(Arrows(), ElementsAre("road"));
  Quests.HidePointers(otherHill);
  EXPECT_THAT(Arrows(), IsEmpty());
}

TEST_F(QuestPanel, LeadsBackToLandThatHasRisen) {
  for (const FullIdTag& point : {Hill, Road}) Map.MapPoints.emplace_back().FullIdTag = point;
  Map.MapProperties.MainLocationPoint = Road;
  Quest(0).Pointers = {Hill, Cave};
  BeginMap();
  Quests.SetActiveQuest(Locator(0));
  Quests.HidePointers(Cave, true);
  EXPECT_THAT(Arrows(), ElementsAre("hill"));
  Quests.HidePointers(Hill);
  EXPECT_THAT(Arrows(), ElementsAre("road"));

  Quests.SetActiveQuest(Locator(0));
  for (const FullIdTag& pointer : {Hill, Cave}) Quests.HidePointers(pointer, true);
  EXPECT_THAT(Arrows(), IsEmpty()) << "the hero is there";
}

TEST_F(QuestPanel, CountsWhateverTheQuestAsksForBeforeATool) {
  Quest(1).Phases.insert(Quest(1).Phases.begin(), Quest(0).Phases[0]);
  BeginMap();
  Quests.SetActiveQuest(Locator(1));
  RunFrames(2);
  EXPECT_EQ(TextOf("Quest/Progress/Amount"), "0/6");
  Quests.SetQuestProgress(Locator(1), 5);
  RunFrames(2);
  EXPECT_THROW(TextOf("Quest/Progress/Amount"), std::runtime_error);
  EXPECT_EQ(TextOf("Resources/1/Amount"), std::to_string(FindToolUpgrade(Axe, 0)->Requirements[0].Amount));
}

TEST_F(QuestPanel, HasRoomForAnyAmounts) {
  const auto expectNoFlaws = [this] {
    RunSeconds(2);
    EXPECT_THAT(FindLayoutFlaws(App.GetScene().Root(), App.GetScreen()), IsEmpty()) << Face();
  };
  Quest(0).Rewards = {{HardCurrency, 25}, {Wood, 150}, {Coraluma, 3000}, {Plank, 40}, {Experience, 120}};
  auto& gather = static_cast<GatherResourceQuestPhaseConfig&>(*Quest(0).Phases[0]);
  gather.Resource.Amount = 215'500;
  BeginMap();
  Quests.SetQuestProgress(Locator(0), 115'500);
  expectNoFlaws();
  Quests.SetQuestState(Locator(0), QuestState::Completed, 0);
  expectNoFlaws();
}

TEST_F(QuestPanel, HasRoomForWhatEachQuestAsks) {
  BeginMap();
  ActiveQuestView& panel = *UI.Find<QuestUIController>()->Object().FindInTree<ActiveQuestView>();
  Engine::Text& text = *App.GetInterface().FindElement("Quest/Description").Find<Engine::Text>();
  auto& localization = ManagerFactory::Get<LocalizationManager>();
  const std::shared_ptr<GameConfig> game = LoadGameConfig(App.GetAssets());
  for (int locale = 0; locale < std::ssize(localization.GetLocales()); ++locale) {
    localization.SetLocale(locale);
    QuestLocator quest = QuestLocator::ZeroLocator();
    do {
      const std::string& key = game->QuestTreeConfig.GetQuestConfig(quest)->DescriptionKey;
      panel.SetDescription(localization.GetQuestText(key));
      EXPECT_LE(text.LineCount(), 2) << localization.GetLocales()[static_cast<size_t>(locale)] << ": " << key;
    } while (game->QuestTreeConfig.GetNextQuest(quest));
  }
}

}  // namespace
}  // namespace Varnholt::Client
