#pragma once

#include "App/Common/Components/Bonuses.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// A bonus that begins or ends to work.
struct BonusChange {
  Engine::World& World;
  Engine::Entity Owner;
  Common::BonusType BonusType;
  Common::BonusFeatureType BonusFeatureType;
  // As designed: 1.25 is a quarter more, a chance of 0.15 is 15 %.
  float Value;
  const IBonusAdditionalData* AdditionalData;
  bool IsAdded;
};

}  // namespace Varnholt::Common
