#include "App/Client/Gears/GearSync.h"

#include "App/Client/Gears/ItemRarityIncreasedWindow.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_ClientGearGeneral final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientGearGeneral::Follow); }

  void Follow(const NewGearsAvailableStatusNetworkMessage& status) {
    const Engine::Entity gears = GetWorld().SingleEntity<C_GearGeneralTag>();
    GetWorld().Enable<C_NewGearsAvailable>(gears, status.NewGearsAvailableStatus);
    Service<ChangesManager>().AppendChanges<C_NewGearsAvailable>(gears);
  }
};

class S_ClientGearMerge final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientGearMerge::Celebrate); }

  void Celebrate(const GearMergeSuccessNetworkMessage& merge) {
    const DiContext& services = ServicesOf(GetWorld());
    const auto& statistics = services.Need<LocalStatisticManager>();
    const auto result = static_cast<RarityType>(static_cast<int>(merge.SourceRarityType) + 1);
    services.Need<AnalyticsController>().SendEvent(
        GearMergeParamContainer{.GearType = merge.GearType,
                                .RarityType = result,
                                .SessionId = statistics.SessionId(),
                                .InGameTime = statistics.InGameTime()});
    services.Need<UIManager>().Windows.Open<ItemRarityIncreasedWindow>(
        {merge.GearType, merge.SourceRarityType, result});
  }
};

class S_ClientHeroEquipment final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientHeroEquipment::PutOn);
    On(&S_ClientHeroEquipment::TakeOff);
  }

  void PutOn(const EquipmentIsEquippedNetworkMessage& message) {
    Equipment().PutOn(message.EquipType, {message.GearType, message.RarityType});
  }
  void TakeOff(const EquipmentIsUnequippedNetworkMessage& message) { Equipment().TakeOff(message.EquipType); }

  EquipmentInventory& Equipment() {
    return *GetWorld().At<C_EquipmentInventory>(GetWorld().SingleEntity<C_HeroTag>()).EquipmentInventory;
  }
};

}  // namespace

void AddGearSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientGearGeneral, S_ClientGearMerge, S_ClientHeroEquipment>(world);
}

}  // namespace Varnholt::Client
