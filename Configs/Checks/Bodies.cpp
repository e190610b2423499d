#include "Configs/Checks/Bodies.h"

#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Monsters/MonsterType.h"

namespace Varnholt::Common {

Bodies BodiesOf(const GameConfig& config, const ResourceDepositConfig& object) {
  return {config.GameObjectConfigs.GetResourceDepositType(object.Type).ColliderData};
}
Bodies BodiesOf(const GameConfig&, const DecorObjectConfig&) {
  return {};
}
Bodies BodiesOf(const GameConfig& config, const WorkbenchConfig& object) {
  return config.GameObjectConfigs.GetWorkbenchTypeConfig(object.ToolType).Colliders;
}
Bodies BodiesOf(const GameConfig& config, const ConverterConfig& object) {
  return config.GameObjectConfigs.GetConverterTypeConfig(object.ConverterType).Colliders;
}
Bodies BodiesOf(const GameConfig& config, const ContractProviderConfig& object) {
  return config.GameObjectConfigs.GetContractProviderTypeConfig(object.ContractProviderType).Colliders;
}
Bodies BodiesOf(const GameConfig& config, const MonsterConfig& object) {
  Need(config.UnitsTypeConfigs.GetMonsterTypeConfigByType(object.Type),
       "Monster type config for type={} not found", object.Type);
  return {};
}
Bodies BodiesOf(const GameConfig& config, const ObstacleConfig& object) {
  return config.GameObjectConfigs.GetObstacleTypeConfig(object.Type).Colliders;
}
Bodies BodiesOf(const GameConfig& config, const StateableObstacleConfig& object) {
  const StateableObstacleTypeConfig& type =
      config.GameObjectConfigs.GetStateableObstacleTypeConfig(object.Type);
  if (type.States.empty()) throw VarnholtException("Stateable obstacles need at least one state");
  return type.Colliders;
}
Bodies BodiesOf(const GameConfig& config, const OfferObjectConfig& object) {
  return config.GameObjectConfigs.GetOfferObjectTypeConfig(object.Type).Colliders;
}
Bodies BodiesOf(const GameConfig& config, const MapChestConfig&) {
  if (config.GameObjectConfigs.Chest.Colliders.empty()) throw VarnholtException("Chests have no colliders");
  return config.GameObjectConfigs.Chest.Colliders;
}
Bodies BodiesOf(const GameConfig& config, const LockableObjectConfig& object) {
  if (object.MonsterSpawner) BodiesOf(config, object.MonsterSpawner->MonsterConfig);
  return config.GameObjectConfigs.GetLockableObjectTypeConfig(object.Type).Colliders;
}
Bodies BodiesOf(const GameConfig& config, const TeleportConfig& object) {
  return config.GameObjectConfigs.GetTeleportTypeConfig(object.Type).Colliders;
}
Bodies BodiesOf(const GameConfig& config, const InteractionButtonConfig& object) {
  return config.GameObjectConfigs.GetInteractionButtonConfig(object.Type).Colliders;
}

}  // namespace Varnholt::Common
