#include "App/Server/TimeRift/TimeRiftFeature.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

// Sells the tiers of lasting bonuses.
class S_TimeRiftBonuses final : public S_MessageBase {
  void OnCreate() override { On(&S_TimeRiftBonuses::Upgrade); }

  void Upgrade(const RequestTimeRiftBonusUpgradeNetworkMessage& request) {
    const auto& [family, tier] = request;
    const Engine::Entity rift = GetWorld().SingleEntity<C_TimeRiftTag>();
    std::map<TieredBonusType, int>& tiers = GetWorld().At<C_TimeRiftFeatureData>(rift).CurrentBonusTiers;
    const GameConfig& config = Service<ConfigManager>().GetGameConfig();
    if (tier <= tiers[family] || !config.BonusesConfig.GetTieredBonusForTier(family, tier)) return;
    const ItemAmount price = config.FeaturesConfig.TimeRiftConfig.GetPriceFor(family, tier).ToItemAmount();
    if (!Service<ServerTransactionManager>().Take({price})) return;

    Service<BonusManager>().ChangeTier(family, tier, BonusFeatureType::TimeRift,
                                       GetWorld().At<C_EntityId>(rift).EntityId);
    tiers[family] = tier;
    Service<IStorageManager>().SaveData(rift);
    Send(TimeRiftSetBonusTierNetworkMessage{family, tier});
  }
};

class S_TimeRiftFeature final : public Engine::System {
  void OnUpdate() override {
    C_TimeRiftFeatureData& feature = GetWorld().Single<C_TimeRiftFeatureData>();
    const DiContext& services = ServicesOf(GetWorld());
    const TimeRiftConfig& config =
        services.Need<ConfigManager>().GetGameConfig().FeaturesConfig.TimeRiftConfig;
    if (feature.IsEnabled || !HasToken(GetWorld(), config.EnableToken)) return;
    feature.IsEnabled = true;
    SendToOtherSide(GetWorld(), EnableTimeRiftNetworkMessage{});
    services.Need<IStorageManager>().SaveData(GetWorld().SingleEntity<C_TimeRiftTag>());
  }
};

}  // namespace

void AddTimeRiftFeature(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_TimeRiftBonuses, S_TimeRiftFeature>(world);
}

}  // namespace Varnholt::Server
