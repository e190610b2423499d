#pragma once

#include <array>
#include <optional>

#include "Configs/Items/FullIdTag.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Maps/PlacementConfig.h"
#include "Configs/Scenarios/ScenarioConfig.h"
#include "Vocabulary/ColliderData.h"

namespace Varnholt::Common {

// What hexes, lockable objects and teleports share: they appear once requirements are met, and open for a
// price that the hero pays on a platform beside them.
struct LockableConfig : PlacementConfig {
  static const Engine::Record& Description();

  Common::FullIdTag FullIdTag;
  // The hex on which the platform stands.
  std::optional<HexCoords> UnlockerPlatformParentHex;
  ItemAmounts ShowRequirements;
  ItemAmounts UnlockPrice;
  ItemAmounts PlatformShowRequirements;
  ItemAmounts PlatformUnlockRequirements;
  ScenarioRef OnUnlockScenario;

  // Whether it is shown from the start.
  bool IsShown() const { return ShowRequirements.empty(); }
  bool IsLocked() const { return !UnlockPrice.empty(); }
  // Whether the hero pays for it. What opens for other things has no platform.
  bool HasPlatform() const;
  // What the platform waits for before it takes anything: also the land that the price names beside goods.
  ItemAmounts PlatformConditions() const;
  // All that has to be met or paid before it opens.
  std::array<const ItemAmounts*, 4> AllRequirements() const {
    return {&PlatformUnlockRequirements, &PlatformShowRequirements, &ShowRequirements, &UnlockPrice};
  }
};

// Where the platform stands before the object that it opens, and the price above the platform.
struct UnlockerPositionConfig {
  static const Engine::Record& Description();

  float DistanceFromCenterToPlatform = 0;
  glm::vec3 CanvasLocalPosition{0};
};

// The platform itself, and how fast a payment fills it.
struct UnlockerPlatformViewConfig {
  static const Engine::Record& Description();

  float Width = 1.52f;
  float Height = 0.97f;
  int StartFillingSpeed = 10;
  float FillingTickDuration = 0.1f;
  float FillingSpeedUpdateDuration = 0.5f;
};

// The area in which the hero stands to pay for what stands there.
ColliderData GetPlatformArea(const C_Transform& lockable, const UnlockerPositionConfig& position,
                             const UnlockerPlatformViewConfig& size);

}  // namespace Varnholt::Common
