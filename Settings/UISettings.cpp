#include "Settings/UISettings.h"

#include "Engine/Records/Record.h"
#include "Engine/Render/Ui/Sprite.h"

namespace Varnholt::Common {

DESCRIBE(ContractStyle, WorkbenchColorByState, ConverterSourceAmountColorByState);
// The HUD has room for four counters.
DESCRIBE_WITH(UISettings, .Between("ShowResourceCount", 0, 4), ContractDefaultValue, ContractStyle,
              ShowResourceCount, QuestRewardPopupBounceAnimationDuration, FadeInStandardDuration,
              FadeOutStandardDuration, DoubleGatherEnableRotateDuration, DoubleGatherEnableFadeDuration,
              AnimationTime, ProgressDelay, PrivacyPolicyLink, TermsLink);
DESCRIBE_WITH(WorldPopupSettings, .TextKey("TextTemplateKey", "UI"), ViewType, Icon, TextTemplateKey);
DESCRIBE(WorldPopupsSettings, WorldPopupSettingsByType, DefaultColor, WithBonusColor, HeroDamageColor,
         LastBlowColor);
DESCRIBE_WITH(RaritySettings, .TextKey("NameKey", "Items"), Color, IconColor, NameKey);
DESCRIBE(RaritiesSettings, Rarities);
DESCRIBE(ShopRewardAnimationSettings, ParticleDelay, MoveDuration);
DESCRIBE(OfferRewardAnimationSettings, DefaultIconCount, HardCurrencyIconCount,
         MaxResourceForDefaultIconCount, DenominatorForCustomIconCount);
DESCRIBE(StandardAnimationSettings, RewardParticlesAmount, HardCurrencyIconCount, DailyDealsIconCount,
         ShopRewardAnimationSettings, OfferRewardAnimationSettings, HUDOfferButtonViewShowDelayInSeconds);
DESCRIBE(ShopSettings, PackIcons);
DESCRIBE(ShopBlockAnimationSettings, FadeOutDurationInSeconds, FadeOutEase, ScaleOutDurationInSeconds,
         ScaleOutEase);

const RaritySettings* RaritiesSettings::GetRaritySettings(RarityType rarity) const {
  const auto found = Rarities.find(rarity);
  return found != Rarities.end() ? &found->second : nullptr;
}

}  // namespace Varnholt::Common
