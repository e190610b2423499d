/*
 * Drives, from the world's update, the managers that need a call per frame. The connection is
 * looked after in PreLogicGroup and the other managers in PostLogicGroup, while CleanupGroup holds
 * a system that announces the first cycle. Each system looks its managers up in the world's
 * services, so those must be bound before the first update.
 */
#include "App/Client/World/ManagerSystems.h"

#include "App/Client/Connection/EthernetConnectionManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Tutorials/TutorialManager.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/SessionEvents.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_EthernetConnectionCheck final : public Engine::System {
  void OnUpdate() override { ServicesOf(GetWorld()).Need<EthernetConnectionManager>().UpdateState(); }
};

class S_CommonManagersUpdater final : public Engine::System {
  void OnUpdate() override {
    ServicesOf(GetWorld()).Need<LocalStatisticManager>().WorldUpdate(GetClock().FrameTime());
    ServicesOf(GetWorld()).Need<GameWithInternetManager>().Update();
    ServicesOf(GetWorld()).Need<TutorialManager>().OnUpdate();
  }
};

class S_FirstCycle final : public Engine::System {
  void OnUpdate() override {
    ServicesOf(GetWorld()).Need<ClientEventManager>().Publish(FirstCycleFinishedEvent{});
    // Switching itself off after the first run is what keeps the event to one per world.
    SwitchOn(false);
  }
};

}  // namespace

void AddManagerSystems(Engine::World& world) {
  AddSystems<PreLogicGroup, S_EthernetConnectionCheck>(world);
  AddSystems<PostLogicGroup, S_CommonManagersUpdater>(world);
  AddSystems<CleanupGroup, S_FirstCycle>(world);
}

}  // namespace Varnholt::Client
