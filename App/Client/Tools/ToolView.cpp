/*
 * Keeps the hero's tools and their looks in step with his inventory. S_ToolUpgrade notices a new
 * tier, updates the tool's values, makes it the active tool and enables C_ToolUpgradeRequestedTag.
 * S_ToolsView answers that tag, or a missing view, by building the view for the current tier.
 * S_ToolChange turns the choice of the active tool into C_ActiveToolTag, and S_ToolsView shows
 * just the views whose tool has it enabled.
 */
#include "App/Client/Tools/ToolView.h"

#include <cmath>

#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"
#include "Engine/Motion/ParticleEmitter.h"
#include "Engine/Scene/ComponentClass.h"
#include "Settings/GameSettings.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ToolView, _trail, _full, _border);

void ToolView::PrepareView(const ToolViewSettings& colors) {
  _full->SetStartColors(colors.FullRandomFrom, colors.FullRandomTo);
  _border->SetStartColors(colors.BorderRandomFrom, colors.BorderRandomTo);
  _trail->SetColors(colors.StartTrail, colors.EndTrail);
}

void ToolView::SetTrailVisibility(bool isVisible) {
  _trail->SetEmitting(isVisible);
  // The sparks are started or stopped only when the value changes, so calling this repeatedly with
  // the same value doesn't start them over.
  if (std::exchange(_isTrailVisible, isVisible) == isVisible) return;
  for (Engine::ParticleEmitter* const sparks : {_full.Get(), _border.Get()})
    isVisible ? sparks->Play() : sparks->Stop();
}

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
      // There are two reasons to build: the tool has no view yet, or it has one of an earlier
      // tier.
      if (!world.Has<C_ToolView>(tool) || world.IsEnabled<C_ToolUpgradeRequestedTag>(tool))
        Attempt(tool, [&, tool = tool, type = type.ToolType, tier = level.Level] {
          BuildView(tool, type, tier, *hero->View);
        });
    }
    // Set in each update and not just on a change, so a view gets the right state whenever it was
    // built.
    for (auto [tool, holder] : world.Query<C_ToolView>())
      holder.View->Object().SetActive(world.IsEnabled<C_ActiveToolTag>(tool));
  }

  void BuildView(Entity tool, ToolType type, int tier, HeroView& hero) {
    const std::string key = GetToolAssetKey(type, tier);
    // Leaving here keeps the upgrade tag as it is, so the build is tried again in a later update,
    // once the skin and the assets are there.
    if (!hero.HasSkin() || !HasAssets(tool, {key})) return;
    const ToolViewSettings& colors =
        Services().Need<SettingsManager>().GetGameSettings().ToolsSettings.GetToolSettings(type, tier);
    ToolView* const view = Resources().Spawn<ToolView>(key, hero.ToolParent(), &Services());
    // Cleared whether or not the spawn succeeded. Otherwise a tool whose new view can't be made
    // would try again, and log the error, in each update.
    GetWorld().Enable<C_ToolUpgradeRequestedTag>(tool, false);
    C_ToolView* const old = GetWorld().Get<C_ToolView>(tool);
    if (!view && old) return EngineLoggerUtils::Error(Name(), "{} has no view: the old one stays", key);
    // Here there is no older view to fall back on, so the tool itself is marked.
    if (!view) return MarkInvalid(tool, key);
    view->PrepareView(colors);
    // The old view goes only now that the new one exists and has its colours, so a failed build
    // never leaves the tool without a look.
    if (old) Resources().Despawn(old->View);
    GetWorld().Add<C_ToolView>(tool, {view});
  }

  void OnDestroy() override {
    for (auto [tool, holder] : GetWorld().Query<C_ToolView>()) Resources().Despawn(holder.View);
  }
};

// Takes over a better tool that the server has given the hero.
class S_ToolUpgrade final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    const Inventory& inventory = *world.At<C_Inventory>(hero).Inventory;
    for (auto [tool, type, level] : world.Query<const C_ToolType, C_Level>().With<C_ToolTag>()) {
      const ToolConfig& config =
          ServicesOf(world).Need<ConfigManager>().GetGameConfig().ToolsConfig.GetTool(type.ToolType);
      // The cast relies on ToolType and ItemType having the same values for the same tool.
      const int tier =
          config.ClampTier(inventory.GetLastObtainedItemTier(static_cast<ItemType>(type.ToolType)));
      // Any difference counts, not only a higher tier. Without this check the tool would be made
      // the active one again in each update, whatever else had been chosen.
      if (level.Level == tier) continue;
      level.Level = tier;
      Strengthen(tool, *config.GetTierConfig(tier));
      // The tool that changed goes into the hero's hand, even if he held another. If several
      // change in one update, the last one visited stays.
      C_HeroActiveTool& active = world.At<C_HeroActiveTool>(hero);
      active.E_activeTool = tool;
      active.ToolChangedFlag = true;
      ServicesOf(world).Need<ChangesManager>().AppendChanges<C_HeroActiveTool>(hero);
    }
  }

  void Strengthen(Entity tool, const ToolTierConfig& tier) {
    Engine::World& world = GetWorld();
    C_ToolDamage& damage = world.At<C_ToolDamage>(tool);
    // Rounds to the nearest whole number, where the cast alone would cut 12.9 down to 12. In the
    // default rounding mode halves go to the even number: 12.5 gives 12 and 13.5 gives 14.
    damage.Base = static_cast<int>(std::nearbyint(tier.Damage));
    // Only the base is written here. The flag on each of the two values, with the dirty tag on the
    // tool, marks them for a new calculation.
    damage.IsNeedRecalculate = true;
    C_InteractionSpeed& speed = world.At<C_InteractionSpeed>(tool);
    speed.Base = tier.SwingAnimationSpeedMultiplier;
    speed.IsNeedRecalculate = true;
    world.Enable<C_CalculatableValueDirtyTag>(tool);
    world.Enable<C_ToolUpgradeRequestedTag>(tool);
    // The tool may still wait for the look of the tier before.
    world.Enable<C_WaitViewTag>(tool, false);
  }
};

// Marks the one tool that the hero is to hold. While he gathers twice as much, that is the universal one,
// whatever he strikes with it.
class S_ToolChange final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity universal = world.SingleEntity<C_DoubleGatherFeature>();
    // The universal tool must also carry the tag that the loop below switches. If it were chosen
    // without it, the loop would disable all the others and enable none.
    const bool isDouble =
        world.At<C_DoubleGatherFeature>(universal).IsActive && world.Has<C_ActiveToolTag>(universal);
    const Entity active = isDouble ? universal : world.Single<C_HeroActiveTool>().E_activeTool;
    // This has to reach tools whose tag is disabled too, or a tool once put away could never be
    // taken up again.
    for (auto [tool] : world.Query<>().Present<C_ActiveToolTag>())
      world.Enable<C_ActiveToolTag>(tool, tool == active);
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
