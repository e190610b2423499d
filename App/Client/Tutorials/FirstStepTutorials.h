#pragma once

#include <memory>

#include "App/Client/Tutorials/TutorialScenario.h"

namespace Varnholt::Client {

// Shows how to order something from a workshop, the first time that the hero can.
std::unique_ptr<TutorialScenario> MakeUseWorkshopTutorial();

}  // namespace Varnholt::Client
