#pragma once

#include <memory>

#include "Configs/Bonuses/BonusFeatureType.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct IBonusAdditionalData;

struct C_BonusTag {};
struct C_BonusData {
  static const Engine::Record& Description();
  Common::BonusType BonusType{};
  Common::BonusFeatureType BonusFeatureType = Common::BonusFeatureType::None;
  float Value = 0;
};
struct C_BonusAdditionalData {
  static const Engine::Record& Description();
  std::shared_ptr<const IBonusAdditionalData> AdditionalData;
};
// The numbers of the entity that has the bonus, and of the one that gave it.
struct C_ParentId {
  static constexpr auto Kind = Engine::Cleanup;
  static const Engine::Record& Description();
  int ParentId = 0;
};
struct C_ProducerId {
  static constexpr auto Kind = Engine::Cleanup;
  static const Engine::Record& Description();
  int ProducerId = 0;
};
struct CS_Bonuses {
  static constexpr auto Kind = Engine::Buffer | Engine::Cleanup;
  Engine::Entity Bonus;
};
// A destroyed entity loses these tags, and keeps the cleanup component that goes with each. So it is found.
struct C_BonusCleanupTag {};
struct C_BonusesCleanupTag {};
struct C_UnsavableBonusTag {};

struct C_DoubleGatherFeature {
  static const Engine::Record& Description();
  bool IsAvailable = false;
  // The hero gathers twice as much now.
  bool IsActive = false;
  bool IsUsedOnce = false;
  Engine::DateTime LastAdsTime;
};

}  // namespace Varnholt::Common
