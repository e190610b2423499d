#pragma once

#include "App/Common/Quests/IQuestPhaseHandler.h"
#include "App/Common/Quests/PhaseHandlerRegistry.h"

namespace Varnholt::Common {
struct IQuestPhaseConfig;
}

namespace Varnholt::Server {

using QuestPhaseHandlerRegistry =
    Common::PhaseHandlerRegistry<Common::IQuestPhaseConfig, Common::IQuestPhaseHandler>;

std::unique_ptr<Common::IQuestPhaseHandler> BuildQuestPhaseHandler(const Common::IQuestPhaseConfig& phase);

// Each registers the phases about one subject.
void RegisterResourcePhases(QuestPhaseHandlerRegistry& registry);
void RegisterMapObjectPhases(QuestPhaseHandlerRegistry& registry);
void RegisterStoryPhases(QuestPhaseHandlerRegistry& registry);
void RegisterSubQuestPhase(QuestPhaseHandlerRegistry& registry);

}  // namespace Varnholt::Server
