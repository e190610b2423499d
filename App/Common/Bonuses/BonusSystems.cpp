/*
 * Clears up after destroyed bonuses and destroyed owners. It relies on a destroyed entity keeping
 * its C_ParentId, C_ProducerId or CS_Bonuses until they are removed, while its ordinary tags are
 * gone, so a missing cleanup tag marks it as destroyed. One system takes such bonuses off their
 * owners' lists, the other ends the lists of such owners.
 */
#include "App/Common/Bonuses/BonusSystems.h"

#include "App/Common/Components/Bonuses.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

// Lets a destroyed bonus disappear.
void Release(Engine::World& world, Engine::Entity bonus) {
  world.Remove<C_ParentId>(bonus);
  world.Remove<C_ProducerId>(bonus);
}

// Takes destroyed bonuses off their owners' lists.
class S_CleanupBonus final : public Engine::System {
  void OnCreate() override { _registry = &ServicesOf(GetWorld()).Need<EntityRegistry>(); }

  void OnUpdate() override {
    for (auto [bonus, parent] :
         GetWorld().Query<const C_ParentId>().With<C_ProducerId>().None<C_BonusCleanupTag>()) {
      TakeOff(bonus, parent.ParentId);
      Release(GetWorld(), bonus);
    }
  }

  // An owner that has no list any more needs nothing. Otherwise one entry should go, and the error
  // is logged only when none was found.
  void TakeOff(Engine::Entity bonus, int ownerId) {
    auto* const bonuses = GetWorld().Get<CS_Bonuses>(_registry->GetEntity(ownerId));
    if (!bonuses || std::erase_if(*bonuses, [&](const CS_Bonuses& b) { return b.Bonus == bonus; })) return;
    EngineLoggerUtils::Error("S_CleanupBonus", "Bonus with parent id {} already not in parent bonus buffer",
                             ownerId);
  }

  EntityRegistry* _registry = nullptr;
};

// The bonuses of a destroyed owner go with it.
class S_CleanupBonusBuffer final : public Engine::System {
  void OnUpdate() override {
    for (auto [owner, bonuses] : GetWorld().Query<CS_Bonuses>().None<C_BonusesCleanupTag>()) {
      for (const CS_Bonuses& entry : bonuses) {
        // Released first, so that S_CleanupBonus does not later look for this bonus in a list that
        // is gone.
        Release(GetWorld(), entry.Bonus);
        GetWorld().Destroy(entry.Bonus);
      }
      GetWorld().Remove<CS_Bonuses>(owner);
    }
  }
};

}  // namespace

void AddBonusSystems(Engine::World& world) {
  AddSystems<CleanupGroup, S_CleanupBonus, S_CleanupBonusBuffer>(world);
}

}  // namespace Varnholt::Common
