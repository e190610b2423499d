#include "App/Server/Offers/OfferStatus.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Shop/Offers.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Shop/ProductPurchases.h"
#include "Configs/Lookup.h"
#include "Configs/Shop/OfferConfig.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using enum OfferStatusType;
using Engine::Entity;

bool FollowsAnother(const OfferConfig& offer) {
  return FindFirst(offer.StartTriggersData, &OfferStartTriggerData::TriggerType,
                   OfferStartTriggerType::OfferFinished);
}

bool Follows(const OfferConfig& offer, const OfferConfig& ended) {
  return std::any_of(offer.StartTriggersData.begin(), offer.StartTriggersData.end(),
                     [&](const auto& trigger) {
                       return trigger.TriggerType == OfferStartTriggerType::OfferFinished &&
                              trigger.Value == ended.InternalId;
                     });
}

class S_ShopOffersFinishing final : public Engine::System {
 public:
  using After = Engine::Systems<S_ProductPurchase>;

 private:
  void OnUpdate() override {
    for (auto [offer, config, status] :
         GetWorld().Query<const C_OfferConfig, const C_OfferStatus>().With<C_OfferTag>()) {
      if (status.Status == Finished) continue;
      const bool isPointless = IsOfferSwitchedOff(GetWorld(), *config.Config);
      if (!isPointless && !HasEnded(offer)) continue;
      const bool waitsAgain = !isPointless && FollowsAnother(*config.Config);
      RequestOfferStatus(GetWorld(), offer, waitsAgain ? WaitingForStart : Finished);
    }
  }

  bool HasEnded(Entity offer) {
    return GetWorld().IsEnabled<C_PurchasedOfferTag>(offer) ||
           (GetWorld().IsEnabled<C_Cooldown>(offer) &&
            GetWorld().At<C_Cooldown>(offer).State == ProcessState::JustFinished);
  }
};

class S_ChangeShopOfferStatus final : public Engine::System {
 public:
  using After = Engine::Systems<S_ShopOffersFinishing>;

 private:
  void OnUpdate() override {
    for (auto [offer, request] : GetWorld().Query<const C_NewOfferStatus>().With<C_OfferTag>()) {
      const OfferStatusType wanted = request.NewStatusType;
      GetWorld().Enable<C_NewOfferStatus>(offer, false);
      if (wanted == InProgress) {
        Start(offer);
      } else if (wanted != None) {
        End(offer, wanted);
      }
    }
  }

  const OfferConfig& ConfigOf(Entity offer) { return *GetWorld().At<C_OfferConfig>(offer).Config; }
  OfferStatusType StatusOf(Entity offer) { return GetWorld().At<C_OfferStatus>(offer).Status; }

  void Start(Entity offer) {
    if (StatusOf(offer) == InProgress) return;
    const OfferConfig& config = ConfigOf(offer);
    if (IsOfferSwitchedOff(GetWorld(), config))
      return Change(offer, Finished, OfferStatusChangeReason::ConditionOff);
    GetWorld().At<C_Cooldown>(offer) = {.StartTime = GetClock().UtcNow(),
                                        .DurationInSeconds = config.DurationInSeconds()};
    GetWorld().Enable<C_Cooldown>(offer, config.DurationInSeconds() > 0);
    Change(offer, InProgress);
  }

  void End(Entity offer, OfferStatusType wanted) {
    if (StatusOf(offer) == Finished) return;
    GetWorld().At<C_Cooldown>(offer) = {.State = ProcessState::JustFinished};
    GetWorld().Enable<C_Cooldown>(offer, false);
    if (IsOfferSwitchedOff(GetWorld(), ConfigOf(offer))) {
      Change(offer, Finished, OfferStatusChangeReason::ConditionOff);
    } else {
      Change(offer, wanted);
    }
    for (auto [next, status] : GetWorld().Query<const C_OfferStatus>().With<C_OfferTag>()) {
      if (next != offer && status.Status == WaitingForStart && Follows(ConfigOf(next), ConfigOf(offer)))
        Start(next);
    }
  }

  void Change(Entity offer, OfferStatusType status,
              OfferStatusChangeReason reason = OfferStatusChangeReason::None) {
    const Engine::DateTime now = GetClock().UtcNow();
    GetWorld().At<C_OfferStatus>(offer) = {now, status};
    const DiContext& services = ServicesOf(GetWorld());
    SendToOtherSide(GetWorld(),
                    ResponseOfferChangedStatusNetworkMessage{
                        .InternalId = ConfigOf(offer).InternalId,
                        .Status = status,
                        .ChangeStatusTime = now,
                        .StartTime = status == InProgress ? GetWorld().At<C_Cooldown>(offer).StartTime
                                                          : Engine::DateTime(),
                        .StatusChangeReason = reason});
    services.Need<IStorageManager>().SaveData(offer);
  }
};

}  // namespace

void RequestOfferStatus(Engine::World& world, Entity offer, OfferStatusType status) {
  world.At<C_NewOfferStatus>(offer).NewStatusType = status;
  world.Enable<C_NewOfferStatus>(offer);
}

void AddOfferStatus(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ShopOffersFinishing, S_ChangeShopOfferStatus>(world);
  AddSystems<CleanupGroup, S_CleanUpOfferPurchasedTag>(world);
}

}  // namespace Varnholt::Server
