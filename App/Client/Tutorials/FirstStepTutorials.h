#pragma once

#include <memory>

#include "App/Client/Tutorials/TutorialScenario.h"

namespace Varnholt::Client {

// The first time that the hero could have something made.
std::unique_ptr<TutorialScenario> MakeUseWorkshopTutorial();

}  // namespace Varnholt::Client
