#pragma once

#include <string>

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Items/FullIdTag.h"
#include "Configs/Maps/PlacementConfig.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(OfferObjectType, None = 0, Safe = 1);

struct OfferObjectTypeConfig : CollidersConfig {
  static const Engine::Record& Description();
  OfferObjectType Type = OfferObjectType::None;
};

// An offer of the shop that stands on the map.
struct OfferObjectConfig : PlacementConfig {
  static const Engine::Record& Description();
  OfferObjectType Type = OfferObjectType::None;
  Common::FullIdTag FullIdTag{.ObjectType = ObjectType::OfferObject};
  std::string OfferId;
};

}  // namespace Varnholt::Common
