#include "Configs/Tools/ToolsConfig.h"

#include <fmt/core.h>

#include <algorithm>

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(ToolTierConfig, .MoreThan("SwingAnimationSpeedMultiplier", 0), Damage,
              SwingAnimationSpeedMultiplier, ShopPrice);
DESCRIBE(ToolConfig, ToolType, Tiers);
DESCRIBE(ToolsConfig, Tools);

const ToolTierConfig* ToolConfig::GetTierConfig(int tier) const {
  return tier >= 0 && tier < static_cast<int>(Tiers.size()) ? &Tiers[static_cast<size_t>(tier)] : nullptr;
}

int ToolConfig::ClampTier(int tier) const {
  return std::clamp(tier, 0, static_cast<int>(Tiers.size()) - 1);
}

const ToolConfig& ToolsConfig::GetTool(Common::ToolType type) const {
  return Need(FindLast(Tools, &ToolConfig::ToolType, type), "Tool config for type={} not found", type);
}

std::string GetToolAssetKey(ToolType tool, int tier) {
  return fmt::format("{}_{:02}", Engine::EnumName(tool), tier + 1);
}

}  // namespace Varnholt::Common
