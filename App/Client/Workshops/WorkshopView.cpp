#include "App/Client/Workshops/WorkshopView.h"

#include "App/Client/ResourceAnimations/FlyToHero.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Workshops/ContractUIController.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(WorkshopView, .Inherits<MonoPoolableObject>(), _workingVfxs, _uiController);

void WorkshopView::SetData(Engine::World& world, Engine::Entity workshop, const InteractionAreaConfig& area) {
  _world = world;
  _workshop = workshop;
  const C_Transform& place = world.At<C_Transform>(workshop);
  Object().GetTransform().SetPosition(place.Position);
  Object().GetTransform().SetRotation(place.Rotation);
  _area.Bind(world, workshop, Object(), area);
  _uiController->SetData(world, workshop);

  OnWorkingChanged(false);
  auto& changes = ManagerFactory::Get<ChangesManager>();
  _subscriptions += changes.Subscribe<C_ContractProcess>(workshop, [this] { OnProcessChanged(); });
}

void WorkshopView::OnDespawned() {
  _subscriptions.Clear();
  _area.Clear();
  if (_world) _uiController->Reset();
  _world = nullptr;
  _startTime = {};
  for (const auto& effect : _workingVfxs) effect->SetActive(false);
  MonoPoolableObject::OnDespawned();
}

void WorkshopView::OnProcessChanged() {
  const bool isWorking = _world->IsEnabled<C_ContractProcess>(_workshop);
  const Engine::DateTime startTime =
      isWorking ? _world->At<C_ContractProcess>(_workshop).Time : Engine::DateTime();
  if (startTime == _startTime) return;
  const bool wasWorking = _startTime.IsSet();
  _startTime = startTime;
  const ContractConfig& contract = *_world->At<C_CurrentContract>(_workshop).Config;
  if (wasWorking) OnContractFinished(contract);
  if (isWorking != wasWorking) {
    for (const auto& effect : _workingVfxs) effect->SetActive(isWorking);
    PlayWorkingSound(isWorking);
    OnWorkingChanged(isWorking);
  }
  if (isWorking) OnContractStarted(contract);
}

void WorkshopView::PlayWorkingSound(bool isWorking) {
  const SoundType sound = _world->At<C_ContractProvider>(_workshop).PlaySoundType;
  const std::string id = std::to_string(_world->At<C_EntityId>(_workshop).EntityId);
  auto& sounds = ManagerFactory::Get<SoundManager>();
  isWorking ? sounds.PlaySound(sound, id, &Object()) : sounds.StopSoundsByType(sound, id);
}

double WorkshopView::SecondsAtWork() const {
  return (_world->GetClock().UtcNow() - _startTime).Seconds();
}

void WorkshopView::FlyToHero(const ItemAmount& reward, Engine::SceneObject& from) {
  Client::FlyToHero(*_world, ResourceAnimationType::Printer3DReward, from, reward);
}

}  // namespace Varnholt::Client
