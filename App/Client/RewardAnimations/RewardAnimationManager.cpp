/*
 * Builds the flights of reward icons from a start object to the place in the HUD where the reward
 * is counted. The public methods choose the goal and the number of icons, Fly builds the sequence
 * with pooled icons, and ShowTarget keeps a RewardTarget visible for as long as the flight lasts.
 * FlyHome also lets a currency panel count up as icons land. Remember keeps the finished tweens'
 * handles out and the running ones in, so that StopAllAnimations can complete them together.
 */
#include "App/Client/RewardAnimations/RewardAnimationManager.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Hud/CurrencyPanel.h"
#include "App/Client/Hud/ResourcePanel.h"
#include "App/Client/RewardAnimations/BoughtRewards.h"
#include "App/Client/RewardAnimations/RewardIconParticleView.h"
#include "App/Client/RewardAnimations/RewardTarget.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Items/RewardItem.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Rect.h"
#include "KW/Pooling/PrefabPool.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::SceneObject;
using Engine::Tween;

namespace {

const StandardAnimationSettings& Settings() {
  return ManagerFactory::Get<SettingsManager>().GetGameSettings().StandardAnimationSettings;
}

// Null when the resource has no counter now.
SceneObject* FindCounter(ItemType resource) {
  // The panel itself may be missing as well, which counts as having no counter.
  const ResourcePanel* const resources = ManagerFactory::Get<UIManager>().Find<ResourcePanel>();
  return resources ? resources->GetResourceCounterIcon(resource) : nullptr;
}

// The point is in pixels of the screen.
glm::vec3 AnyPointOn(SceneObject& place) {
  // An object without a Rect stands in the world, so its position is projected through the main
  // camera. A Rect yields a random point within its area on the screen, which spreads the icons
  // over it.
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

// Takes an icon from the pool and puts it under the FlyingRewards object. Tools have a prefab of
// their own. If no picture is found for the item, SetIcon is not called.
SceneObject& MakeIcon(const ItemAmount& item) {
  const auto& scene = *ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>();
  const bool isTool = StaticCaches::IsItem(StaticCaches::ToolItems, item.ItemType);
  auto& view = KW::PrefabPool::InstanceGlobal().Spawn<RewardIconParticleView>(
      *Engine::Application::Current().GetAssets().Get<Engine::Prefab>(isTool ? "ToolRewardIcon"
                                                                             : "RewardIcon"),
      scene.FlyingRewards.Get());
  // For items that are not counted, such as tools, the amount says which one it is.
  if (const auto icon = ManagerFactory::Get<SettingsManager>().GetIconByItemType(
          item.ItemType, HasCount(item.ItemType) ? 0 : item.Amount))
    view.SetIcon(icon);
  return view.Object();
}

// The pictures come out somewhere on the start, which may also be on the map, and end on the goal.
Tween Fly(const FlyingReward& reward, SceneObject& start, SceneObject& goal, std::function<void()> arrived) {
  const ShopRewardAnimationSettings& pace = Settings().ShopRewardAnimationSettings;
  return ManagerFactory::Get<StandardAnimationManager>().GetResourcesFlyOutSequence(
      {.Count = reward.IconCount,
       .Delay = pace.ParticleDelay,
       .FlightTime = pace.MoveDuration,
       .MakeIcon = [&reward]() -> SceneObject& { return MakeIcon(reward.Item); },
       .StartPosition = [&start] { return AnyPointOn(start); },
       .EndPosition = goal.GetTransform().Position(),
       .IconFinished =
           [](SceneObject& icon) {
             // Goes back to the pool that MakeIcon took it from, instead of being destroyed.
             KW::PrefabPool::InstanceGlobal().Despawn(*icon.Find<RewardIconParticleView>());
           },
       .Arrived =
           [arrived = std::move(arrived)] {
             ManagerFactory::Get<SoundManager>().PlaySound(SoundType::HexInventoryUpdate);
             arrived();
           }});
}

// The target can be seen until the flight ends: when its last icon has landed, though others of the same
// sequence still fly, or when it is cut short.
Tween ShowTarget(RewardTarget& target, const Tween& flight, const std::function<void()>& ended = {}) {
  target.Expect();
  // The same end is given to both events, and a tween that is completed and then killed can raise
  // both. The copies share hasEnded through the pointer, so the second call returns at once and
  // EndFlight runs once for this Expect.
  const auto end = [target = Engine::Ref(target), ended, hasEnded = std::make_shared<bool>()] {
    if (std::exchange(*hasEnded, true)) return;
    // The target may have been destroyed during the flight; the caller's own ending is run even
    // then.
    if (target) target->EndFlight();
    if (ended) ended();
  };
  return flight.OnCompleted(end).OnKilled(end);
}

// While the reward is on its way, its goal counts what arrives.
Tween FlyHome(const FlyingReward& reward, SceneObject& start) {
  RewardTarget* const target = RewardTarget::Find(reward.Item.ItemType);
  if (!target) {
    EngineLoggerUtils::Error("RewardAnimationManager", "can not find label for item type {}",
                             Engine::EnumName(reward.Item.ItemType));
    // An empty sequence instead of a null one, so callers can insert or remember it like any
    // other.
    return Engine::Sequence();
  }
  // Null for a target that is not a currency panel; that one bounces instead of counting.
  const Engine::Ref money = target->Object().Find<CurrencyPanel>();
  // Otherwise the panel could show the new total before the icons have reached it. The ending
  // passed to ShowTarget switches this on again, also when the flight is killed.
  if (money) money->SetAutomaticUpdateValue(false);
  // Whole numbers: 100 in 8 icons gives 12 for each, 96 together, and the other 4 are left to the
  // panel's automatic update. IconCount comes from CountIcons and is at least 1, so this cannot
  // divide by zero.
  const int share = reward.Item.Amount / reward.IconCount;
  const Tween flight = Fly(reward, start, target->Goal(), [money, share, goal = Engine::Ref(target->Goal())] {
    if (money) money->AddValue(share);
    if (!money && goal) Bounce(*goal);
  });
  return ShowTarget(*target, flight, [money] {
    if (money) money->SetAutomaticUpdateValue(true);
  });
}

}  // namespace

Tween RewardAnimationManager::GetRewardAnimationSequence(const ItemAmount& reward, SceneObject& start) {
  SceneObject* const counter = FindCounter(reward.ItemType);
  // A resource counter that is there now is preferred, and a target is sought only without one.
  // After the check below one of the two exists, which the choice of goal relies on.
  RewardTarget* const target = counter ? nullptr : RewardTarget::Find(reward.ItemType);
  if (!counter && !target) return Engine::Sequence();
  SceneObject& goal = counter ? *counter : target->Goal();
  const Tween flight = Fly({reward, CountIcons(reward, Settings().RewardParticlesAmount)}, start, goal,
                           [goal = Engine::Ref(goal)] {
                             if (goal) Bounce(*goal);
                           });
  // Only a RewardTarget has to be shown for the flight; a counter that was found is used as it is.
  return Remember(target ? ShowTarget(*target, flight) : flight);
}

Tween RewardAnimationManager::CreateRewardAnimation(const ItemAmount& bought, SceneObject& start,
                                                    std::optional<int> iconCount) {
  // The caller's number is an upper limit, not an exact count: with a limit of 10, a reward of 4
  // still gets 4 icons.
  const int most = iconCount.value_or(Settings().RewardParticlesAmount);
  return Remember(FlyHome({bought, CountIcons(bought, most)}, start));
}

Tween RewardAnimationManager::GenerateBuyListResourcesAnimation(const ItemAmounts& bought,
                                                                SceneObject& start) {
  const Tween all = Engine::Sequence();
  int before = 0;
  for (const FlyingReward& reward : OrderRewards(bought, Settings())) {
    // A reward starts after the icons of those before it. With a delay of 0.1 and 3 icons in the
    // first, the first starts at 0.1 and the second at 0.1 * (3 + 1) = 0.4. FlyHome runs here for
    // the whole list, so the targets are expected from the beginning, not from the start of their
    // own flights.
    all.Insert(Settings().ShopRewardAnimationSettings.ParticleDelay * (before + 1), FlyHome(reward, start));
    before += reward.IconCount;
  }
  return Remember(all);
}

Tween RewardAnimationManager::Remember(const Tween& animation) {
  // Dead tweens are cleared out whenever a new one is added, so the list does not grow with each
  // animation played.
  std::erase_if(_animations, [](const Tween& old) { return !old.IsAlive(); });
  _animations.push_back(animation);
  return animation;
}

void RewardAnimationManager::StopAllAnimations() {
  // The list is emptied before the first tween is completed. Completing runs callbacks, and one
  // that starts a new animation then adds to the fresh list, not to the one being walked.
  for (const Tween& animation : std::exchange(_animations, {})) animation.CompleteAndKill();
}

}  // namespace Varnholt::Client
