#include "App/Client/Quests/QuestUIController.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Inventory/ToolUpgrades.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Quests/ActiveQuestView.h"
#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Client/Quests/ContentEndPopup.h"
#include "App/Client/Quests/RewardQuestView.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Contracts/ContractConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(QuestUIController, _questView, _rewardQuestView, _noQuestsLeft);

namespace {

// The tool and the tier that the quest asks for now. Null while it asks for something else.
const ItemAmountSerializable* FindWantedTool(const QuestConfig& quest, int progress) {
  const IQuestPhaseConfig* running = nullptr;
  for (const std::shared_ptr<IQuestPhaseConfig>& phase : quest.Phases) {
    const int points = phase->FullProgress();
    if (points == 0) continue;
    running = phase.get();
    if (progress < points) break;
    progress -= points;
  }
  const auto* const owned = dynamic_cast<const HasResourceQuestPhaseConfig*>(running);
  return owned && StaticCaches::IsItem(StaticCaches::ToolItems, owned->Resource.ItemType) ? &owned->Resource
                                                                                          : nullptr;
}

bool HasQuests(Engine::World& world) {
  const C_CurrentMapConfig* const map = world.TrySingle<C_CurrentMapConfig>();
  return map && world.TrySingleEntity<C_ActiveQuestTag>() &&
         !map->MapConfig->MapProperties.HasMapModifier(MapBehaviorModifierType::WithoutMainQuests);
}

}  // namespace

void QuestUIController::OnCreated() {
  _clicks += _questView->LookingGlassClicked().Subscribe([this] { OnActiveQuestClick(); });
  _clicks += _noQuestsLeft->Clicked.Subscribe(
      [] { ManagerFactory::Get<UIManager>().Windows.Open<ContentEndPopup>(); });
}

void QuestUIController::SetWorld(Engine::World& world) {
  Reset();
  Object().SetActive(HasQuests(world));
  if (!Object().IsActive()) return;
  _world = world;
  _quest = world.SingleEntity<C_ActiveQuestTag>();
  OnActiveQuestChanged();
  _changes +=
      GetHeroInventory(world).OnItemChange.Subscribe([this](ItemType, int) { ShowNecessaryResources(); });
  for (auto [workbench] : world.Query<>().With<C_WorkbenchTag>()) {
    _changes += ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_ContractProcess>(
        workbench, [this] { ShowNecessaryResources(); });
  }
  auto& localization = ManagerFactory::Get<LocalizationManager>();
  _changes += localization.LocalChanged().Subscribe([this, &localization](const std::string&) {
    _questView->SetDescription(localization.GetQuestText(Quest().DescriptionKey));
  });
}

void QuestUIController::Reset() {
  _changes.Clear();
  _world = nullptr;
  _questView->StopAnimation();
  _questView->Object().SetActive(false);
  _rewardQuestView->Reset();
  _rewardQuestView->SetVisible(false);
  _noQuestsLeft->Object().SetActive(false);
  _progressShownIds.clear();
}

const QuestConfig& QuestUIController::Quest() const {
  return static_cast<const QuestConfig&>(*_world->At<C_QuestConfig>(_quest).Config);
}

QuestState QuestUIController::State() const {
  return _world->At<C_QuestState>(_quest).State;
}

void QuestUIController::OnFrame() {
  if (!_world) return;
  if (_world->At<C_QuestLocator>(_quest).Locator != _shownQuestLocator) return OnActiveQuestChanged();
  if (State() != _shownState) UpdateViewsVisibilityByQuestState();
  const int progress = _world->At<C_QuestProgressPoints>(_quest).ProgressPoints;
  if (progress == std::exchange(_shownProgress, progress)) return;
  _questView->SetProgress(progress);
  ShowNecessaryResources();
}

void QuestUIController::OnActiveQuestChanged() {
  const QuestConfig& quest = Quest();
  _shownQuestLocator = _world->At<C_QuestLocator>(_quest).Locator;
  _shownProgress = _world->At<C_QuestProgressPoints>(_quest).ProgressPoints;
  _questView->SetData(quest.Icon, _shownProgress, quest.FullQuestProgress(),
                      ManagerFactory::Get<LocalizationManager>().GetQuestText(quest.DescriptionKey),
                      !ManagerFactory::Get<ClientQuestManager>().GetPointersForCurrentQuest().empty());
  ShowNecessaryResources();
  UpdateViewsVisibilityByQuestState();
}

void QuestUIController::UpdateViewsVisibilityByQuestState() {
  _shownState = State();
  const int id = Quest().Id;
  const bool wasSeen = _progressShownIds.contains(id);
  const bool isCompleted = _shownState == QuestState::Completed;
  _questView->Object().SetActive(_shownState == QuestState::InProgress || (isCompleted && !wasSeen));
  if (isCompleted) ShowReward();
  _rewardQuestView->SetVisible(isCompleted && wasSeen);
  if (_shownState == QuestState::InProgress) _progressShownIds.insert(id);
  if (isCompleted && !wasSeen) {
    _questView->FakeFillAnimation([this, id] {
      _progressShownIds.insert(id);
      UpdateViewsVisibilityByQuestState();
    });
  }
  QuestLocator next = _shownQuestLocator;
  _noQuestsLeft->Object().SetActive(_shownState == QuestState::Collected &&
                                    !_world->Single<C_QuestTreeConfig>().Config->GetNextQuest(next));
}

void QuestUIController::ShowReward() {
  _rewardQuestView->SetData(ToRewardItems(FindSeenGifts(*_world, Quest().Rewards)),
                            [this] { CollectQuestReward(); });
}

void QuestUIController::ShowNecessaryResources() {
  const Inventory& hero = GetHeroInventory(*_world);
  const ItemAmountSerializable* const tool = FindWantedTool(Quest(), _shownProgress);
  const int tier = tool ? hero.GetLastObtainedItemTier(tool->ItemType) : 0;
  const ContractConfig* const upgrade =
      tool && tier < tool->Amount ? FindToolUpgrade(tool->ItemType, tier) : nullptr;
  const bool isBeingMade = upgrade && IsBeingMade(*_world, tool->ItemType, upgrade->Reward.Amount);
  _questView->ShowNecessaryResources(tool, upgrade ? upgrade->Requirements : ItemAmounts(), isBeingMade,
                                     hero);
}

void QuestUIController::CollectQuestReward() {
  if (!_world || State() != QuestState::Completed) return;
  SendToOtherSide(*_world, CollectQuestRewardRequestNetworkMessage{Quest().Id});
}

void QuestUIController::OnActiveQuestClick() {
  if (!_world) return;
  ManagerFactory::Get<ClientQuestManager>().LookAtPointer();
  ManagerFactory::Get<AnalyticsController>().SendEvent(
      QuestPanelTapParamContainer{.QuestGlobalId = _shownQuestLocator.GlobalIdxForAnalytics});
}

}  // namespace Varnholt::Client
