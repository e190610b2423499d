#include "App/Server/DoubleGather/DoubleGather.h"

#include "App/Adapter/NetworkAdapter.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_DoubleGather final : public S_MessageBase {
  void OnUpdate() override {
    C_DoubleGatherFeature& feature = GetWorld().Single<C_DoubleGatherFeature>();
    if (!feature.IsAvailable && HasToken(GetWorld(), Config().EnableToken)) {
      feature.IsAvailable = true;
      Send(EnableDoubleGatherNetworkMessage{});
      Save();
    }
  }

  const DoubleGatherFeatureConfig& Config() const {
    return Service<ConfigManager>().GetGameConfig().FeaturesConfig.DoubleGatherFeatureConfig;
  }
  void Save() const { Service<IStorageManager>().SaveData(GetWorld().SingleEntity<C_DoubleGatherFeature>()); }
};

}  // namespace

void AddDoubleGather(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_DoubleGather>(world);
}

}  // namespace Varnholt::Server
