#pragma once

#include <map>
#include <string>

#include "Configs/Items/RarityType.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Color.h"
#include "Engine/Motion/Ease.h"

namespace Engine {
struct Sprite;
}

// How the HUD and the windows look and move. All durations are seconds.
namespace Varnholt::Common {

DESCRIBED_ENUM(ContractRequirementState, Satisfied = 0, NotSatisfied = 1);

// Colours of what a contract asks for.
struct ContractStyle {
  static const Engine::Record& Description();

  std::map<ContractRequirementState, Engine::Color> WorkbenchColorByState;
  std::map<ContractRequirementState, Engine::Color> ConverterSourceAmountColorByState;
};

struct UISettings {
  static const Engine::Record& Description();

  // Where the slider of a converter begins, as a share of what the hero can afford.
  float ContractDefaultValue = 0.2f;
  Common::ContractStyle ContractStyle;
  // Resources that the HUD shows at once.
  int ShowResourceCount = 4;
  float QuestRewardPopupBounceAnimationDuration = 4;
  // How long the fader takes that covers the screen while a map changes.
  float FadeInStandardDuration = 0.5f, FadeOutStandardDuration = 0.5f;
  // How long the shine on the button of a running bonus takes for a full turn, and for fading out and in
  // again.
  float DoubleGatherEnableRotateDuration = 1, DoubleGatherEnableFadeDuration = 3;
  float AnimationTime = 2;
  // The wait before a progress bar moves.
  float ProgressDelay = 1;
  // Web pages that the settings lead to.
  std::string PrivacyPolicyLink, TermsLink;
};

DESCRIBED_ENUM(WorldPopupType, None = 0, HexUnlock = 1, HeroLevel = 2, ToolLevel = 3, Damage = 4,
               GatherResource = 5, Gear = 6, GatherPunch = 7);
// The names of their prefabs.
DESCRIBED_ENUM(WorldPopupViewType, VerticalView = 0, HorizontalView = 1, HorizontalRevertView = 2,
               ShinedIconView = 3, HorizontalRevertWithShineView = 4);

struct WorldPopupSettings {
  static const Engine::Record& Description();

  WorldPopupViewType ViewType = WorldPopupViewType::VerticalView;
  Engine::AssetRef<Engine::Sprite> Icon;
  std::string TextTemplateKey;
};
// Numbers and words that rise out of the world.
struct WorldPopupsSettings {
  static const Engine::Record& Description();

  std::map<WorldPopupType, WorldPopupSettings> WorldPopupSettingsByType;
  Engine::Color DefaultColor{1, 1, 1, 1};
  // The colour of amounts that a bonus has raised.
  Engine::Color WithBonusColor{0, 1, 0, 1};
  // The colour of what the hero loses.
  Engine::Color HeroDamageColor{1, 0, 0, 1};
  // The colour of the blow that fells a monster.
  Engine::Color LastBlowColor{1, 1, 1, 1};
};

struct RaritySettings {
  static const Engine::Record& Description();

  Engine::Color Color{1, 1, 1, 1};
  Engine::Color IconColor{1, 1, 1, 1};
  std::string NameKey;
};
struct RaritiesSettings {
  static const Engine::Record& Description();

  std::map<RarityType, RaritySettings> Rarities;

  // Null when there is none.
  const RaritySettings* GetRaritySettings(RarityType rarity) const;
};

// Icons that fly to the counter of what was bought or won.
struct ShopRewardAnimationSettings {
  static const Engine::Record& Description();

  float ParticleDelay = 0.1f;
  float MoveDuration = 0.3f;
};
struct OfferRewardAnimationSettings {
  static const Engine::Record& Description();

  int DefaultIconCount = 10;
  int HardCurrencyIconCount = 10;
  // With fewer kinds of resources than this, they share the icons below, instead of the default for each.
  int MaxResourceForDefaultIconCount = 4;
  int DenominatorForCustomIconCount = 40;
};
struct StandardAnimationSettings {
  static const Engine::Record& Description();

  int RewardParticlesAmount = 5;
  int HardCurrencyIconCount = 10;
  int DailyDealsIconCount = 10;
  Common::ShopRewardAnimationSettings ShopRewardAnimationSettings;
  Common::OfferRewardAnimationSettings OfferRewardAnimationSettings;
  // The button of a repeatable offer comes back this long after the last purchase.
  float HUDOfferButtonViewShowDelayInSeconds = 10;
};
struct ShopSettings {
  static const Engine::Record& Description();

  // Packs that do not just show what is in them, by their id.
  std::map<std::string, Engine::AssetRef<Engine::Sprite>> PackIcons;
};
// A block of the shop that has been sold out.
struct ShopBlockAnimationSettings {
  static const Engine::Record& Description();

  float FadeOutDurationInSeconds = 1;
  Engine::Ease FadeOutEase = Engine::Ease::InOutSine;
  float ScaleOutDurationInSeconds = 1;
  Engine::Ease ScaleOutEase = Engine::Ease::InOutSine;
};

}  // namespace Varnholt::Common
