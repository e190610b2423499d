#include "App/Client/Chests/ChestView.h"

#include "App/Client/Chests/ChestUIController.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"
#include "App/Client/ResourcePurchases/PurchaseRequests.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Motion/DissolveEffect.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;
using Panel = ChestUIController::Panel;

DESCRIBE_COMPONENT_WITH(ChestView, .Callable<&ChestView::OnAnimation>("AnimationTrigger"), _chestAnimator,
                        _dissolve, _uiController, _activeVfx);

namespace {

[[maybe_unused]] const bool chestViewHasNames =
    Engine::RegisterAnimatorNames<ChestView>({"_chestAnimator", {"Open", "ForceOpen"}});

}  // namespace

void ChestView::SetData(Engine::World& world, Engine::Entity chest) {
  Object().GetTransform().SetLocalScale(1);
  _uiController->Reset();
  Bind(world, chest);
  // A chest that was emptied before the map came up stands open.
  _chestAnimator->SetBool("ForceOpen", IsResting());
  Subscriptions += _uiController->OnTookReward.Subscribe(
      [this](bool isPaid) { RequestPurchaseResource(*GetWorld(), MapObject(), isPaid); });
  auto& changes = ServicesOf(world).Need<ChangesManager>();
  Subscriptions += changes.Subscribe<C_ResourcePurchasing>(chest, [this] { ShowOffer(); });
  Subscriptions += changes.Subscribe<C_Cooldown>(chest, [this] { OnCooldownChanged(); });
  Subscriptions +=
      changes.SubscribeWithoutInvoke<C_ResourcePurchasingAnimation>(chest, [this] { OnPurchased(); });
}

void ChestView::OnDespawned() {
  _isAnimating = _isOverFight = false;
  _chestAnimator->SetBool("Open", false);
  _chestAnimator->SetBool("ForceOpen", false);
  _dissolve->MaterializeNow();
  MapObjectView::OnDespawned();
}

void ChestView::MakeRoomForFight(bool isNear) {
  if (std::exchange(_isOverFight, isNear) != isNear) ShowPanel();
}

bool ChestView::IsResting() const {
  return GetWorld()->IsEnabled<C_Cooldown>(MapObject()) &&
         GetWorld()->At<C_Cooldown>(MapObject()).State != ProcessState::JustFinished;
}

void ChestView::OnCooldownChanged() {
  const bool isResting = IsResting();
  if (isResting) _uiController->SetTimeLeft(GetWorld()->At<C_Cooldown>(MapObject()).TimeLeftInSeconds);
  if (!isResting && !_isAnimating) {
    _chestAnimator->SetBool("Open", false);
    _chestAnimator->SetBool("ForceOpen", false);
  }
  _activeVfx->SetActive(!isResting && !_isAnimating);
  ShowPanel();
}

void ChestView::ShowPanel() {
  // While the chest opens, no panel is shown. The cooldown is known a moment before the lid moves.
  const bool isOpen = _chestAnimator->GetBool("Open") || _chestAnimator->GetBool("ForceOpen");
  if (_isAnimating || _isOverFight || IsResting() != isOpen) return _uiController->Show({});
  const bool isHeroHere = GetWorld()->IsEnabled<C_Interaction>(MapObject()) &&
                          GetWorld()->At<C_Interaction>(MapObject()).State != ProcessState::JustFinished;
  _uiController->Show(isOpen ? Panel::Cooldown : isHeroHere ? Panel::Purchase : Panel::Reward);
}

void ChestView::ShowOffer() {
  C_ResourcePurchasing offer = GetWorld()->At<C_ResourcePurchasing>(MapObject());
  offer.PurchaseByHardCurrency = ExchangeOwnedSkin(*GetWorld(), offer.PurchaseByHardCurrency);
  offer.PurchaseByAds = ExchangeOwnedSkin(*GetWorld(), offer.PurchaseByAds);
  _uiController->SetOffer(offer);
}

void ChestView::OnHeroCame() {
  // He may have got the outfit elsewhere since.
  ShowOffer();
  // A hero who stands so far before the chest does not cover the panel above it.
  constexpr float BodyHeight = 1;
  Engine::World& world = *GetWorld();
  const Engine::Camera* const camera = Engine::Camera::Main();
  const glm::vec3 way =
      world.At<C_Transform>(world.SingleEntity<C_HeroTag>()).Position - Object().GetTransform().Position();
  _uiController->OfferBelow(camera && glm::dot(way, camera->Object().GetTransform().Up()) > -BodyHeight);
  ShowPanel();
}

void ChestView::OnPurchased() {
  if (_isAnimating || !GetWorld()->IsEnabled<C_ResourcePurchasingAnimation>(MapObject())) return;
  _isAnimating = true;
  _activeVfx->SetActive(false);
  ShowPanel();
  GetWorld()->Enable<CS_InteractableColliders>(MapObject(), false);
  _chestAnimator->SetBool("Open", true);
}

void ChestView::OnAnimation(const std::string& event) {
  // The chest has gone back to its pool, which closes the lid.
  if (!GetWorld()) return;
  if (event == "StartResourceAnimation") GiveReward();
  if (event == "Opened") OnOpened();
  if (event == "Closed") {
    GetWorld()->Enable<CS_InteractableColliders>(MapObject());
    ServicesOf(*GetWorld()).Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(MapObject());
  }
}

void ChestView::GiveReward() {
  const ItemAmount& reward = GetWorld()->At<C_ResourcePurchasingAnimation>(MapObject()).ItemAmount;
  constexpr glm::vec3 AboveLid{0, 1.4f, 0};
  ServicesOf(*GetWorld())
      .Need<WorldPopupsManager>()
      .ShowWorldPopupForGatherResource(Object().GetTransform().Position() + AboveLid, reward.ItemType,
                                       reward.Amount);
  const C_HeroView* const hero = GetWorld()->TrySingle<C_HeroView>();
  if (!hero) return;
  ManagerFactory::Get<ResourceAnimationManager>().PlayResourceAnimation(
      ResourceAnimationType::MineDeposit, Object(), hero->View->ResourceAnimationTarget(), reward);
}

void ChestView::OnOpened() {
  const auto finish = [world = Engine::Ref(*GetWorld()), chest = MapObject()] {
    if (world) world->Enable<C_ResourcePurchasingAnimation>(chest, false);
  };
  if (GetWorld()->Has<C_RemoveTag>(MapObject())) return _dissolve->Dissolve(finish);
  finish();
  _isAnimating = false;
  OnCooldownChanged();
}

}  // namespace Varnholt::Client
