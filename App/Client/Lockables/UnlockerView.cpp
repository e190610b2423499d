#include "App/Client/Lockables/UnlockerView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Effects/EffectView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Widgets/FaceCamera.h"
#include "App/Common/Items/Inventory.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "KW/Pooling/PrefabPool.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;
using enum StandardAnimationType;

DESCRIBE_COMPONENT(UnlockerView, _platform, _paidPart, _tag, _requirementParent, _lockSign,
                   _worldPopupPosition, _raisedBy, _itemRequirementView, _paidEffect);

void UnlockerView::Inject(DiContext& services) {
  _settings = &services.Need<SettingsManager>().GetGameSettings();
}

void UnlockerView::SetAndBindData(const C_Transform& place, const UnlockerPositionConfig& position,
                                  Inventory& paid, const std::vector<CS_UnlockRequirements>& price) {
  Engine::Transform& transform = Object().GetTransform();
  transform.SetPosition(place.Position + place.Forward() * position.DistanceFromCenterToPlatform);
  transform.SetRotation(place.Rotation);
  _tagPosition = position.CanvasLocalPosition;
  _tag->GetTransform().SetLocalPosition(_tagPosition);
  FaceCamera(*_tag);

  for (const CS_UnlockRequirements& entry : price) {
    const ItemAmount& item = entry.Requirement;
    if (StaticCaches::IsItem(StaticCaches::ResourceItems, item.ItemType)) {
      AddRequirement(item, paid.GetItemAmount(item.ItemType));
    }
  }
  _paidPart->GetTransform().SetLocalScale(PaidPartScale());
  auto& items = paid.StackableItems();
  _subscriptions += items.Added.Subscribe([this](ItemType type, int amount) { OnPaid(type, amount); });
  _subscriptions +=
      items.Replaced.Subscribe([this](ItemType type, int amount, int) { OnPaid(type, amount); });
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      DefaultScaleIn, Object(), {}, StandardAnimationManager::WhenStopped::Complete);
}

void UnlockerView::AddRequirement(const ItemAmount& price, int paid) {
  const ItemSettings* const item = _settings->ItemsSettings.GetItemSettings(price.ItemType);
  auto& view = KW::PrefabPool::InstanceGlobal().Spawn<ItemRequirementView>(*_itemRequirementView,
                                                                           &*_requirementParent);
  view.Object().SetName(Engine::EnumName(price.ItemType));
  view.SetData(item ? item->Icon : Engine::AssetRef<Engine::Sprite>(), price.Amount, paid);
  _requirements[price.ItemType] = view;
}

void UnlockerView::SetLocked(bool isLocked) {
  _lockSign->SetActive(isLocked);
  _requirementParent->SetActive(!isLocked);
}

void UnlockerView::MakeRoomForHero(bool isThere) {
  constexpr double Duration = 0.25;
  _rise.Kill();
  _rise = Engine::MoveLocalTo(*_tag, _tagPosition + glm::vec3(0, isThere ? _raisedBy : 0, 0), Duration)
              .Ease(Engine::Ease::OutBack);
}

float UnlockerView::FlightTime() const {
  return _settings->ResourceAnimationSettings.UnlockHexAnimationSettings.MoveToTargetDuration;
}

void UnlockerView::OnPaid(ItemType type, int amount) {
  Engine::Sequence().Wait(FlightTime()).OnCompleted([this, binding = Binding(), type, amount] {
    if (binding) ShowPaid(type, amount);
  });
}

void UnlockerView::ShowPaid(ItemType type, int amount) {
  const auto found = _requirements.find(type);
  // A payment that was made earlier may land later, and must not turn the counter back.
  if (found == _requirements.end() || amount <= found->second->Paid()) return;
  found->second->UpdateData(amount, true);
  constexpr double FillingTime = 0.2;
  _filling.Kill();
  _filling = Engine::ScaleTo(*_paidPart, PaidPartScale(), FillingTime);
  if (PaidShare() == 1) EffectView::Play(*_paidEffect, *_platform);
}

float UnlockerView::PaidShare() const {
  float price = 0, paid = 0;
  for (const auto& [type, requirement] : _requirements) {
    price += static_cast<float>(requirement->Price());
    paid += static_cast<float>(requirement->Paid());
  }
  return price > 0 ? paid / price : 0;
}

// The golden part covers as much of the floor as was paid of the price.
glm::vec3 UnlockerView::PaidPartScale() const {
  const float side = std::sqrt(PaidShare());
  return {side, 1, side};
}

void UnlockerView::Leave() {
  _subscriptions.Clear();
  constexpr double TimeToSeeItFull = 0.35;
  Engine::Sequence()
      .Wait(FlightTime() + TimeToSeeItFull)
      .Append(ManagerFactory::Get<StandardAnimationManager>().GetStandardAnimationByType(DefaultScaleOut,
                                                                                         Object()))
      .TiedTo(Object())
      .OnCompleted([this] { KW::PrefabPool::InstanceGlobal().Despawn(*this); });
}

void UnlockerView::OnDespawned() {
  _subscriptions.Clear();
  _rise.Kill();
  _filling.Kill();
  for (const auto& [type, requirement] : std::exchange(_requirements, {})) {
    KW::PrefabPool::InstanceGlobal().Despawn(requirement);
  }
  MonoPoolableObject::OnDespawned();
}

void UnlockerView::OnFrame() {
  FaceCamera(*_tag);
}

}  // namespace Varnholt::Client
