#pragma once

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Items/FullIdTag.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Maps/PlacementConfig.h"

namespace Varnholt::Common {

// All chests are alike.
using ChestTypeConfig = CollidersConfig;

struct MapChestConfig : PlacementConfig {
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag{.ObjectType = ObjectType::Chest};
  ItemAmounts HexShowRequirements;
  ItemAmountSerializable Reward;
  // Whether it can be opened again after a while.
  bool IsRepeatable = false;
  float CooldownInSeconds = 0;
};

}  // namespace Varnholt::Common
