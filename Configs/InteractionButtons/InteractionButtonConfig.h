#pragma once

#include <string>

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Items/FullIdTag.h"
#include "Configs/Maps/PlacementConfig.h"
#include "Configs/Scenarios/ScenarioConfig.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(InteractionButtonType, ComputerButton_1 = 0);

struct InteractionButtonTypeConfig : CollidersConfig {
  static const Engine::Record& Description();
  // The text of what the button does.
  std::string UseTextKey;
  InteractionButtonType Type = InteractionButtonType::ComputerButton_1;
};

// Runs a scenario when the hero uses it.
struct InteractionButtonConfig : PlacementConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag{.ObjectType = ObjectType::InteractionButton};
  ScenarioRef Scenario;
  InteractionButtonType Type = InteractionButtonType::ComputerButton_1;
};

}  // namespace Varnholt::Common
