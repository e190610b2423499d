#include "App/Client/Tools/ToolView.h"

#include <cmath>

#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ToolView, _trail);

namespace {

using Engine::Entity;

// Each tool has its view on the hero all the time; only the one in use is active. A better tool keeps the old
// look until the new one is there.
class S_ToolsView final : public ViewBuilder {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const C_HeroView* const hero = world.TrySingle<C_HeroView>();
    if (!hero) return;
    const auto tools =
        world.Query<const C_ToolType, const C_Level>().With<C_ToolTag>().None<C_InvalidViewTag>();
    for (auto [tool, type, level] : tools) {
      if (!world.Has<C_ToolView>(tool) || world.IsEnabled<C_ToolUpgradeRequestedTag>(tool))
        BuildView(tool, GetToolAssetKey(type.ToolType, level.Level), *hero->View);
      if (C_ToolView* const view = world.Get<C_ToolView>(tool))
        view->View->Object().SetActive(world.IsEnabled<C_ActiveToolTag>(tool));
    }
  }

  void BuildView(Entity tool, const std::string& key, HeroView& hero) {
    if (!hero.HasSkin() || !HasAssets(tool, {key})) return;
    ToolView* const view = Resources().Spawn<ToolView>(key, hero.ToolParent(), &Services());
    GetWorld().Enable<C_ToolUpgradeRequestedTag>(tool, false);
    C_ToolView* const old = GetWorld().Get<C_ToolView>(tool);
    if (!view && old) return EngineLoggerUtils::Error(Name(), "{} has no view: the old one stays", key);
    if (!view) return MarkInvalid(tool, key);
    view->SetTrailVisibility(false);
    if (old) Resources().Despawn(old->View);
    GetWorld().Add<C_ToolView>(tool, {view});
  }

  void OnDestroy() override {
    for (auto [tool, holder] : GetWorld().Query<C_ToolView>()) Resources().Despawn(holder.View);
  }
};

// The server has given the hero a better tool.
class S_ToolUpgrade final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    const Inventory& inventory = *world.At<C_Inventory>(hero).Inventory;
    for (auto [tool, type, level] : world.Query<const C_ToolType, C_Level>().With<C_ToolTag>()) {
      const ToolConfig& config =
          ServicesOf(world).Need<ConfigManager>()->GetGameConfig().ToolsConfig.GetTool(type.ToolType);
      const int tier =
          config.ClampTier(inventory.GetLastObtainedItemTier(static_cast<ItemType>(type.ToolType)));
      if (level.Level == tier) continue;
      level.Level = tier;
      Strengthen(tool, *config.GetTierConfig(tier));
      C_HeroActiveTool& active = world.At<C_HeroActiveTool>(hero);
      active.E_activeTool = tool;
      active.ToolChangedFlag = true;
      ServicesOf(world).Need<ChangesManager>()->AppendChanges<C_HeroActiveTool>(hero);
    }
  }

  void Strengthen(Entity tool, const ToolTierConfig& tier) {
    Engine::World& world = GetWorld();
    C_ToolDamage& damage = world.At<C_ToolDamage>(tool);
    damage.Base = static_cast<int>(std::nearbyint(tier.Damage));
    damage.IsNeedRecalculate = true;
    C_InteractionSpeed& speed = world.At<C_InteractionSpeed>(tool);
    speed.Base = tier.SwingAnimationSpeedMultiplier;
    speed.IsNeedRecalculate = true;
    world.Enable<C_CalculatableValueDirtyTag>(tool);
    world.Enable<C_ToolUpgradeRequestedTag>(tool);
    // It may still wait for the look of the tier before.
    world.Enable<C_WaitViewTag>(tool, false);
  }
};

// Marks the one tool that the hero is to hold.
class S_ToolChange final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity active = world.At<C_HeroActiveTool>(world.SingleEntity<C_HeroTag>()).E_activeTool;
    for (auto [tool] : world.Query<>().With<C_ToolTag>()) world.Enable<C_ActiveToolTag>(tool, tool == active);
  }
};

}  // namespace

void AddToolViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_ToolsView>(world);
}

void AddToolSystems(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ToolUpgrade>(world);
  AddSystems<PostLogicGroup, S_ToolChange>(world);
}

}  // namespace Varnholt::Client
