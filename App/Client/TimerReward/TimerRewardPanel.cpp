#include "App/Client/Hud/MenuItem.h"
#include "App/Client/TimerReward/TimerRewards.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Configs/Features/RewardConfigs.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Counts down to the next gift, and shakes when it is there.
class TimerRewardPanel final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    _world = world;
    Subscriptions += GetHeroInventory(world).OnDataItemAdded.Subscribe([this](ItemType, int) { Show(); });
    Show();
  }
  void OnWorldReset() override { _world = nullptr; }

  void Show() {
    const TimerRewardConfig& config = GetTimerRewardConfig();
    SetShown(!config.Rewards.empty() && HasToken(*_world, config.EnableToken));
  }

  void OnFrame() override {
    if (!_world) return;
    const Engine::TimeSpan left = TimeToTimerReward(*_world);
    const bool isReady = left <= Engine::TimeSpan{};
    SetBadge(isReady);
    SetShaking(isReady);
    _timerPanelView->Object().SetActive(!isReady);
    if (!isReady) _timerPanelView->SetTargetTime(static_cast<float>(left.Seconds()));
  }

  Shake GetShake() const override {
    const TimerRewardConfig& config = GetTimerRewardConfig();
    return {config.ShakeAnimationFrequency, config.ShakeAnimationDuration, config.ShakeAnimationRotations};
  }

  Engine::Ref<Engine::World> _world;
  Engine::Ref<TimerPanelView> _timerPanelView;
};

DESCRIBE_COMPONENT_WITH(TimerRewardPanel, .Inherits<MenuItem>(), _timerPanelView);

}  // namespace
}  // namespace Varnholt::Client
