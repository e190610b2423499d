#include "App/Client/Offers/OfferSync.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Shop/Offers.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/OfferObjects/OfferObjectConfig.h"
#include "Configs/Shop/OfferConfig.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_ClientReceiveOfferStatusChanged final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientReceiveOfferStatusChanged::TakeOver); }

  void TakeOver(const ResponseOfferChangedStatusNetworkMessage& message) {
    const Engine::Entity offer = FindOffer(GetWorld(), message.InternalId);
    if (!offer) return;
    GetWorld().At<C_OfferStatus>(offer) = {message.ChangeStatusTime, message.Status};
    if (message.Status == OfferStatusType::InProgress) {
      StartClock(offer, message.StartTime);
    } else {
      GetWorld().Enable<C_Cooldown>(offer, false);
    }
    Service<ChangesManager>().AppendChanges<C_OfferStatus>(offer);
  }

  void StartClock(Engine::Entity offer, Engine::DateTime start) {
    C_Cooldown& cooldown = GetWorld().At<C_Cooldown>(offer);
    const float duration = GetWorld().At<C_OfferConfig>(offer).Config->DurationInSeconds();
    cooldown = {.StartTime = start.IsSet() ? start : cooldown.StartTime,
                .DurationInSeconds = duration,
                .TimeLeftInSeconds = duration};
    if (duration > 0) GetWorld().Enable<C_Cooldown>(offer);
  }
};

// Shows and hides the things on the map that stand for an offer, as the offer begins and ends.
class S_OfferObjectChecker final : public Engine::System {
  void OnUpdate() override {
    for (auto [object, config] : GetWorld().Query<const C_OfferObjectConfig>()) {
      const Engine::Entity offer = FindOffer(GetWorld(), config.Config->OfferId);
      if (!offer) continue;
      const bool isRunning = GetWorld().At<C_OfferStatus>(offer).Status == OfferStatusType::InProgress;
      if (isRunning != GetWorld().IsEnabled<C_IsOfferActive>(object))
        GetWorld().Enable<C_IsOfferActive>(object, isRunning);
    }
  }
};

}  // namespace

void AddOfferSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientReceiveOfferStatusChanged, S_OfferObjectChecker>(world);
}

}  // namespace Varnholt::Client
