#pragma once

#include "App/Client/Scenarios/IScenarioPhaseHandler.h"
#include "App/Common/Quests/PhaseHandlerRegistry.h"

namespace Varnholt::Common {
struct IScenarioPhaseConfig;
}

namespace Varnholt::Client {

using ScenarioPhaseHandlerRegistry =
    Common::PhaseHandlerRegistry<Common::IScenarioPhaseConfig, IScenarioPhaseHandler>;

// Throws when nothing plays such a phase.
std::unique_ptr<IScenarioPhaseHandler> BuildScenarioPhaseHandler(const Common::IScenarioPhaseConfig& phase);

// Each registers the phases about one subject.
void RegisterScreenPhases(ScenarioPhaseHandlerRegistry& registry);
void RegisterWaitingPhases(ScenarioPhaseHandlerRegistry& registry);
void RegisterHeroPhases(ScenarioPhaseHandlerRegistry& registry);
void RegisterMapObjectPhases(ScenarioPhaseHandlerRegistry& registry);
void RegisterFlightPhases(ScenarioPhaseHandlerRegistry& registry);

}  // namespace Varnholt::Client
