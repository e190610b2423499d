#include "Settings/ToolsSettings.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ToolViewSettings, FullRandomFrom, FullRandomTo, BorderRandomFrom, BorderRandomTo, StartTrail,
         EndTrail);
DESCRIBE(ToolTiersSettings, ToolSettingsByTier);
DESCRIBE(ToolsSettings, ToolTierSettingsByType, DoubleGatherToolSettings);

const ToolViewSettings& ToolsSettings::GetToolSettings(ToolType type, int tier) const {
  const ToolTiersSettings* const tiers = FindIn(ToolTierSettingsByType, type);
  if (!tiers) {
    throw VarnholtException(
        fmt::format("Tool type={} do not have any prefabs for tier={}", Engine::EnumName(type), tier));
  }
  const std::vector<ToolViewSettings>& settings = tiers->ToolSettingsByTier;
  const bool isThere = tier >= 0 && tier < static_cast<int>(settings.size());
  return Need(isThere ? &settings[static_cast<size_t>(tier)] : nullptr,
              fmt::format("Tool type={} does not have prefab for tier={{}}", Engine::EnumName(type)), tier);
}

}  // namespace Varnholt::Common
