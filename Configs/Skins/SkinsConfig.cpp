#include "Configs/Skins/SkinsConfig.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(SkinConfig, .TextKey("NameKey", "Skins"), NameKey, Id, Rarity, ObtainMethod, Bonuses,
              InGamePriceUnlock, IsRealPrice, RealPriceProductId);
DESCRIBE(SkinsConfig, DefaultSkinId, Configs);

std::string GetSkinAssetKey(const SkinConfig& skin) {
  return "Skin_" + skin.NameKey;
}

const SkinConfig* SkinsConfig::GetSkinConfig(int id) const {
  return FindFirst(Configs, &SkinConfig::Id, id);
}

}  // namespace Varnholt::Common
