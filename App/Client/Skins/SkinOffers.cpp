#include "App/Client/Skins/SkinOffers.h"

#include <algorithm>

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Text/NameOrder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

bool IsOwned(const SkinConfig& skin, const C_Skins& owned) {
  return std::find(owned.Ids.begin(), owned.Ids.end(), skin.Id) != owned.Ids.end();
}

bool DoTheSame(const BonusConfig& a, const BonusConfig& b) {
  const auto itemOf = [](const BonusConfig& bonus) {
    const auto* const resource = dynamic_cast<const ResourceBonusAdditionalData*>(bonus.AdditionalData.get());
    return resource ? resource->ItemType : ItemType::None;
  };
  return a.BonusType == b.BonusType && a.IsPercent == b.IsPercent && itemOf(a) == itemOf(b);
}

}  // namespace

SkinOffer GetSkinOffer(const SkinConfig& skin, const C_Skins& owned) {
  if (owned.SelectedId == skin.Id) return SkinOffer::Worn;
  if (IsOwned(skin, owned)) return SkinOffer::Wear;
  switch (skin.ObtainMethod) {
    case ObtainType::Default: break;
    case ObtainType::DailyReward: return SkinOffer::DailyReward;
    case ObtainType::Subscription: return SkinOffer::Subscription;
  }
  return skin.IsRealPrice ? SkinOffer::RealPrice : SkinOffer::Price;
}

bool IsAnySkinSoldFor(ItemType currency, const SkinsConfig& config, const C_Skins& owned) {
  return std::ranges::any_of(config.Configs, [&](const SkinConfig& skin) {
    return skin.InGamePriceUnlock.ItemType == currency && GetSkinOffer(skin, owned) == SkinOffer::Price;
  });
}

std::vector<const SkinConfig*> SortSkins(const SkinsConfig& config) {
  std::vector<const SkinConfig*> skins;
  for (const SkinConfig& skin : config.Configs) skins.push_back(&skin);
  std::sort(skins.begin(), skins.end(), [](const SkinConfig* a, const SkinConfig* b) {
    return a->Rarity == b->Rarity ? Engine::ComesBefore(a->NameKey, b->NameKey) : a->Rarity > b->Rarity;
  });
  return skins;
}

std::vector<SkinBonusData> DescribeBonuses(const std::vector<BonusConfig>& bonuses) {
  std::vector<SkinBonusData> lines;
  for (const BonusConfig& bonus : bonuses) {
    const auto settings = ManagerFactory::Get<SettingsManager>().GetSkinBonusBonusSettings(bonus);
    if (!settings) continue;
    lines.push_back({settings->Icon, ManagerFactory::Get<LocalizationManager>().GetLocalizedSmartString(
                                         "Bonuses", settings->DescriptionKey, {settings->ValueString})});
  }
  return lines;
}

std::vector<BonusConfig> SumSkinBonuses(const SkinsConfig& config, const C_Skins& owned) {
  std::vector<BonusConfig> sums;
  for (const SkinConfig& skin : config.Configs) {
    if (!IsOwned(skin, owned)) continue;
    for (const BonusConfig& bonus : skin.Bonuses) {
      const auto same = std::find_if(sums.begin(), sums.end(),
                                     [&](const BonusConfig& sum) { return DoTheSame(sum, bonus); });
      if (same == sums.end()) {
        sums.push_back(bonus);
      } else {
        *same = *same + bonus;
      }
    }
  }
  return sums;
}

}  // namespace Varnholt::Client
