#include "App/Server/DoubleGather/DoubleGather.h"

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Values.h"
#include "App/Common/DoubleGather/DoubleGatherRules.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_DoubleGather final : public S_MessageBase {
  void OnCreate() override { On(&S_DoubleGather::Start); }

  void OnUpdate() override {
    HandleMessages();
    if (Feature().IsAvailable || !HasToken(GetWorld(), GetDoubleGatherConfig(GetWorld()).EnableToken)) return;
    Feature().IsAvailable = true;
    Send(EnableDoubleGatherNetworkMessage{});
    Save();
  }

  void Start(const DoubleGatherRequestNetworkMessage& request) {
    if (!Feature().IsAvailable) return;
    if (Feature().IsActive) {
      return EngineLoggerUtils::Error("DoubleGather",
                                      "Try activate double gather bonus when its already active");
    }
    switch (request.PurchaseType) {
      case PurchaseType::Advertising: return StartByAds();
      case PurchaseType::HardCurrency: return StartByCurrency();
      default: break;
    }
  }

  void StartByAds() {
    if (GetDoubleGatherAdsTime(GetWorld()).IsSet()) {
      return EngineLoggerUtils::Error(
          Name(), "Try start double gather bonus with ads before ads bonus start be available");
    }
    Feature().LastAdsTime = GetClock().UtcNow();
    Activate(PurchaseType::Advertising);
  }

  void StartByCurrency() {
    const ItemAmount price =
        Service<ConfigManager>().GetGameConfig().CommonPrices.AdsSkipPrice.ToItemAmount();
    if (Service<ServerTransactionManager>().Take({price})) return Activate(PurchaseType::HardCurrency);
    EngineLoggerUtils::Error(Name(), "Not enough HardCurrency [{}] for buying Double Gather bonus [{}]",
                             GetHeroInventory(GetWorld()).GetItemAmount(price.ItemType), price.Amount);
  }

  void Activate(PurchaseType paidWith) {
    const Engine::Entity feature = GetWorld().SingleEntity<C_DoubleGatherFeature>();
    const auto seconds = static_cast<double>(GetWorld().At<C_Duration>(feature).Value);
    Service<BonusManager>().AddBonusToEntity(
        GetWorld().SingleEntity<C_HeroTag>(),
        {.BonusType = BonusType::GatherRewardMultiplier,
         .BonusFeatureType = BonusFeatureType::DoubleGather,
         .BonusValue = GetDoubleGatherConfig(GetWorld()).BonusConfig.BonusValue,
         .BonusTargetTime = GetClock().UtcNow().AddSeconds(seconds)});
    Send(ActivateDoubleGatherNetworkMessage{paidWith});
    Save();
  }

  C_DoubleGatherFeature& Feature() const { return GetWorld().Single<C_DoubleGatherFeature>(); }
  void Save() const { Service<IStorageManager>().SaveData(GetWorld().SingleEntity<C_DoubleGatherFeature>()); }
};

}  // namespace

void AddDoubleGather(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_DoubleGather>(world);
}

}  // namespace Varnholt::Server
