#pragma once

#include <memory>

#include "App/Client/Tutorials/TutorialScenario.h"

namespace Varnholt::Client {

// Leads a player who has a key and wears nothing to the chest that it opens.
std::unique_ptr<TutorialScenario> MakeOpenGearChestTutorial();
// Leads the player to put on the gear that was in the chest.
std::unique_ptr<TutorialScenario> MakeApplyGearTutorial();

}  // namespace Varnholt::Client
