#include "App/Server/Deposits/DepositHealth.h"

#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/ResourceEvents.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// Keeps the health of deposits that never grow back. Of all others the client alone keeps count.
class S_DepositHealthPoints final : public S_MessageBase {
  void OnStartRunning() override { On(&S_DepositHealthPoints::TakeOver); }

  void TakeOver(const DepositHealthPointChangedNetworkMessage& message) {
    Engine::World& world = GetWorld();
    const DiContext& services = ServicesOf(world);
    const Engine::Entity deposit = services.Need<EntityRegistry>().GetEntity(message.EntityId);
    if (!world.Has<C_ResourceDepositTag>(deposit)) {
      return EngineLoggerUtils::Error("S_DepositHealthPoints", "Can not find deposit by id {}",
                                      message.EntityId);
    }
    world.At<C_HealthPoints>(deposit).HealthPoints = message.HealthPoints;
    world.At<C_ResourceDepositPartialDamage>(deposit).PartialDamage = message.PartialDamage;
    world.At<C_ResourceDepositRemainingResourceAmount>(deposit).Amount = message.RemainingResourceAmount;
    services.Need<IStorageManager>().SaveData(deposit);
    if (message.HealthPoints > 0) return;
    services.Need<EventManager>().Publish(FullyGatherNonRecoverableDepositEvent{
        message.EntityId, world.At<C_ResourceDepositConfig>(deposit).Config->Id});
  }
};

}  // namespace

void AddDepositHealth(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_DepositHealthPoints>(world);
}

}  // namespace Varnholt::Server
