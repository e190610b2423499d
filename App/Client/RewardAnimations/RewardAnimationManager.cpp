#include "App/Client/RewardAnimations/RewardAnimationManager.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Hud/CurrencyPanel.h"
#include "App/Client/Hud/ExperiencePanel.h"
#include "App/Client/Hud/ResourcePanel.h"
#include "App/Client/RewardAnimations/RewardIconParticleView.h"
#include "App/Client/RewardAnimations/RewardTarget.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Items/RewardItem.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Rect.h"
#include "KW/Pooling/PrefabPool.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::SceneObject;
using Engine::Tween;

namespace {

CurrencyPanel* FindMoney(ItemType type) {
  CurrencyPanel* const money = ManagerFactory::Get<UIManager>().Find<CurrencyPanel>();
  return money && money->Currency() == type ? money : nullptr;
}

SceneObject* FindCounter(ItemType type) {
  const UIManager& ui = ManagerFactory::Get<UIManager>();
  if (type == ItemType::Experience) {
    const ExperiencePanel* const experience = ui.Find<ExperiencePanel>();
    return experience ? &experience->ExpBar() : nullptr;
  }
  if (const CurrencyPanel* const money = FindMoney(type)) return &money->Icon();
  const ResourcePanel* const resources = ui.Find<ResourcePanel>();
  SceneObject* const counter = resources ? resources->GetResourceCounterIcon(type) : nullptr;
  const RewardTarget* const target = ui.Find<RewardTarget>();
  return counter || !target || !target->Takes(type) ? counter : &target->Object();
}

// In pixels.
glm::vec3 AnyPointOn(SceneObject& place) {
  Engine::Rect* const rect = Engine::Rect::Find(place);
  if (!rect) return Engine::Camera::Main()->ToScreen(place.GetTransform().Position());
  const Engine::Bounds area = rect->OnScreen();
  Engine::Random& chance = Engine::Application::Current().GetLookChance();
  return {chance.Range(area.Min.x, area.Max.x), chance.Range(area.Min.y, area.Max.y), 0};
}

void Bounce(SceneObject& counter) {
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      StandardAnimationType::DefaultScaleBounce, counter);
}

}  // namespace

Tween RewardAnimationManager::GetRewardAnimationSequence(const ItemAmount& reward, SceneObject& start) {
  SceneObject* const counter = FindCounter(reward.ItemType);
  if (!counter) return Engine::Sequence();
  const int most = ManagerFactory::Get<SettingsManager>()
                       .GetGameSettings()
                       .StandardAnimationSettings.RewardParticlesAmount;
  const bool hasCount = HasCount(reward.ItemType);
  return CreateRewardAnimation(RewardAnimationData{.ItemType = reward.ItemType,
                                                   .ItemData = hasCount ? 0 : reward.Amount,
                                                   .IconCount = hasCount ? std::min(most, reward.Amount) : 1,
                                                   .Start = start,
                                                   .End = *counter,
                                                   .Arrived = [counter = Engine::Ref(*counter)] {
                                                     if (counter) Bounce(*counter);
                                                   }});
}

Tween RewardAnimationManager::CreateCurrencyAnimation(const ItemAmount& reward, int iconCount,
                                                      SceneObject& start, CurrencyPanel& counter) {
  counter.SetAutomaticUpdateValue(false);
  const Tween flight = CreateRewardAnimation(
      RewardAnimationData{.ItemType = reward.ItemType,
                          .IconCount = iconCount,
                          .Start = start,
                          .End = counter.Icon(),
                          .Arrived = [counter = Engine::Ref(counter), share = reward.Amount / iconCount] {
                            if (counter) counter->AddValue(share);
                          }});
  return flight.OnKilled([counter = Engine::Ref(counter)] {
    if (counter) counter->SetAutomaticUpdateValue(true);
  });
}

Tween RewardAnimationManager::CreateRewardAnimation(const RewardAnimationData& data) {
  return Remember(Fly(data));
}

Tween RewardAnimationManager::CreateRewardAnimation(const std::vector<RewardAnimationData>& list) {
  const double delay = ManagerFactory::Get<SettingsManager>()
                           .GetGameSettings()
                           .StandardAnimationSettings.ShopRewardAnimationSettings.ParticleDelay;
  const Tween all = Engine::Sequence();
  int before = 0;
  for (const RewardAnimationData& data : list) {
    all.Insert(delay * (before + 1), Fly(data));
    before += data.IconCount;
  }
  return Remember(all);
}

Tween RewardAnimationManager::CreateRewardAnimation(const ItemAmounts& bought, SceneObject& start) {
  const int most = ManagerFactory::Get<SettingsManager>()
                       .GetGameSettings()
                       .StandardAnimationSettings.HardCurrencyIconCount;
  const Tween all = Engine::Sequence();
  for (const ItemAmountSerializable& reward : bought) {
    CurrencyPanel* const money = FindMoney(reward.ItemType);
    all.Insert(0, money ? CreateCurrencyAnimation(reward.ToItemAmount(), std::clamp(reward.Amount, 1, most),
                                                  start, *money)
                        : GetRewardAnimationSequence(reward.ToItemAmount(), start));
  }
  return Remember(all);
}

Tween RewardAnimationManager::Fly(const RewardAnimationData& data) const {
  const SettingsManager& settings = ManagerFactory::Get<SettingsManager>();
  const ShopRewardAnimationSettings& pace =
      settings.GetGameSettings().StandardAnimationSettings.ShopRewardAnimationSettings;
  const auto makeIcon = [icon = settings.GetIconByItemType(data.ItemType, data.ItemData)]() -> SceneObject& {
    const auto& scene = *ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>();
    auto& view = KW::PrefabPool::InstanceGlobal().Spawn<RewardIconParticleView>(
        *Engine::Application::Current().GetAssets().Get<Engine::Prefab>("RewardIcon"),
        scene.FlyingRewards.Get());
    if (icon) view.SetIcon(icon);
    return view.Object();
  };
  return ManagerFactory::Get<StandardAnimationManager>().GetResourcesFlyOutSequence(
      {.Count = data.IconCount,
       .Delay = pace.ParticleDelay,
       .FlightTime = pace.MoveDuration,
       .MakeIcon = makeIcon,
       .StartPosition = [&data] { return AnyPointOn(data.Start); },
       .EndPosition = data.End.GetTransform().Position(),
       .IconFinished =
           [](SceneObject& icon) {
             KW::PrefabPool::InstanceGlobal().Despawn(*icon.Find<RewardIconParticleView>());
           },
       .Started = data.Started,
       .Arrived = data.Arrived,
       .Ended = data.Ended});
}

Tween RewardAnimationManager::Remember(const Tween& animation) {
  std::erase_if(_animations, [](const Tween& old) { return !old.IsAlive(); });
  _animations.push_back(animation);
  return animation;
}

void RewardAnimationManager::StopAllAnimations() {
  for (const Tween& animation : std::exchange(_animations, {})) animation.CompleteAndKill();
}

}  // namespace Varnholt::Client
