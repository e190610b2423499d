#include "App/Server/TimeRift/TimeRiftFeature.h"

#include "App/Adapter/NetworkAdapter.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_TimeRiftFeature final : public Engine::System {
  void OnUpdate() override {
    C_TimeRiftFeatureData& feature = GetWorld().Single<C_TimeRiftFeatureData>();
    const DiContext& services = ServicesOf(GetWorld());
    const TimeRiftConfig& config =
        services.Need<ConfigManager>()->GetGameConfig().FeaturesConfig.TimeRiftConfig;
    if (feature.IsEnabled || !HasToken(GetWorld(), config.EnableToken)) return;
    feature.IsEnabled = true;
    services.Need<IServerAdapter>()->ServerSendMessage(EnableTimeRiftNetworkMessage{});
    services.Need<IStorageManager>()->SaveData(GetWorld().SingleEntity<C_TimeRiftTag>());
  }
};

}  // namespace

void AddTimeRiftFeature(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_TimeRiftFeature>(world);
}

}  // namespace Varnholt::Server
