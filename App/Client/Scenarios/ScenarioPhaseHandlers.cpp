/*
 * Turns a phase config into its handler through a registry that is filled once, on the first call.
 * A new kind of phase can be played only after one of these groups registers it.
 */
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"

#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Client {

std::unique_ptr<IScenarioPhaseHandler> BuildScenarioPhaseHandler(const Common::IScenarioPhaseConfig& phase) {
  static const ScenarioPhaseHandlerRegistry registry = [] {
    ScenarioPhaseHandlerRegistry kinds;
    RegisterScreenPhases(kinds);
    RegisterWaitingPhases(kinds);
    RegisterHeroPhases(kinds);
    RegisterMapObjectPhases(kinds);
    RegisterFlightPhases(kinds);
    return kinds;
  }();
  return registry.BuildHandler(phase);
}

}  // namespace Varnholt::Client
