#pragma once

#include <map>
#include <vector>

#include "Configs/Tools/ToolType.h"
#include "Engine/Core/Color.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// The colours of what is seen while a tool swings. Each particle has one between From and To.
struct ToolViewSettings {
  static const Engine::Record& Description();

  // The colours of the sparks along the whole tool, and of those at its edge.
  Engine::Color FullRandomFrom, FullRandomTo;
  Engine::Color BorderRandomFrom, BorderRandomTo;
  Engine::Color StartTrail, EndTrail;
};

struct ToolTiersSettings {
  static const Engine::Record& Description();

  std::vector<ToolViewSettings> ToolSettingsByTier;
};

struct ToolsSettings {
  static const Engine::Record& Description();

  std::map<ToolType, ToolTiersSettings> ToolTierSettingsByType;
  // The look of the tool that the hero holds while he gathers twice as much.
  ToolViewSettings DoubleGatherToolSettings;

  // Throws when there is none.
  const ToolViewSettings& GetToolSettings(ToolType type, int tier) const;
};

}  // namespace Varnholt::Common
