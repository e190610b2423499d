/*
 * Passes a click on to SkipToFirstWord, which does nothing without a running phase or when the
 * scene forbids skipping.
 */
#include "App/Client/Scenarios/SceneSkipper.h"

#include "App/Client/Scenarios/ScenarioManager.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(SceneSkipper);

void SceneSkipper::OnClicked(const Engine::Pointer&) {
  Common::ManagerFactory::Get<ScenarioManager>().SkipToFirstWord();
}

}  // namespace Varnholt::Client
