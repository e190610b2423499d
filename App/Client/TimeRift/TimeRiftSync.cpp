/*
 * Writes the server's messages about the time rift into its single component in the world. Each
 * handler changes the data first and announces it afterwards, so that subscribers such as the menu
 * button and the bonuses popup read the new values.
 */
#include "App/Client/TimeRift/TimeRiftSync.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_TimeRift final : public S_MessageBase {
  void OnCreate() override {
    On(&S_TimeRift::Enable);
    On(&S_TimeRift::SetTier);
  }

  void Enable(const EnableTimeRiftNetworkMessage&) {
    Data().IsEnabled = true;
    Announce();
  }
  void SetTier(const TimeRiftSetBonusTierNetworkMessage& message) {
    // The message carries the tier itself and not a step, so the same message twice gives the same
    // result. A family that the hero didn't have yet gets its entry here.
    Data().CurrentBonusTiers[message.TieredBonusType] = message.RequestedTier;
    Announce();
  }

  C_TimeRiftFeatureData& Data() const { return GetWorld().Single<C_TimeRiftFeatureData>(); }
  void Announce() const {
    Service<ChangesManager>().AppendChanges<C_TimeRiftFeatureData>(GetWorld().SingleEntity<C_TimeRiftTag>());
  }
};

}  // namespace

void AddTimeRiftSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_TimeRift>(world);
}

}  // namespace Varnholt::Client
