#include "Configs/Scenarios/ScenarioConfig.h"

#include <algorithm>

#include "Configs/Lookup.h"
#include "Configs/ReadConfig.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Common {

DESCRIBE(ScenarioConfig, Id, Phases, CanBeSkipped);

namespace {

const bool areScenariosRegistered =
    Engine::RegisterAssetKind<ScenarioConfig>("scenarios", ReadConfig<ScenarioConfig>);

}  // namespace

bool ScenarioConfig::ShowsDialog(std::string_view dialog) const {
  return std::ranges::any_of(Phases, [&](const std::shared_ptr<IScenarioPhaseConfig>& phase) {
    const auto* const talk = dynamic_cast<const ShowDialog_ScenarioPhaseConfig*>(phase.get());
    return talk && talk->DialogId == dialog;
  });
}

const ScenarioConfig* ScenariosConfig::GetScenarioById(std::string_view id) const {
  const auto idOf = [](const std::shared_ptr<ScenarioConfig>& scenario) { return scenario->Id; };
  const std::shared_ptr<ScenarioConfig>* const found = FindFirst(Scenarios, idOf, id);
  return found ? found->get() : nullptr;
}

}  // namespace Varnholt::Common
