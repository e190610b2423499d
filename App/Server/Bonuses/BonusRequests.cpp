#include "App/Server/Bonuses/BonusRequests.h"

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_NetworkMessagesToBonus final : public S_MessageBase {
  void OnCreate() override {
    On(&S_NetworkMessagesToBonus::Give);
    On(&S_NetworkMessagesToBonus::Take);
  }

  void Give(const AddBonusRequestNetworkMessage& request) {
    // A hero who left the game in a zone and comes back there enters it a second time.
    if (request.IsSavable) Bonuses().RemoveAllBonusesFromProducer(request.ProducerEntityId);
    const bool hasEnd = request.DurationInSeconds != 0;
    Bonuses().AddBonusToEntity(
        GetWorld().SingleEntity<C_HeroTag>(),
        {.BonusType = request.BonusType,
         .BonusFeatureType = request.BonusFeatureType,
         .BonusValue = request.Value,
         .BonusTargetTime =
             hasEnd ? GetClock().UtcNow().AddSeconds(request.DurationInSeconds) : Engine::DateTime(),
         .ProducerEntityId = request.ProducerEntityId,
         .IsSavable = request.IsSavable});
  }

  // Takes all bonuses of a place, of whatever kind.
  void Take(const RemoveAllBonusesForProducerRequestNetworkMessage& request) {
    Bonuses().RemoveAllBonusesFromProducer(request.ProducerEntityId);
  }

  BonusManager& Bonuses() const { return Service<BonusManager>(); }
};

}  // namespace

void AddBonusRequests(Engine::World& world) {
  AddSystems<PreLogicGroup, S_NetworkMessagesToBonus>(world);
}

}  // namespace Varnholt::Server
