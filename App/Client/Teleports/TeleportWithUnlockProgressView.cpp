/*
 * Turns the share of fulfilled unlock requirements into materials on a row of lamps. SetData
 * collects the requirements, listens to the lockable objects of the world and shows the first
 * count; each change then leads to a full recount. ShowLockState overrides the count when the
 * teleport itself opens.
 */
#include "App/Client/Teleports/TeleportWithUnlockProgressView.h"

#include <algorithm>

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "Configs/Teleports/TeleportConfig.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(TeleportWithUnlockProgressView, .Inherits<TeleportView>(), _indicators,
                        _accessDeniedMaterial, _accessGrantedMaterial);

namespace {

// Requirements of other types are logged and left out, so they do not count towards the total
// either.
std::vector<ItemAmount> FindObjectsToOpen(const TeleportConfig& config) {
  std::vector<ItemAmount> objects;
  for (const ItemAmount& requirement : GetRequirementsFromConfig(config.UnlockPrice)) {
    if (requirement.ItemType == ItemType::LockableObjectUnlocked) {
      objects.push_back(requirement);
    } else {
      EngineLoggerUtils::Error(
          "TeleportWithUnlockProgressView",
          "requirements in teleport config with id {} contains requirement with invalid type - {}",
          config.FullIdTag.ToString(), Engine::EnumName(requirement.ItemType));
    }
  }
  return objects;
}

}  // namespace

void TeleportWithUnlockProgressView::SetData(Engine::World& world, Engine::Entity teleport) {
  TeleportView::SetData(world, teleport);
  const std::vector<ItemAmount> requirements =
      FindObjectsToOpen(*world.At<C_TeleportConfig>(teleport).Config);
  auto& changes = ServicesOf(world).Need<ChangesManager>();
  // Listens to all lockable objects present, not just the required ones. That does no harm, as
  // ShowProgress recounts from the requirements. Each handler owns a copy of the list, because the
  // local one ends with this method.
  for (auto [object] : world.Query<>().With<C_LockableObjectTag>()) {
    _subscriptions += changes.SubscribeWithoutInvoke<C_LockableLockState_Unlocked>(
        object, [this, &world, requirements] { ShowProgress(world, requirements); });
  }
  ShowProgress(world, requirements);
}

void TeleportWithUnlockProgressView::ShowLockState(bool isUnlocked) {
  TeleportView::ShowLockState(isUnlocked);
  if (!isUnlocked) return;
  // Whatever opens from now on changes nothing here.
  _subscriptions.Clear();
  ShowShare(1, 1);
}

void TeleportWithUnlockProgressView::ShowProgress(Engine::World& world,
                                                  const std::vector<ItemAmount>& requirements) {
  const auto open = static_cast<size_t>(std::count_if(
      requirements.begin(), requirements.end(),
      [&](const ItemAmount& requirement) { return IsRequirementFulfilled(world, requirement, nullptr); }));
  // An empty list counts as 0 of 1, which leaves all lamps off. With a total of 0, the comparison
  // in ShowShare would turn them all on.
  ShowShare(open, std::max<size_t>(requirements.size(), 1));
}

void TeleportWithUnlockProgressView::ShowShare(size_t open, size_t all) {
  for (size_t i = 0; i < _indicators.size(); ++i) {
    // Compares open / all with (i + 1) / lamps, multiplied out to avoid rounding. With 3 lamps and
    // 2 of 4 objects open, 6 >= 4 lights the first, but 6 >= 8 fails for the second. With 3 open,
    // 9 >= 8 lights the second too.
    const bool isOn = open * _indicators.size() >= (i + 1) * all;
    _indicators[i]->SetMaterials({isOn ? _accessGrantedMaterial : _accessDeniedMaterial});
  }
}

}  // namespace Varnholt::Client
