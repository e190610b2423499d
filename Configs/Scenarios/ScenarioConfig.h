#pragma once

#include <string>
#include <string_view>

#include "Engine/Assets/AssetRef.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// A short scene that the client plays, in scenarios/<Id>.json.
struct ScenarioConfig {
  static constexpr std::string_view AssetKind = "Scenario";
  static const Engine::Record& Description();

  std::string Id;
};

using ScenarioRef = Engine::AssetRef<ScenarioConfig>;

}  // namespace Varnholt::Common
