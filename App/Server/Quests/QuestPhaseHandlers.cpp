#include "App/Server/Quests/QuestPhaseHandlers.h"

#include "Configs/Quests/QuestPhaseConfigs.h"

namespace Varnholt::Server {

using namespace Common;

std::unique_ptr<IQuestPhaseHandler> BuildQuestPhaseHandler(const IQuestPhaseConfig& phase) {
  static const QuestPhaseHandlerRegistry registry = [] {
    QuestPhaseHandlerRegistry kinds;
    RegisterResourcePhases(kinds);
    RegisterMapObjectPhases(kinds);
    RegisterStoryPhases(kinds);
    RegisterSubQuestPhase(kinds);
    return kinds;
  }();
  return registry.BuildHandler(phase);
}

}  // namespace Varnholt::Server
