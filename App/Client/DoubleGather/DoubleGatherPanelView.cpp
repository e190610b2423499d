#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/DoubleGather/DoubleGatherTimer.h"
#include "App/Client/Hud/MenuItem.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/DoubleGather/DoubleGatherRules.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Offers to gather twice as much, as soon as the hero may, and shines while he does. It asks for attention
// when an ad is enough: with a badge once in a run of the game, and by shaking until the player knows it.
class DoubleGatherPanelView final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    _world = world;
    Subscriptions += ManagerFactory::Get<ChangesManager>().Subscribe<C_DoubleGatherFeature>(
        world.SingleEntity<C_DoubleGatherFeature>(),
        [this] { SetShown(_world->Single<C_DoubleGatherFeature>().IsAvailable); });
  }
  void OnWorldReset() override { _world = nullptr; }

  void OnFrame() override {
    if (!_world) return;
    const C_DoubleGatherFeature& feature = _world->Single<C_DoubleGatherFeature>();
    _notEnabledView->SetActive(!feature.IsActive);
    _enabledView->SetActive(feature.IsActive);
    if (feature.IsActive) ShowDoubleGatherTime(*_world, *_timerPanelView);
    const bool isAdEnough = !feature.IsActive &&
                            ManagerFactory::Get<ClientAdsManager>().CanShowRewardedAds() &&
                            !GetDoubleGatherAdsTime(*_world).IsSet();
    SetBadge(isAdEnough && !ManagerFactory::Get<ClientGameManager>().State.WasDoubleGatherUsedAtSession);
    SetShaking(isAdEnough && !feature.IsUsedOnce);
  }

  Engine::Ref<Engine::World> _world;
  Engine::Ref<Engine::SceneObject> _notEnabledView, _enabledView;
  Engine::Ref<TimerPanelView> _timerPanelView;
};

DESCRIBE_COMPONENT_WITH(DoubleGatherPanelView, .Inherits<MenuItem>(), _notEnabledView, _enabledView,
                        _timerPanelView);

}  // namespace
}  // namespace Varnholt::Client
