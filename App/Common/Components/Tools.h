#pragma once

#include "Configs/Tools/ToolType.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"

namespace Varnholt::Common {

// The hero's tools are entities of their own; C_Level has a tool's tier.
struct C_ToolTag {};
struct C_ToolType {
  static const Engine::Record& Description();
  Common::ToolType ToolType = Common::ToolType::None;
};
// On for the tool in the hero's hand.
struct C_ActiveToolTag {
  static constexpr auto Kind = Engine::Enableable;
};
// On until the view shows the new tier.
struct C_ToolUpgradeRequestedTag {
  static constexpr auto Kind = Engine::Enableable;
};

// On the hero: his tools, and the one that he is to hold.
struct CS_HeroTools {
  static constexpr auto Kind = Engine::Buffer;
  Engine::Entity E_tool;
};
struct C_HeroActiveTool {
  Engine::Entity E_activeTool;
  bool IsActiveToolChangeDetect = false;
  bool ToolChangedFlag = false;
};
struct C_AttackableEntitiesCountInFOVOfActiveTool {
  static const Engine::Record& Description();
  int Count = 0;
};
struct C_ActiveToolLastUsageTime {
  static const Engine::Record& Description();
  Engine::DateTime LastUsageTime;
};

}  // namespace Varnholt::Common
