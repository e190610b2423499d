#pragma once

#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Tools/ToolType.h"

namespace Varnholt::Common {

struct ToolTierConfig {
  static const Engine::Record& Description();

  // A whole number, and more with each tier.
  float Damage = 0;
  float SwingAnimationSpeedMultiplier = 1;
  ItemAmountSerializable ShopPrice;
};

struct ToolConfig {
  static const Engine::Record& Description();

  Common::ToolType ToolType = Common::ToolType::None;
  std::vector<ToolTierConfig> Tiers;

  // Null beyond the last tier.
  const ToolTierConfig* GetTierConfig(int tier) const;
  // A save may come from a game with more tiers: then it is the last.
  int ClampTier(int tier) const;
  bool IsMaxTierIdx(int tier) const { return tier >= static_cast<int>(Tiers.size()) - 1; }
};

struct ToolsConfig {
  static const Engine::Record& Description();

  std::vector<ToolConfig> Tools;

  const ToolConfig& GetTool(ToolType type) const;
};

// The name of the tool's prefab: "Axe_01" for tier 0.
std::string GetToolAssetKey(ToolType tool, int tier);

}  // namespace Varnholt::Common
