#include "App/Client/Lockables/BuildUnlockers.h"

#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

class S_BuildHexes;

namespace {

class S_BuildUnlockers final : public S_BuildViews<C_UnlockerView, C_UnlockerTag> {
 public:
  using After = Engine::Systems<S_BuildHexes>;

 private:
  void Build(Engine::Entity unlocker) override {
    Engine::World& world = GetWorld();
    const Engine::Entity lockable = world.At<C_LockableLink>(unlocker).Entity;
    if (world.Has<C_HiddenUnlocker>(unlocker) || !world.Has<C_LockableShowState_Shown>(lockable)) return;
    UnlockerView* const view = Spawn(unlocker, "UnlockerView", MapViewKind::UnlockerPanels);
    if (!view) return;
    view->SetAndBindData(
        world.At<C_Transform>(unlocker), world.At<C_UnlockerPositionConfig>(unlocker).UnlockerPositionConfig,
        *world.At<C_Inventory>(unlocker).Inventory, world.At<CS_UnlockRequirements>(lockable));
    view->SetLocked(world.Has<C_LockableLockState_Locked>(unlocker));
    FinishAppearing(unlocker);
    world.Enable<CS_InteractableColliders>(unlocker);
    Services().Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(unlocker);
  }
};

class S_UnlockerViewCleanup final : public Engine::System {
  void OnUpdate() override {
    for (auto [gone, holder] : GetWorld().Query<const C_UnlockerView>().None<C_UnlockerTag>()) {
      holder.View->Leave();
      GetWorld().Remove<C_UnlockerView>(gone);
    }
  }
};

}  // namespace

void AddUnlockerViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildUnlockers>(world);
}

void AddUnlockerViewCleanup(Engine::World& world) {
  AddSystems<CleanupGroup, S_UnlockerViewCleanup>(world);
}

}  // namespace Varnholt::Client
