#include "App/Client/Workshops/ContractUIController.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Hud/ResourcePanel.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Quests/QuestUIController.h"
#include "App/Client/ResourcePurchases/PurchaseRequests.h"
#include "App/Client/ScreenNotifications/NotificationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/Widgets/FaceCamera.h"
#include "App/Client/Widgets/TintMessage.h"
#include "App/Client/Workshops/ContractProgressView.h"
#include "App/Client/Workshops/ContractRequests.h"
#include "App/Client/Workshops/ContractUIPanelView.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Contracts/ContractRules.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;
using enum StandardAnimationType;

DESCRIBE_COMPONENT_WITH(ContractUIController, .Optional("_panelProgress"), _panel, _panelPlace, _tag,
                        _panelProgress);

void ContractUIController::SetData(Engine::World& world, Engine::Entity workshop) {
  Reset();
  _world = world;
  _workshop = workshop;
  _subscriptions += _panel->OnContractRequest.Subscribe([this](int count) { RequestStart(count); });
  _subscriptions += _panel->OnPurchase.Subscribe([this](bool isPaid) { RequestPurchase(isPaid); });

  auto& changes = ManagerFactory::Get<ChangesManager>();
  const auto update = [this] { OnStateChanged(); };
  _subscriptions += changes.Subscribe<C_CurrentContract>(workshop, update);
  _subscriptions += changes.SubscribeWithoutInvoke<C_ContractProcess>(workshop, update);
  _subscriptions += changes.SubscribeWithoutInvoke<C_WasCompletedContracts>(workshop, update);
  _subscriptions += ManagerFactory::Get<NotificationManager>().OnChanged.Subscribe(update);
  _subscriptions += changes.Subscribe<C_Interaction>(workshop, [this] { OnInteractionChanged(); });
  _subscriptions += changes.Subscribe<C_ResourcePurchasing>(workshop, [this] { OnPurchasingChanged(); });
  _subscriptions +=
      changes.Subscribe<C_ResourcePurchasingAnimation>(workshop, [this] { OnResourcePurchased(); });

  _subscriptions += world.At<C_Inventory>(workshop).Inventory->OnItemChange.Subscribe(
      [this](ItemType, int) { ShowQueue(); });
  _subscriptions += GetHeroInventory(world).OnItemChange.Subscribe([this](ItemType, int) {
    if (_isPanelShown) _panel->OnAvailableAmountChanged();
  });
}

void ContractUIController::Reset() {
  _subscriptions.Clear();
  _world = nullptr;
  _shownContract = -1;
  _isPanelShown = false;
  ManagerFactory::Get<StandardAnimationManager>().TryForceStop(_panel->Object());
  _panel->Object().SetActive(false);
}

void ContractUIController::OnFrame() {
  FaceCamera(Object());
  if (_world && HasAttention() != _hasAttention) {
    _hasAttention = !_hasAttention;
    OnStateChanged();
  }
  if (_isPanelShown) PlacePanel();
  ShowProgress();
}

namespace {

// The panel leaves the quest in sight: what is made here may be what the quest asks for, and its reward waits
// for a tap.
float TopOfFreeScreen() {
  const float top = Engine::Application::Current().GetScreen().SafeMax.y;
  const auto* const quest = ManagerFactory::Get<UIManager>().Find<QuestUIController>();
  if (!quest || !quest->Object().IsActiveInTree()) return top;
  return std::min(top, Engine::Rect::Of(quest->Object()).OnScreen().Min.y);
}

}  // namespace

// The panel stands as high over its workshop as the prefab says, but below the quest and wholly on the
// screen.
void ContractUIController::PlacePanel() {
  Engine::Rect& canvas = Engine::Rect::Of(Object());
  Engine::Rect& place = Engine::Rect::Of(*_panelPlace);
  Engine::Rect& panel = Engine::Rect::Of(_panel->Object());
  const Engine::Screen& screen = Engine::Application::Current().GetScreen();
  const float unitsPerPixel = canvas.Size().x / canvas.OnScreen().Size().x;
  // On a tall phone the panel would be wider than the screen, because it grows with the map.
  constexpr float ShareOfWidth = 0.94f;
  const float room = ShareOfWidth * (screen.SafeMax.x - screen.SafeMin.x) * unitsPerPixel;
  _panelPlace->GetTransform().SetLocalScale(std::min(room / panel.Size().x, 1.0f));
  // The place that the panel would have right over the workshop.
  Engine::Bounds seen = panel.OnScreen();
  const glm::vec2 shift = place.Position() / unitsPerPixel;
  seen = {seen.Min - shift, seen.Max - shift};
  const float toMiddle = (screen.SafeMin.x + screen.SafeMax.x) / 2 - seen.Center().x;
  const float up = std::max(screen.SafeMin.y - seen.Min.y, 0.0f),
              down = std::max(seen.Max.y - TopOfFreeScreen(), 0.0f);
  place.SetPosition(glm::vec2(toMiddle, up - down) * unitsPerPixel);
}

void ContractUIController::OnStateChanged() {
  if (IsClosed()) {
    _tag->Object().SetActive(false);
    return ShowPanel(false);
  }
  ShowContract(_world->At<C_CurrentContract>(_workshop));
  ShowPanel(_hasAttention && CanOrder());
  _tag->Object().SetActive(!_isPanelShown && !IsNoticeShown());
  _tag->ShowMaxText(HasNothingBetter());
  ShowProgress();
  ShowQueue();
}

void ContractUIController::ShowContract(const C_CurrentContract& contract) {
  if (contract.Idx == _shownContract) return;
  _shownContract = contract.Idx;
  const ItemAmountSerializable& reward = contract.Config->Reward;
  const auto icon = ManagerFactory::Get<SettingsManager>().GetIconByItemType(reward.ItemType, reward.Amount);
  _tag->SetData(icon, contract.Config->Duration);
  if (_panelProgress) _panelProgress->SetData(icon, contract.Config->Duration);
  _hasRoomForContract = _panel->SetData(*_world, *contract.Config);
}

void ContractUIController::OnInteractionChanged() {
  const bool hasHeroCome = _world->IsEnabled<C_Interaction>(_workshop) &&
                           _world->At<C_Interaction>(_workshop).State == ProcessState::JustStarted;
  // What the player chose the last time was for what he had then.
  if (hasHeroCome) _panel->ForgetChoice();
  OnStateChanged();
  // The panel may still wait until no monster hunts him.
  if (hasHeroCome && !IsClosed() && TakesOrders()) ReportContractsSeen(*_world, _workshop);
}

void ContractUIController::ShowPanel(bool isShown) {
  if (isShown == _isPanelShown) return;
  _isPanelShown = isShown;
  auto& animations = ManagerFactory::Get<StandardAnimationManager>();
  Engine::SceneObject& panel = _panel->Object();
  // Buttons of a panel that shrinks away cannot be pressed again.
  panel.Find<Engine::CanvasGroup>()->SetBlocksTouches(isShown);
  if (!isShown) {
    return animations.PlayStandardAnimationByType(DefaultScaleOut, panel,
                                                  [&panel] { panel.SetActive(false); });
  }
  panel.SetActive(true);
  animations.PlayStandardAnimationByType(DefaultScaleIn, panel);
  _panel->OnAvailableAmountChanged();
  ManagerFactory::Get<VibrationManager>().PlayVibration(VibrationPlacement::OpenContractUI);
  if (auto* const counters = ManagerFactory::Get<UIManager>().Find<ResourcePanel>()) {
    for (const ItemType type : _world->At<C_CurrentContract>(_workshop).Config->GetContractItemTypes())
      counters->ForceShowResourceItemViewForItemType(type);
  }
}

void ContractUIController::ShowProgress() {
  if (!_world) return;
  std::optional<double> elapsed;
  if (IsWorking())
    elapsed = (_world->GetClock().UtcNow() - _world->At<C_ContractProcess>(_workshop).Time).Seconds();
  _tag->ShowProgress(elapsed);
  // The panel's bar is always there: else the buttons below it would move under the player's finger.
  if (_panelProgress) _panelProgress->ShowProgress(elapsed.value_or(0));
}

void ContractUIController::ShowQueue() {
  int queued = 0;
  if (_panelProgress) {
    queued = IsWorking() + CountAffordableContracts(*_world->At<C_CurrentContract>(_workshop).Config,
                                                    *_world->At<C_Inventory>(_workshop).Inventory);
  }
  _tag->SetQueuedContractsAmount(queued);
  if (_panelProgress) _panelProgress->SetQueuedContractsAmount(queued);
}

void ContractUIController::OnPurchasingChanged() {
  const C_ResourcePurchasing* const offer = _world->Get<C_ResourcePurchasing>(_workshop);
  _panel->DisplayResourcePurchasingData(offer ? *offer : C_ResourcePurchasing());
}

void ContractUIController::OnResourcePurchased() {
  if (!_world->IsEnabled<C_ResourcePurchasingAnimation>(_workshop)) return;
  _world->Enable<C_ResourcePurchasingAnimation>(_workshop, false);
  if (_isPanelShown) _panel->ShowPurchase(_world->At<C_ResourcePurchasingAnimation>(_workshop));
}

void ContractUIController::RequestStart(int count) {
  // Only workshops with a queue tell the analytics of an order that they refuse.
  if (count > 0 || _panelProgress) RequestContractStart(*_world, _workshop, count);
  if (count < 1) {
    ShowTintMessage(_panel->StartButton(),
                    ManagerFactory::Get<LocalizationManager>().GetUIText("not_enough_resources"));
  }
}

void ContractUIController::RequestPurchase(bool isPaid) {
  RequestPurchaseResource(*_world, _workshop, isPaid);
}

// False while the camera is elsewhere, for example to show the next quest, while a monster hunts the hero,
// and while he stands nearer to another workshop, whose panel would cover this one.
bool ContractUIController::HasAttention() const {
  const Engine::Bounds screen{{0, 0}, Engine::Application::Current().GetScreen().Size};
  return !IsHeroHunted(*_world) && screen.Contains(Engine::Rect::Of(Object()).OnScreen().Center()) &&
         !(CanOrder() && std::ranges::any_of(AllActive(), [this](const ContractUIController* other) {
             return other->_world && other->CanOrder() && other->DistanceToHero() < DistanceToHero();
           }));
}

bool ContractUIController::CanOrder() const {
  return _world->IsEnabled<C_Interaction>(_workshop) &&
         _world->At<C_Interaction>(_workshop).State != ProcessState::JustFinished && !IsClosed() &&
         TakesOrders() && _hasRoomForContract && !IsNoticeShown();
}

float ContractUIController::DistanceToHero() const {
  const ColliderData& ring = _world->At<CS_InteractableColliders>(_workshop).at(0).Collider;
  return glm::distance(ring.Transform.Position,
                       _world->At<C_Transform>(_world->SingleEntity<C_HeroTag>()).Position);
}

bool ContractUIController::IsWorking() const {
  return _world->IsEnabled<C_ContractProcess>(_workshop);
}

bool ContractUIController::TakesOrders() const {
  return !HasNothingBetter() && (!IsWorking() || _panelProgress);
}

bool ContractUIController::HasNothingBetter() const {
  const ItemAmount reward = ToRewardItem(_world->At<C_CurrentContract>(_workshop).Config->Reward);
  return !IsOfUse(*_world, reward) || ExchangeOwnedSkin(*_world, reward) != reward;
}

bool ContractUIController::IsClosed() const {
  if (!_world->Has<C_CurrentContract>(_workshop)) return true;
  const bool isDone = _world->IsEnabled<C_WasCompletedContracts>(_workshop) &&
                      _world->At<C_ContractProvider>(_workshop).ContractKind == ContractKind::OneTime;
  // A workbench still tells that the hero has the best tool.
  return isDone || (HasNothingBetter() && !_world->Has<C_WorkbenchTag>(_workshop));
}

bool ContractUIController::IsNoticeShown() const {
  const auto& notice = ManagerFactory::Get<NotificationManager>().ActualNotification();
  const C_WorkbenchTypeConfig* const workbench = _world->Get<C_WorkbenchTypeConfig>(_workshop);
  return notice && workbench && notice->ToolType == workbench->TypeConfig->ToolType;
}

}  // namespace Varnholt::Client
