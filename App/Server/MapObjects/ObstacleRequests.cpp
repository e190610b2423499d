#include "App/Server/MapObjects/ObstacleRequests.h"

#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Rules/ObstacleRules.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/MapObjects/MapObjectsChangesManager.h"
#include "App/Server/MapObjects/PlacedObjects.h"
#include "App/Server/MapObjects/TurnOffRules.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using Engine::Entity;

class S_ServerObstacle final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ServerObstacle::Move);
    On(&S_ServerObstacle::MoveOnOtherMap);
  }

  void Move(const ChangeObstacleTransformNetworkMessage& message) {
    Engine::World& world = GetWorld();
    const Entity obstacle = Service<EntityRegistry>().GetEntity(message.EntityId);
    if (!world.Has<C_ObstacleTag>(obstacle) && !world.Has<C_StateableObstacleTag>(obstacle)) {
      return EngineLoggerUtils::Error(
          "S_ServerObstacles", "entity with id {} is not Obstacle or StateableObstacle", message.EntityId);
    }
    if (world.At<C_ObstacleTransformIdx>(obstacle).Index == message.TransformIdx) return;
    if (MoveObstacle(world, obstacle, message.TransformIdx)) Service<IStorageManager>().SaveData(obstacle);
  }

  void MoveOnOtherMap(const RequestMapObjectChangePositionNetworkMessage& request) {
    const ObjectType type = request.ObjectFullIdTag.ObjectType;
    if (type != ObjectType::Obstacle && type != ObjectType::StateableObstacle) return;
    ServicesOf(GetWorld())
        .Need<MapObjectsChangesManager>()
        .ChangePosition(request.ObjectFullIdTag, request.NewPositionIndex);
  }
};

class S_StateableObstacleState final : public S_MessageBase {
  void OnCreate() override { On(&S_StateableObstacleState::Change); }

  void Change(const ChangeStateableObstacleStateNetworkMessage& request) {
    const bool isHere = request.FullIdTag.MapId == GetWorld().Single<C_CurrentMapConfig>().MapConfig->Id;
    isHere ? ChangeHere(request) : ChangeOnOtherMap(request);
  }

  void ChangeHere(const ChangeStateableObstacleStateNetworkMessage& request) {
    Engine::World& world = GetWorld();
    const Entity obstacle = FindObjectByFullIdTag<C_StateableObstacleTag>(world, request.FullIdTag);
    if (!obstacle || !IsPossible(*world.At<C_StateableObstacleTypeConfig>(obstacle).TypeConfig, request))
      return;
    SetObstacleState(world, obstacle, request.StateIdx);
    Send(request);
    Service<IStorageManager>().SaveData(obstacle);
  }

  void ChangeOnOtherMap(const ChangeStateableObstacleStateNetworkMessage& request) {
    const GameConfig& game = Service<ConfigManager>().GetGameConfig();
    const FullIdTag& tag = request.FullIdTag;
    const StateableObstacleConfig* const config =
        FindFirst(game.GetMapConfig(tag.MapId).StateableObstacles, &StateableObstacleConfig::FullIdTag, tag);
    if (!config) return EngineLoggerUtils::Error(Tag, "There is no obstacle [{}]", tag.ToString());
    if (!IsPossible(game.GameObjectConfigs.GetStateableObstacleTypeConfig(config->Type), request)) return;

    auto& storage = Service<StorageManager>();
    StateableObstacleSerializable record = FindRecord(storage, *config);
    // The obstacle was turned off for good.
    if (record.StateIdx < 0) return;
    record.StateIdx = static_cast<int16_t>(request.StateIdx);
    storage.Save(record);
  }

  static bool IsPossible(const StateableObstacleTypeConfig& type,
                         const ChangeStateableObstacleStateNetworkMessage& request) {
    if (HasState(type, request.StateIdx)) return true;
    EngineLoggerUtils::Error(Tag, "Requested stateidx=[{}], but object [{}] has only [{}]", request.StateIdx,
                             request.FullIdTag.ToString(), type.States.size());
    return false;
  }

  static constexpr std::string_view Tag = "ServerStateableObstacleState";
};

class S_TurnoffMapObject final : public S_MessageBase {
  void OnCreate() override { On(&S_TurnoffMapObject::TurnOff); }

  void TurnOff(const RequestTurnOffMapObjectNetworkMessage& request) {
    TurnOffMapObject(GetWorld(), request.ObjectFullIdTag, GetTurnOffRules());
  }

  // Some doors are of no more use once they are open.
  void OnUpdate() override {
    HandleMessages();
    for (auto [open, tag] :
         GetWorld().Query<const C_FullIdTag>().With<C_LockableLockState_Unlocked, C_TurnOffOnUnlock>()) {
      GetWorld().Remove<C_TurnOffOnUnlock>(open);
      TurnOffMapObject(GetWorld(), tag.FullIdTag, GetTurnOffRules());
    }
  }
};

}  // namespace

void AddObstacleRequests(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ServerObstacle, S_StateableObstacleState, S_TurnoffMapObject>(world);
}

}  // namespace Varnholt::Server
