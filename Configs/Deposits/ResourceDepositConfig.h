#pragma once

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Maps/PlacementConfig.h"
#include "Configs/Tools/ToolType.h"
#include "Engine/Core/DateTime.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

// A kind of tree, rock or the like.
struct ResourceDepositTypeConfig {
  static const Engine::Record& Description();

  ResourceDepositType Type{};
  // The tool with which the hero works it.
  Common::ToolType ToolType = Common::ToolType::None;
  int MinToolLevel = 0;
  ItemType ResourceType{};
  int MaxAmount = 0;
  int MaxHealth = 0;
  // Seconds until a used-up deposit is back.
  float RespawnTime = 0;
  bool NonRecoverable = false;
  ColliderConfig ColliderData;
  // The deposit stands in the way also while it is used up.
  bool AlwaysHasCollider = false;
  bool NeedUseIdleAnimation = false;

  Engine::TimeSpan GetRespawnTimeSpan() const { return Engine::TimeSpan::FromSeconds(RespawnTime); }
};

struct ResourceDepositConfig : PlacementConfig {
  static const Engine::Record& Description();

  // Unique on the map; saves know the deposit by it.
  int Id = -1;
  ResourceDepositType Type{};
};

}  // namespace Varnholt::Common
