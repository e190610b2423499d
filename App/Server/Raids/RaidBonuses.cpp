#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Bonuses/ServerBonusManager.h"
#include "App/Server/Raids/RaidRules.h"
#include "App/Server/Raids/RaidSystem.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Raids/RaidsConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

class S_RaidBonusPurchase final : public RaidSystem {
  void OnStartRunning() override {
    if (IsOnRaid()) On(&S_RaidBonusPurchase::Buy);
  }

  void Buy(const RequestPurchaseRaidBonusNetworkMessage& request) {
    const std::string type = Engine::EnumName(request.BonusType);
    if (request.BonusType == BonusType::None)
      return EngineLoggerUtils::Error(Name(), "Try purchase bonus with type None");
    const Engine::Entity hero = GetWorld().SingleEntity<C_HeroTag>();
    auto& bonuses = Service<ServerBonusManager>();
    if (bonuses.IsFeaturedBonusActivated(BonusFeatureType::Raid, request.BonusType, hero))
      return EngineLoggerUtils::Error(Name(), "Try purchase already activated bonus with type {}", type);
    const RaidBonusConfig* const offer = Config().GetBonusByBonusType(request.BonusType);
    if (!offer) return EngineLoggerUtils::Error(Name(), "Can not find raid bonus config for type {}", type);

    if (!request.IsUseAds && !Take(offer->Price.ToItemAmount()))
      return Send(ResponsePurchaseRaidBonusNetworkMessage{request.BonusType, false});
    BonusCreationData bonus =
        BonusCreationData::From(offer->Bonus, BonusFeatureType::Raid, GetClock().UtcNow());
    bonus.ProducerEntityId = GetWorld().At<C_EntityId>(Raids()).EntityId;
    bonuses.AddBonusToEntity(hero, bonus);
    Remember(request.BonusType,
             request.IsUseAds ? AdsRewardGettingType::Ads : AdsRewardGettingType::Currency);
    Save();
    Send(ResponsePurchaseRaidBonusNetworkMessage{request.BonusType, true});
  }

  // Remembers how the bonus was obtained, for the report at the end of the raid.
  void Remember(BonusType type, AdsRewardGettingType gettingType) {
    static const std::map<BonusType, AdsRewardGettingType C_RaidBonuses::*> fields{
        {BonusType::SwordDamage, &C_RaidBonuses::HasDamageBonus},
        {BonusType::MaxHP_Absolute, &C_RaidBonuses::HasHpBonus},
        {BonusType::HPRegeneration, &C_RaidBonuses::HasRegenBonus}};
    const auto field = fields.find(type);
    if (field != fields.end()) GetWorld().At<C_RaidBonuses>(Raids()).*field->second = gettingType;
  }
};

}  // namespace

void AddRaidBonuses(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_RaidBonusPurchase>(world);
}

}  // namespace Varnholt::Server
