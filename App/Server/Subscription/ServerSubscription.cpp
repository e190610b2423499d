#include "App/Server/Subscription/ServerSubscription.h"

#include "App/Common/Components/Features.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_ServerSubscription final : public S_MessageBase {
  void OnCreate() override { On(&S_ServerSubscription::CountShows); }

  void CountShows(const SetSubscriptionShowCounterNetworkMessage& message) {
    GetWorld().Single<C_SubscriptionShowCounter>().ShowCounter = message.ShowCount;
    Save();
  }

  void Save() const { Service<IStorageManager>().SaveData(GetWorld().SingleEntity<C_SubscriptionTag>()); }
};

}  // namespace

void AddSubscription(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ServerSubscription>(world);
}

}  // namespace Varnholt::Server
