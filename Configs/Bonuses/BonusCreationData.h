#pragma once

#include <memory>

#include "Configs/Bonuses/BonusFeatureType.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Records/ObjectId.h"
#include "Vocabulary/Constants.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct BonusConfig;
struct IBonusAdditionalData;

// A bonus that is to be added to the hero, or to another entity with CS_Bonuses.
struct BonusCreationData {
  // A bonus of the design data that begins now (UTC) and is to last for its minutes.
  static BonusCreationData From(const BonusConfig& config, Common::BonusFeatureType feature,
                                Engine::DateTime now);

  Common::BonusType BonusType{};
  Common::BonusFeatureType BonusFeatureType = Common::BonusFeatureType::None;
  float BonusValue = 0;
  // UTC; unset for a bonus without end.
  Engine::DateTime BonusTargetTime;
  // The number of the entity that gave the bonus.
  int ProducerEntityId = 0;
  std::shared_ptr<const IBonusAdditionalData> BonusAdditionalData;
  bool IsSavable = true;

  // A bonus that comes from the save or from the server brings its ids; any other gets new ones.
  Engine::ObjectId ObjectId;
  int EntityId = Unset;
  // The bonus comes from the save: it is neither saved again nor told to the client.
  bool IsRestored = false;
};

}  // namespace Varnholt::Common
