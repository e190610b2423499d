#pragma once

#include <string>
#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Records/Enum.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {
struct BonusConfig;
struct C_Skins;
struct SkinConfig;
struct SkinsConfig;
}  // namespace Varnholt::Common

// What windows tell of skins.
namespace Varnholt::Client {

// What the player can do with a skin.
DESCRIBED_ENUM(SkinOffer, Worn, Wear, Price, RealPrice, DailyReward, Subscription);
SkinOffer GetSkinOffer(const Common::SkinConfig& skin, const Common::C_Skins& owned);
// Whether the hero lacks a skin that costs this currency.
bool IsAnySkinSoldFor(Common::ItemType currency, const Common::SkinsConfig& config,
                      const Common::C_Skins& owned);

// The rarest skins first, and those of the same rarity by name.
std::vector<const Common::SkinConfig*> SortSkins(const Common::SkinsConfig& config);

// A line for each bonus that can be shown.
struct SkinBonusData {
  Engine::AssetRef<Engine::Sprite> Icon;
  std::string Text;
};
std::vector<SkinBonusData> DescribeBonuses(const std::vector<Common::BonusConfig>& bonuses);

// The bonuses of all skins that the hero has; those that do the same are joined.
std::vector<Common::BonusConfig> SumSkinBonuses(const Common::SkinsConfig& config,
                                                const Common::C_Skins& owned);

}  // namespace Varnholt::Client
