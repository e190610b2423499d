/*
 * Shows a menu button with a countdown that turns into a gift ready to be claimed. Whether the
 * button is there at all is decided when the target time changes; how it looks is worked out anew
 * in each frame from the time left. The world is held from OnWorldSet to OnWorldReset, and frames
 * outside that span do nothing.
 */
#include "App/Client/Hud/MenuItem.h"
#include "App/Client/TimerReward/TimerRewards.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "Configs/Features/RewardConfigs.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"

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
    const Engine::Entity reward = world.SingleEntity<C_TimerReward>();
    Subscriptions += ManagerFactory::Get<ChangesManager>().Subscribe<C_TargetTime>(reward, [this, &world,
                                                                                            reward] {
      // Without a target time there is nothing to count down to, and without rewards in the config
      // there is nothing to give, so either hides the button.
      SetShown(world.At<C_TargetTime>(reward).TargetTime.IsSet() && !GetTimerRewardConfig().Rewards.empty());
    });
  }
  void OnWorldReset() override { _world = nullptr; }

  void OnFrame() override {
    if (!_world) return;
    const Engine::TimeSpan left = TimeToTimerReward(*_world);
    // Zero counts as ready. With 90 seconds left the timer is shown and the gift is not ready; at
    // 0 or below the badge, the shaking and the ready gift take over.
    const bool isReady = left <= Engine::TimeSpan{};
    SetBadge(isReady);
    SetShaking(isReady);
    _giftImage->SetSprite(isReady ? _readyGift : _notReadyGift);
    _timerPanelView->Object().SetActive(!isReady);
    // Set only while there is time left, so the timer never gets a negative number.
    if (!isReady) _timerPanelView->SetTargetTime(static_cast<float>(left.Seconds()));
  }

  Shake GetShake() const override {
    const TimerRewardConfig& config = GetTimerRewardConfig();
    return {config.ShakeAnimationFrequency, config.ShakeAnimationDuration, config.ShakeAnimationRotations};
  }

  Engine::Ref<Engine::World> _world;
  Engine::Ref<TimerPanelView> _timerPanelView;
  Engine::Ref<Engine::Image> _giftImage;
  Engine::AssetRef<Engine::Sprite> _readyGift, _notReadyGift;
};

DESCRIBE_COMPONENT_WITH(TimerRewardPanel, .Inherits<MenuItem>(), _timerPanelView, _giftImage, _readyGift,
                        _notReadyGift);

}  // namespace
}  // namespace Varnholt::Client
