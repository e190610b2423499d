#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Assets/AssetRef.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct IScenarioPhaseConfig;

// A short scene that the client plays, in scenarios/<Id>.json.
struct ScenarioConfig {
  static constexpr std::string_view AssetKind = "Scenario";
  static const Engine::Record& Description();

  std::string Id;
  // One after the other.
  std::vector<std::shared_ptr<IScenarioPhaseConfig>> Phases;
  // A tap goes on to the first word at once.
  bool CanBeSkipped = false;

  bool ShowsDialog(std::string_view dialog) const;
};

using ScenarioRef = Engine::AssetRef<ScenarioConfig>;

// All that there are: messages and saves name them by id.
struct ScenariosConfig {
  std::vector<std::shared_ptr<ScenarioConfig>> Scenarios;

  // Null when there is none.
  const ScenarioConfig* GetScenarioById(std::string_view id) const;
};

}  // namespace Varnholt::Common
