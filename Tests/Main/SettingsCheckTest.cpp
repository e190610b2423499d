#include "Configs/Checks/SettingsCheck.h"

#include <gmock/gmock.h>

#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Configs/LoadGameConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Assets/Assets.h"
#include "Settings/GameSettings.h"
#include "Tests/ProjectFile.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using Animation = StandardAnimationType;

struct Breach {
  const char* Finding;
  void (*Break)(GameConfig& config, GameSettings& settings);
};

const Breach Breaches[] = {
    {"HeroLevel: it needs an entry in settings/ItemsSettings.json",
     [](GameConfig& config, GameSettings&) {
       config.GameObjectConfigs.ResourceDeposits[0].ResourceType = ItemType::HeroLevel;
     }},
    {"HardCurrency: there is no picture of it",
     [](GameConfig&, GameSettings& settings) {
       settings.ItemsSettings.Items[ItemType::HardCurrency].Icon = {};
     }},
    // Nobody sees a token among other things.
    {"SubscriptionConfig.DayRewards",
     [](GameConfig& config, GameSettings&) {
       config.SubscriptionConfig.DayRewards = {{ItemType::Token, 0, "club"}, {ItemType::Diamond, 1}};
     }},
    {"each tier needs its colours",
     [](GameConfig& config, GameSettings&) { config.ToolsConfig.Tools[0].Tiers.emplace_back(); }},
    {"Grump: it needs its sounds",
     [](GameConfig&, GameSettings& settings) {
       settings.MonstersSettings.MonsterViews.erase(MonsterType::Grump);
     }},
    {"GrumpThrower: it needs the ProjectilePrefab",
     [](GameConfig&, GameSettings& settings) {
       settings.MonstersSettings.MonsterViews.at(MonsterType::GrumpThrower).ProjectilePrefab = {};
     }},
    {"Hero has no picture",
     [](GameConfig&, GameSettings& settings) {
       settings.CharactersSettings.CharacterSettings.at(DialogCharacterType::Hero).Avatar = {};
     }},
    {"GoldDeposit needs a text and a picture",
     [](GameConfig& config, GameSettings&) {
       config.SkinsConfig.Configs[0].Bonuses = {{.BonusType = BonusType::GoldDeposit}};
     }},
    {"PossibleBonuses: GoldDeposit needs a text and a picture among the RaidBonuses",
     [](GameConfig& config, GameSettings&) {
       config.FeaturesConfig.RaidsConfig.PossibleBonuses = {{.Bonus = {.BonusType = BonusType::GoldDeposit}}};
     }},
    {"sword_damage is not what MoveSpeed does",
     [](GameConfig& config, GameSettings& settings) {
       config.RespawnConfig.RespawnBonus.BonusType = BonusType::MoveSpeed;
       const BonusSettings& swords = settings.BonusesSettings.Bonuses.at(BonusType::SwordDamage);
       settings.RespawnSettings = {swords.Icon, swords.DescriptionKey};
     }},
    {"TimeRiftHP needs a name, a text and a picture",
     [](GameConfig&, GameSettings& settings) {
       settings.BonusesSettings.TieredBonuses.erase(TieredBonusType::TimeRiftHP);
     }},
    {"RaritiesSettings: Legendary needs its name and colours",
     [](GameConfig&, GameSettings& settings) {
       settings.RaritiesSettings.Rarities.erase(RarityType::Legendary);
     }},
    {"MapSettings.HexHidingPrefabs",
     [](GameConfig&, GameSettings& settings) { settings.MapSettings.HexHidingPrefabs.clear(); }},
    {"DefaultFadeIn: the last of its Values must be more than 0",
     [](GameConfig& config, GameSettings&) {
       config.StandardAnimationTypesConfig.AnimationTypeConfigs.erase(Animation::DefaultFadeIn);
     }},
    {"DefaultScaleIn: its SubType must be Scale",
     [](GameConfig& config, GameSettings&) {
       config.StandardAnimationTypesConfig.AnimationTypeConfigs[Animation::DefaultScaleIn].SubType =
           StandardAnimationSubType::Opaque;
     }},
    {"ToolLevel must be there",
     [](GameConfig&, GameSettings& settings) {
       settings.WorldPopupsSettings.WorldPopupSettingsByType.erase(WorldPopupType::ToolLevel);
     }},
    {"Gear: only HorizontalRevertWithShineView",
     [](GameConfig&, GameSettings& settings) {
       settings.WorldPopupsSettings.WorldPopupSettingsByType[WorldPopupType::Gear].ViewType =
           WorldPopupViewType::HorizontalView;
     }},
};

TEST(SettingsCheck, FindsWhatTheDesignDataAskFor) {
  Engine::Assets assets(ProjectFile("Content"));
  const std::shared_ptr<GameConfig> config = LoadGameConfig(assets);
  const std::shared_ptr<GameSettings> settings = LoadGameSettings(assets);
  EXPECT_THAT(CheckSettings(*config, *settings, assets), testing::IsEmpty());
  for (const Breach& breach : Breaches) {
    GameConfig otherConfig = *config;
    GameSettings otherSettings = *settings;
    breach.Break(otherConfig, otherSettings);
    EXPECT_THAT(CheckSettings(otherConfig, otherSettings, assets),
                testing::Contains(testing::HasSubstr(breach.Finding)));
  }
}

}  // namespace
}  // namespace Varnholt::Common
