#include "App/Client/Workshops/ConverterView.h"

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Workshops/ConveyorTreadController.h"
#include "App/Common/Contracts/ContractRules.h"
#include "Configs/Contracts/ContractConfig.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::Ease;
using Engine::SceneObject;

DESCRIBE_COMPONENT_WITH(ConverterView, .Inherits<WorkshopView>().Optional("_conveyorTreadController"),
                        _animator, _conveyorTreadController, _requirementResourceAnimationPoints,
                        _rewardResourceAnimationPoints);
DESCRIBE_COMPONENT_WITH(PrinterView, .Inherits<WorkshopView>().Optional("_productPlace"), _animator,
                        _rewardObjectPoint, _productPlace);

namespace {

[[maybe_unused]] const bool converterViewHasNames =
    Engine::RegisterAnimatorNames<ConverterView>({"_animator", {"IsWorking"}});
[[maybe_unused]] const bool printerViewHasNames =
    Engine::RegisterAnimatorNames<PrinterView>({"_animator", {"IsWorking"}});

void PutAt(SceneObject& resource, const SceneObject& point) {
  resource.GetTransform().SetPosition(point.GetTransform().Position());
  resource.GetTransform().SetRotation(point.GetTransform().Rotation());
  resource.GetTransform().SetLocalScale(0);
}

}  // namespace

void ConverterView::OnWorkingChanged(bool isWorking) {
  _animator->SetBool("IsWorking", isWorking);
  if (_conveyorTreadController) _conveyorTreadController->SetActive(isWorking);
}

void ConverterView::OnContractStarted(const ContractConfig& contract) {
  auto& resources = ManagerFactory::Get<ResourceManager>();
  using Resource = KW::MonoPoolableObject;
  // The belt has room for one of the things that it takes.
  const std::vector<ItemAmount> taken = GetContractCost(contract, 1);
  if (taken.empty()) return;
  Resource* const requirement = resources.Spawn<Resource>(Engine::EnumName(taken.front().ItemType), Object());
  Resource* const reward = resources.Spawn<Resource>(Engine::EnumName(contract.Reward.ItemType), Object());
  const auto giveBack = [&resources, requirement = Engine::Ref(requirement), reward = Engine::Ref(reward)] {
    for (const auto& resource : {requirement, reward}) {
      if (resource) resource->Object().GetTransform().SetLocalScale(1);
      resources.Despawn(resource);
    }
  };
  if (!requirement || !reward) return giveBack();
  std::erase_if(_rides, [](const Engine::Tween& ride) { return !ride.IsAlive(); });
  _rides.push_back(PlayWay(requirement->Object(), reward->Object()).OnKilled(giveBack));
}

Engine::Tween ConverterView::PlayWay(SceneObject& requirement, SceneObject& reward) const {
  const auto placeOf = [](const Engine::Ref<SceneObject>& point) { return point->GetTransform().Position(); };
  PutAt(requirement, *_requirementResourceAnimationPoints.at(0));
  PutAt(reward, *_rewardResourceAnimationPoints.at(0));
  return Engine::Sequence()
      .Append(Engine::ScaleTo(requirement, 1, 0.2).Ease(Ease::InSine))
      .Join(Engine::MoveTo(requirement, placeOf(_requirementResourceAnimationPoints.at(1)), 0.7)
                .Ease(Ease::InCubic))
      .Append(Engine::ScaleTo(requirement, 0, 0.5))
      .Wait(0.6)
      .Append(Engine::ScaleTo(reward, 1, 0.2))
      .Join(Engine::MoveTo(reward, placeOf(_rewardResourceAnimationPoints.at(1)), 1).Ease(Ease::Linear))
      .Append(Engine::MoveTo(reward, placeOf(_rewardResourceAnimationPoints.at(2)), 0.3).Ease(Ease::Linear))
      .Join(Engine::TurnTo(reward, _rewardResourceAnimationPoints.at(2)->GetTransform().Rotation(), 0.3))
      .Wait(0.9)
      .Append(Engine::ScaleTo(reward, 0, 0.5).Ease(Ease::InQuart));
}

void ConverterView::OnDespawned() {
  for (Engine::Tween& ride : std::exchange(_rides, {})) ride.Kill();
  WorkshopView::OnDespawned();
}

void PrinterView::OnWorkingChanged(bool isWorking) {
  _animator->SetBool("IsWorking", isWorking);
  if (!isWorking) RemoveProduct();
}

void PrinterView::OnDespawned() {
  RemoveProduct();
  WorkshopView::OnDespawned();
}

void PrinterView::RemoveProduct() {
  ManagerFactory::Get<ResourceManager>().Despawn(std::exchange(_product, {}));
}

void PrinterView::ShowProduct(ItemType type) {
  RemoveProduct();
  if (!_productPlace) return;
  auto* const product = ManagerFactory::Get<ResourceManager>().Spawn<KW::MonoPoolableObject>(
      Engine::EnumName(type), *_productPlace);
  if (!product) return;
  _product = product;
  // It may have flown elsewhere before.
  product->Object().GetTransform().SetLocalPosition(glm::vec3(0));
  product->Object().GetTransform().SetLocalAngles(glm::vec3(0));
}

void PrinterView::OnContractStarted(const ContractConfig& contract) {
  ShowProduct(contract.Reward.ItemType);
  const double left = std::max(contract.Duration - SecondsAtWork(), 0.0);
  const double done = left > 0 ? 1 - left / contract.Duration : 1;
  Engine::KillTweensOf(*_rewardObjectPoint);
  Engine::ScaleTo(*_rewardObjectPoint, 1, left).From(done).Ease(Ease::Linear);
}

void PrinterView::OnContractFinished(const ContractConfig& contract) {
  FlyToHero(contract.Reward.ToItemAmount(), *_rewardObjectPoint);
}

}  // namespace Varnholt::Client
