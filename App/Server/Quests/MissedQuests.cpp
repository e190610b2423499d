#include "App/Server/Quests/MissedQuests.h"

#include <algorithm>

#include "App/Common/Components/Lockables.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Server/Lockables/ServerLockableManager.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Quests/QuestTreeConfig.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

std::vector<const IQuestPhaseConfig*> FindPhasesBehind(Engine::World& world, Engine::Entity activeQuest) {
  std::vector<const IQuestPhaseConfig*> phases;
  const QuestTreeConfig& tree = *world.Single<C_QuestTreeConfig>().Config;
  const bool isDone = world.At<C_QuestState>(activeQuest).State >= QuestState::Completed;
  for (const QuestConfig* const quest :
       FindDoneQuests(tree, world.At<C_QuestLocator>(activeQuest).Locator, isDone))
    AddPhases(phases, quest->Phases, quest->Phases.size());
  return phases;
}

// The locked thing that the phase asks to open. Null when this map has none, or it is open.
Engine::Entity FindClosed(Engine::World& world, const IQuestPhaseConfig& phase) {
  const FullIdTag* const lockable = phase.ToOpen();
  return lockable ? FindObjectByFullIdTag<C_LockableLockState_Locked>(world, *lockable) : Engine::Entity();
}

void Open(Engine::World& world, Engine::Entity closed) {
  auto& lockables = ServicesOf(world).Need<ServerLockableManager>();
  if (world.Has<C_LockableShowState_Hidden>(closed)) lockables.Show(closed);
  lockables.Unlock(closed);
  // What the thing gives when it opens belongs into the same save.
  ServicesOf(world).Need<ServerTransactionManager>().ApplyTransactions();
}

bool IsStillAskedFor(Engine::World& world, ItemType type) {
  for (auto [closed, prices] :
       world.Query<const CS_UnlockRequirements>().With<C_LockableLockState_Locked>()) {
    const auto isOfType = [type](const auto& price) { return price.Requirement.ItemType == type; };
    if (std::ranges::any_of(prices, isOfType)) return true;
  }
  return false;
}

// Missing tools are made up for in SettleHero.
void BringWhatHeLacks(Engine::World& world, const ItemAmountSerializable& made) {
  const int missing = made.Amount - GetHeroInventory(world).GetItemAmount(made.ItemType);
  if (missing <= 0 || !StaticCaches::IsItem(StaticCaches::ResourceItems, made.ItemType) ||
      !IsStillAskedFor(world, made.ItemType))
    return;
  ServicesOf(world).Need<ServerTransactionManager>().ApplyTransactionImmediate(
      Transaction::Gain({made.ItemType, missing}));
}

}  // namespace

void MakeUpForMissedQuests(Engine::World& world, Engine::Entity activeQuest) {
  bool hasMissedOne = false;
  for (const IQuestPhaseConfig* const phase : FindPhasesBehind(world, activeQuest)) {
    if (const Engine::Entity closed = FindClosed(world, *phase)) {
      Open(world, closed);
      hasMissedOne = true;
    } else if (const auto* const made = dynamic_cast<const HasResourceQuestPhaseConfig*>(phase);
               made && hasMissedOne) {
      BringWhatHeLacks(world, made->Resource);
    }
  }
}

}  // namespace Varnholt::Server
