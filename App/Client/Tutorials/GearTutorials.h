#pragma once

#include <memory>

#include "App/Client/Tutorials/TutorialScenario.h"

namespace Varnholt::Client {

// Leads a player who has a key and wears nothing to the chest that it opens.
std::unique_ptr<TutorialScenario> MakeOpenGearChestTutorial();
// Then he puts on what was in it.
std::unique_ptr<TutorialScenario> MakeApplyGearTutorial();

}  // namespace Varnholt::Client
