#include "App/Server/MapObjects/MapObjectRequests.h"

#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Scenarios/ScenarioStates.h"
#include "Configs/InteractionButtons/InteractionButtonConfig.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

Engine::Entity FindEntity(Engine::World& world, int id) {
  return ServicesOf(world).Get<EntityRegistry>()->GetEntity(id);
}

class S_UpdateObjectPosition final : public S_MessageBase {
  void OnCreate() override { On(&S_UpdateObjectPosition::Move); }

  void Move(const ChangeObjectPositionNetworkMessage& message) {
    const Engine::Entity object = FindEntity(GetWorld(), message.EntityId);
    if (!GetWorld().Has<C_SynchronizedPositionTag>(object)) {
      EngineLoggerUtils::Warning(Name(), "Can not synchronize entity without C_SynchronizedPositionTag");
    } else if (C_Transform* const transform = GetWorld().Get<C_Transform>(object)) {
      transform->Position = message.Position;
    } else {
      EngineLoggerUtils::Warning(Name(), "Can not synchronize entity without C_Transform");
    }
  }
};

class S_InteractionButton final : public S_MessageBase {
  void OnCreate() override { On(&S_InteractionButton::Use); }

  void Use(const RequestInteractionWithButtonNetworkMessage& request) {
    const Engine::Entity button = FindEntity(GetWorld(), request.EntityId);
    C_InteractionButtonData* const data = GetWorld().Get<C_InteractionButtonData>(button);
    if (!data) {
      EngineLoggerUtils::Error(Name(), "{} is no button", request.EntityId);
    } else if (data->IsUsed) {
      EngineLoggerUtils::Error(Name(), "try interaction with already used interaction button");
    } else {
      data->IsUsed = true;
      Service<IStorageManager>().SaveData(button);
      // The scene may have to wait for another one. The server remembers it, because the button cannot be
      // used again.
      const ScenarioRef& scenario = GetWorld().At<C_InteractionButtonConfig>(button).Config->Scenario;
      if (scenario) ListStartedScenario(GetWorld(), scenario->Id);
    }
  }
};

}  // namespace

void AddMapObjectRequests(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_InteractionButton>(world);
  AddSystems<PostLogicGroup, S_UpdateObjectPosition>(world);
}

}  // namespace Varnholt::Server
