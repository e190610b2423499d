#include "App/Server/Lockables/ServerLockableManager.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/LockableEvents.h"
#include "App/Common/Hexes/LeaveHex.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Server/Scenarios/ScenarioStates.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/LockableObjects/LockableObjectConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

void ServerLockableManager::Show(Engine::Entity lockable) {
  _world->Remove<C_LockableShowState_Hidden>(lockable);
  _world->Remove<C_ShowTrackTag>(lockable);
  _world->Add<C_LockableShowState_Shown>(lockable);
  const DiContext& services = ServicesOf(*_world);
  services.Need<IStorageManager>().SaveData(lockable);
  SendToOtherSide(*_world, LockableShowNetworkMessage{_world->At<C_EntityId>(lockable).EntityId});
  if (_world->Has<C_LockableLockState_Unlocked>(lockable)) WatchThoseThatWaitFor(lockable);
}

void ServerLockableManager::Unlock(Engine::Entity lockable) {
  if (!_world->Has<C_LockableLockState_Locked>(lockable)) return;
  const DiContext& services = ServicesOf(*_world);
  if (const Engine::Entity platform = DetachUnlocker(*_world, lockable)) {
    services.Need<IStorageManager>().DeleteEntity(platform);
    _world->Add<C_RemoveTag>(platform);
  }
  _world->Remove<C_LockableLockState_Locked>(lockable);
  _world->Remove<C_UnlockTrackTag>(lockable);
  _world->Add<C_LockableLockState_Unlocked>(lockable);
  Reward(lockable);
  services.Need<IStorageManager>().SaveData(lockable);
  SendToOtherSide(*_world, LockableUnlockNetworkMessage{_world->At<C_EntityId>(lockable).EntityId});
  WatchThoseThatWaitFor(lockable);
  if (const C_FullIdTag* const tag = _world->Get<C_FullIdTag>(lockable)) {
    services.Need<EventManager>().Publish(UnlockLockableEvent{tag->FullIdTag});
  }
}

void ServerLockableManager::Reward(Engine::Entity lockable) {
  const auto give = [this](const ItemAmount& item) {
    ServicesOf(*_world).Need<ServerTransactionManager>().AddTransaction(Transaction::Gain(item));
  };
  if (const auto* const hex = _world->Get<C_HexConfig>(lockable)) {
    const std::string& token = hex->HexConfig->OnUnlockHexToken;
    if (!token.empty()) give({ItemType::Token, TokenRegistry::GetIntToken(token)});
    if (const ScenarioRef& scenario = hex->HexConfig->OnUnlockScenario)
      ListStartedScenario(*_world, scenario->Id);
  } else if (const auto* const object = _world->Get<C_LockableObjectConfig>(lockable)) {
    for (const ItemAmountSerializable& reward : object->Config->RewardsOnUnlock) give(ToRewardItem(reward));
    if (const ScenarioRef& scenario = object->Config->OnUnlockScenario)
      ListStartedScenario(*_world, scenario->Id);
  }
}

void ServerLockableManager::WatchThoseThatWaitFor(Engine::Entity opened) {
  const auto watchHidden = [this](Engine::Entity hidden) {
    if (_world->Has<C_LockableShowState_Hidden>(hidden)) _world->Add<C_ShowTrackTag>(hidden);
  };
  if (const auto* const children = _world->Get<CS_ChildrenForShow>(opened)) {
    for (const CS_ChildrenForShow& child : *children) watchHidden(child.ChildForShow);
  }
  if (const auto* const deposits = _world->Get<CS_DepositForGeneratorEntities>(opened)) {
    for (const CS_DepositForGeneratorEntities& deposit : *deposits) watchHidden(deposit.E_deposit);
  }
  if (const auto* const children = _world->Get<CS_ChildrenForUnlock>(opened)) {
    for (const CS_ChildrenForUnlock& child : *children) {
      if (_world->Has<C_LockableLockState_Locked>(child.ChildForUnlock)) {
        _world->Add<C_UnlockTrackTag>(child.ChildForUnlock);
      }
    }
  }
}

}  // namespace Varnholt::Server
