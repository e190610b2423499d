#pragma once

#include <limits>
#include <string>
#include <vector>

#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Items/ItemAmountSerializable.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(ObtainType, Default = 0, DailyReward = 1, Subscription = 2);

struct SkinConfig {
  static const Engine::Record& Description();

  std::string NameKey;
  int Id = std::numeric_limits<int>::min();
  RarityType Rarity = RarityType::Common;
  ObtainType ObtainMethod = ObtainType::Default;
  std::vector<BonusConfig> Bonuses;
  ItemAmountSerializable InGamePriceUnlock;
  // Bought with money, as this product.
  bool IsRealPrice = false;
  std::string RealPriceProductId;
};

// The name of the skin's prefab: "Skin_wanderer".
std::string GetSkinAssetKey(const SkinConfig& skin);

struct SkinsConfig {
  static const Engine::Record& Description();

  int DefaultSkinId = 0;
  std::vector<SkinConfig> Configs;

  // Null when there is none.
  const SkinConfig* GetSkinConfig(int id) const;
};

}  // namespace Varnholt::Common
