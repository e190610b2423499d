#include "App/Client/DoubleGather/DoubleGatherSync.h"

#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_DoubleGather final : public S_MessageBase {
  void OnCreate() override {
    On(&S_DoubleGather::Enable);
    On(&S_DoubleGather::Activate);
  }

  void Enable(const EnableDoubleGatherNetworkMessage&) {
    GetWorld().Single<C_DoubleGatherFeature>().IsAvailable = true;
    Service<ChangesManager>().AppendChanges<C_DoubleGatherFeature>(
        GetWorld().SingleEntity<C_DoubleGatherFeature>());
  }

  // The bonus itself comes with those of all other features.
  void Activate(const ActivateDoubleGatherNetworkMessage& message) {
    if (message.PurchaseType == PurchaseType::Advertising)
      GetWorld().Single<C_DoubleGatherFeature>().LastAdsTime = GetClock().UtcNow();
    ManagerFactory::Get<ClientGameManager>().State.WasDoubleGatherUsedAtSession = true;
  }
};

}  // namespace

void AddDoubleGatherSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_DoubleGather>(world);
}

}  // namespace Varnholt::Client
