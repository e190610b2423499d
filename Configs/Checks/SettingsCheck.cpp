#include "Configs/Checks/SettingsCheck.h"

#include <algorithm>
#include <set>

#include "Configs/Bonuses/BonusType.h"
#include "Configs/Checks/ContractChecks.h"
#include "Configs/Checks/LimitsCheck.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/Checks/VisitRewards.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Scene/Prefab.h"
#include "Settings/GameSettings.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

void CheckResource(ItemType type, const GameSettings& settings, const Engine::Assets& assets,
                   Problems& problems) {
  const std::string name = Engine::EnumName(type);
  if (!StaticCaches::IsItem(StaticCaches::ResourceItems, type))
    problems.Add(name, "it is not among the ResourceItems in Vocabulary/ItemType.cpp");
  if (!settings.ItemsSettings.GetItemSettings(type))
    problems.Add(name, "it needs an entry in settings/ItemsSettings.json");
  if (!assets.Has(Engine::Prefab::AssetKind, name))
    problems.Add(name, "there is no piece of it that flies to the hero, prefabs/resources/{}.json", name);
}

void CheckResources(const GameConfig& config, const GameSettings& settings, const Engine::Assets& assets,
                    Problems& problems) {
  std::set<ItemType> resources;
  for (const ResourceDepositTypeConfig& deposit : config.GameObjectConfigs.ResourceDeposits)
    resources.insert(deposit.ResourceType);
  for (const ItemType resource : resources) CheckResource(resource, settings, assets, problems);
}

bool HasPicture(const ItemsSettings& settings, const ItemAmountSerializable& reward) {
  if (!TraitsOf(reward.ItemType).IsGift) return true;
  switch (reward.ItemType) {
    case ItemType::Skin: return true;
    case ItemType::BonusFeature: return settings.FeatureIcons.contains(reward.Data);
    default: return settings.GetItemSettings(reward.ItemType);
  }
}

void CheckRewards(const GameConfig& config, const ItemsSettings& settings, Problems& problems) {
  std::set<ItemType> unseen;
  VisitRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    if (IsShown(place, reward) && !HasPicture(settings, reward) && unseen.insert(reward.ItemType).second)
      problems.Add(place, "{} needs a picture in settings/ItemsSettings.json, or nobody sees what it is",
                   Engine::EnumName(reward.ItemType));
  });
}

void CheckContracts(const GameConfig& config, const ItemsSettings& settings, Problems& problems) {
  VisitContracts(config, [&](const std::string& place, const ContractConfig& contract) {
    for (const ItemAmountSerializable& requirement : contract.Requirements) {
      if (!HasPicture(settings, requirement))
        problems.Add(place,
                     "{} needs a picture in settings/ItemsSettings.json, or nobody sees what is asked for",
                     Engine::EnumName(requirement.ItemType));
    }
  });
}

void CheckSigns(const GameConfig& config, const ItemsSettings& settings, Problems& problems) {
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const ObstacleConfig& obstacle : map->Obstacles) {
      const auto* const sign =
          dynamic_cast<const SignObstacleAdditionalConfig*>(obstacle.AdditionalConfig.get());
      if (sign && !settings.GetItemSettings(sign->ResourceType))
        problems.Add(PlaceOf(*map, "obstacle", obstacle),
                     "{} needs a picture in settings/ItemsSettings.json, or the sign shows none",
                     Engine::EnumName(sign->ResourceType));
    }
  }
}

void CheckPictures(const ItemsSettings& settings, Problems& problems) {
  for (const auto& [type, item] : settings.Items) {
    const std::string name = Engine::EnumName(type);
    std::string sprite = name;
    std::erase(sprite, '_');
    if (!item.Icon) problems.Add(name, "there is no picture of it, sprites/{}.json", sprite);
  }
}

// The backpack shows all tools.
void CheckTools(const GameConfig& config, const GameSettings& settings, Problems& problems) {
  for (const ToolConfig& tool : config.ToolsConfig.Tools) {
    if (!settings.ItemsSettings.GetItemSettings(ToItemType(tool.ToolType)))
      problems.Add(Engine::EnumName(tool.ToolType), "it needs an entry in settings/ItemsSettings.json");
    const ToolTiersSettings* const colors =
        FindIn(settings.ToolsSettings.ToolTierSettingsByType, tool.ToolType);
    if (!colors || colors->ToolSettingsByTier.size() < tool.Tiers.size())
      problems.Add(Engine::EnumName(tool.ToolType),
                   "each tier needs its colours in settings/ToolsSettings.json");
  }
}

void CheckMonsterViews(const GameConfig& config, const GameSettings& settings, Problems& problems) {
  for (const MonsterTypeConfig& monster : config.UnitsTypeConfigs.Monsters) {
    const std::string name = Engine::EnumName(monster.Type);
    const MonsterViewSettings* const view = FindIn(settings.MonstersSettings.MonsterViews, monster.Type);
    if (!view) {
      problems.Add(name, "it needs its sounds in settings/MonstersSettings.json");
    } else if (monster.AttackType == MonsterAttackType::Ranged && !view->ProjectilePrefab) {
      problems.Add(name, "it needs the ProjectilePrefab that it throws in settings/MonstersSettings.json");
    }
  }
}

void CheckSpeakers(const GameConfig& config, const GameSettings& settings, Problems& problems) {
  for (const DialogConfig& dialog : config.DialogsConfig.Dialogs) {
    for (const DialogNodeConfig& node : dialog.Nodes) {
      const CharacterSettings* const speaker =
          FindIn(settings.CharactersSettings.CharacterSettings, node.CharacterType);
      if (!speaker || !speaker->Avatar)
        problems.Add("DialogsConfig: " + dialog.Id, "{} has no picture in settings/CharactersSettings.json",
                     Engine::EnumName(node.CharacterType));
    }
  }
}

// Players read what outfits and places on the map do for them.
void CheckBonuses(const GameConfig& config, const GameSettings& settings, Problems& problems) {
  const auto check = [&](const std::string& place, BonusType type, bool needsIcon) {
    const BonusSettings* const look = FindIn(settings.BonusesSettings.Bonuses, type);
    if (!look || look->DescriptionKey.empty() || (needsIcon && !look->Icon))
      problems.Add(place, "{} needs a text and a picture in settings/BonusesSettings.json",
                   Engine::EnumName(type));
  };
  for (const SkinConfig& skin : config.SkinsConfig.Configs) {
    // One for a resource has its picture.
    for (const BonusConfig& bonus : skin.Bonuses)
      check("SkinsConfig: " + skin.NameKey, bonus.BonusType, !bonus.AdditionalData);
  }
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const ObstacleConfig& obstacle : map->Obstacles) {
      const auto* const bonus =
          dynamic_cast<const ObstacleBonusAdditionalConfig*>(obstacle.AdditionalConfig.get());
      if (bonus) check(PlaceOf(*map, "obstacle", obstacle), bonus->Type, false);
    }
  }
}

void CheckLook(const std::string& place, std::string_view list,
               const std::map<BonusType, BonusSettings>& looks, BonusType bonus, Problems& problems) {
  const BonusSettings* const look = FindIn(looks, bonus);
  if (!look || !look->Icon || look->DescriptionKey.empty())
    problems.Add(place, "{} needs a text and a picture among the {} in settings/BonusesSettings.json",
                 Engine::EnumName(bonus), list);
}

// With a text of its own, it could tell of what another kind does.
void CheckRespawnBonus(BonusType bonus, const GameSettings& settings, Problems& problems) {
  const std::map<BonusType, BonusSettings>& looks = settings.BonusesSettings.Bonuses;
  const std::string& own = settings.RespawnSettings.BonusDescriptionKey;
  if (bonus == BonusType::None) return;
  if (own.empty() || !settings.RespawnSettings.BonusIcon)
    return CheckLook("RespawnConfig.RespawnBonus", "Bonuses", looks, bonus, problems);
  const BonusSettings* const look = FindIn(looks, bonus);
  const bool isOfOther = std::ranges::any_of(
      looks, [&](const auto& other) { return other.first != bonus && other.second.DescriptionKey == own; });
  if (isOfOther && !(look && look->DescriptionKey == own))
    problems.Add("settings/RespawnSettings.json", "{} is not what {} does: leave the file out", own,
                 Engine::EnumName(bonus));
}

void CheckRaidBonuses(const RaidsConfig& raids, const BonusesSettings& settings, Problems& problems) {
  for (const RaidBonusConfig& bonus : raids.PossibleBonuses)
    CheckLook("FeaturesConfig.RaidsConfig.PossibleBonuses", "RaidBonuses", settings.RaidBonuses,
              bonus.Bonus.BonusType, problems);
}

// Gear rises through all rarities.
void CheckRarities(const GameConfig& config, const RaritiesSettings& settings, Problems& problems) {
  std::set<RarityType> used;
  for (const SkinConfig& skin : config.SkinsConfig.Configs) used.insert(skin.Rarity);
  if (!config.GearsConfig.Gears.empty()) {
    for (const Engine::EnumNames::Member& rarity : Engine::NamesOf<RarityType>().Members())
      used.insert(static_cast<RarityType>(rarity.Value));
  }
  for (const RarityType rarity : used) {
    const RaritySettings* const look = settings.GetRaritySettings(rarity);
    if (!look || look->NameKey.empty())
      problems.Add("RaritiesSettings", "{} needs its name and colours", Engine::EnumName(rarity));
  }
}

void CheckTieredBonuses(const GameConfig& config, const BonusesSettings& settings, Problems& problems) {
  for (const auto& [family, bonus] : config.BonusesConfig.TieredBonuses) {
    const BonusSettings* const look = FindIn(settings.TieredBonuses, family);
    if (!look || !look->Icon || look->BonusNameKey.empty() || look->DescriptionKey.empty())
      problems.Add("BonusesSettings.TieredBonuses", "{} needs a name, a text and a picture",
                   Engine::EnumName(family));
  }
}

// Land without its cover looks open.
void CheckCovers(const GameConfig& config, const MapSettings& settings, Problems& problems) {
  const auto isCovered = [](const HexConfig& hex) {
    return hex.HidingType == HexHidingType::Spoilage && hex.IsLocked();
  };
  const auto* const covers = FindIn(settings.HexHidingPrefabs, HexHidingType::Spoilage);
  if (covers && !covers->empty()) return;
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    if (std::ranges::any_of(map->HexField, isCovered))
      return problems.Add("MapSettings.HexHidingPrefabs", "maps/{} needs one for Spoilage", map->Id);
  }
}

// Others may be left out, but what has shrunk or faded away would never be seen again.
void CheckAnimations(const StandardAnimationTypesConfig& config, Problems& problems) {
  using Type = StandardAnimationType;
  const auto place = [](Type type) {
    return "StandardAnimationTypesConfig.AnimationTypeConfigs: " + Engine::EnumName(type);
  };
  for (const Type type : {Type::DefaultScaleIn, Type::DefaultFadeIn}) {
    const StandardAnimationConfig* const animation = FindIn(config.AnimationTypeConfigs, type);
    if (!animation || animation->Values.empty() || animation->Values.back() <= 0)
      problems.Add(place(type), "the last of its Values must be more than 0, or nothing is seen");
  }
  for (const auto& [type, animation] : config.AnimationTypeConfigs) {
    const bool isFade = type == Type::DefaultFadeIn || type == Type::DefaultFadeOut;
    const bool isOfWidth = animation.SubType == StandardAnimationSubType::ScaleX;
    if (isFade != (animation.SubType == StandardAnimationSubType::Opaque) ||
        (isOfWidth && type == Type::DefaultScaleIn))
      problems.Add(place(type), "its SubType must be {}", isFade ? "Opaque" : "Scale");
  }
}

void CheckWorldPopups(const GameConfig& config, const WorldPopupsSettings& settings, Problems& problems) {
  const std::set<ItemType> asked = FindWhatIsAskedFor(config);
  const bool asksForTools =
      std::ranges::any_of(config.GameObjectConfigs.ResourceDeposits,
                          [](const ResourceDepositTypeConfig& type) { return type.MinToolLevel > 0; });
  for (const auto& [hint, isNeeded] :
       {std::pair(WorldPopupType::HexUnlock, asked.contains(ItemType::HexUnlocked)),
        {WorldPopupType::HeroLevel, asked.contains(ItemType::HeroLevel)},
        {WorldPopupType::ToolLevel, asksForTools}}) {
    if (isNeeded && !settings.WorldPopupSettingsByType.contains(hint))
      problems.Add("WorldPopupsSettings", "{} must be there, to tell the player what he lacks",
                   Engine::EnumName(hint));
  }
  constexpr auto WithGear = WorldPopupViewType::HorizontalRevertWithShineView;
  for (const WorldPopupType type : {WorldPopupType::Gear, WorldPopupType::GatherPunch}) {
    const WorldPopupSettings* const popup = FindIn(settings.WorldPopupSettingsByType, type);
    if (popup && popup->ViewType != WithGear)
      problems.Add("WorldPopupsSettings: " + Engine::EnumName(type), "only {} has a picture of the gear",
                   Engine::EnumName(WithGear));
  }
}

}  // namespace

std::vector<std::string> CheckSettings(const GameConfig& config, const GameSettings& settings,
                                       const Engine::Assets& assets) {
  Problems problems;
  WalkData(GameSettings::Description(), &settings, "", CheckLimits(problems));
  CheckResources(config, settings, assets, problems);
  CheckRewards(config, settings.ItemsSettings, problems);
  CheckContracts(config, settings.ItemsSettings, problems);
  CheckSigns(config, settings.ItemsSettings, problems);
  CheckPictures(settings.ItemsSettings, problems);
  CheckTools(config, settings, problems);
  CheckMonsterViews(config, settings, problems);
  CheckSpeakers(config, settings, problems);
  CheckBonuses(config, settings, problems);
  CheckRaidBonuses(config.FeaturesConfig.RaidsConfig, settings.BonusesSettings, problems);
  CheckRespawnBonus(config.RespawnConfig.RespawnBonus.BonusType, settings, problems);
  CheckRarities(config, settings.RaritiesSettings, problems);
  CheckTieredBonuses(config, settings.BonusesSettings, problems);
  CheckCovers(config, settings.MapSettings, problems);
  CheckAnimations(config.StandardAnimationTypesConfig, problems);
  CheckWorldPopups(config, settings.WorldPopupsSettings, problems);
  return problems.All();
}

}  // namespace Varnholt::Common
