#include "Configs/Checks/ReleaseCheck.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <map>
#include <set>

#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/Checks/VisitRewards.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Quests/StoryPlace.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// Land and machines that were paid for, and workshops with what lies in them.
template <class T>
bool IsWorthSomething(const T& object) {
  if constexpr (std::is_base_of_v<LockableConfig, T>) return object.IsLocked();
  return std::is_same_v<T, WorkbenchConfig> || std::is_same_v<T, ConverterConfig> ||
         std::is_same_v<T, ContractProviderConfig>;
}

// Calls `visit` with the place of each thing, by which saves find it, and whether players have anything
// there.
template <class Visit>
void VisitIds(const MapConfig& map, Visit visit) {
  for (const HexConfig& hex : map.HexField) visit(PlaceOf(map, "hex", hex), IsWorthSomething(hex));
  VisitObjects(map, [&](const std::string& place, const auto& object) {
    using Object = std::remove_cvref_t<decltype(object)>;
    if constexpr (!std::is_same_v<Object, DecorObjectConfig>) visit(place, IsWorthSomething(object));
  });
}

std::vector<std::string> FindQuestKeys(const QuestTreeConfig& tree) {
  std::vector<std::string> keys;
  if (tree.QuestLines.empty()) return keys;
  QuestLocator place{.LineIdx = 0, .GroupIdx = 0, .BlockIdx = 0};
  while (const QuestConfig* const quest = tree.GetNextQuest(place)) keys.push_back(quest->DescriptionKey);
  return keys;
}

bool IsSpent(ItemType item) {
  return HasCount(item) && TraitsOf(item).IsGift && item != ItemType::HeroLevel;
}

// What players have bought or had made, step by step.
template <class Visit>
void VisitSteps(const GameConfig& config, Visit visit) {
  for (const ToolConfig& tool : config.ToolsConfig.Tools) {
    for (size_t tier = 0; tier < tool.Tiers.size(); ++tier)
      visit(fmt::format("ToolsConfig: {} of tier {}", Engine::EnumName(tool.ToolType), tier));
  }
  for (const auto& [family, bonus] : config.BonusesConfig.TieredBonuses) {
    for (const TierBonusConfig& tier : bonus.TieredConfig)
      visit(fmt::format("BonusesConfig.TieredBonuses: {} of tier {}", Engine::EnumName(family), tier.Tier));
  }
  // The golden pass is bought for a whole calendar.
  for (const DayRewardConfig& day : config.FeaturesConfig.DailyRewardFeatureConfig.Paid)
    visit(fmt::format("FeaturesConfig.DailyRewardFeatureConfig.Paid: day {}", day.Day + 1));
}

template <class Visit>
void VisitIds(const GameConfig& config, Visit add) {
  for (const std::string& key : FindQuestKeys(config.QuestTreeConfig)) add("QuestTreeConfig: " + key, false);
  for (const std::shared_ptr<ScenarioConfig>& scene : config.ScenariosConfig.Scenarios)
    add("scenarios/" + scene->Id, false);
  for (const SkinConfig& skin : config.SkinsConfig.Configs)
    add(fmt::format("SkinsConfig: {}", skin.Id), true);
  for (const GearConfig& gear : config.GearsConfig.Gears)
    add(fmt::format("GearsConfig: {}", Engine::EnumName(gear.GearType)), true);
  // What offers and packs have brought stays with the player.
  for (const OfferConfig& offer : config.ShopConfig.Offers)
    add("ShopConfig.Offers: " + offer.InternalId, false);
  for (const ProductData& product : config.DefaultIAPConfig.Products) {
    const bool isLasting = product.Type != ProductType::Consumable;
    add("DefaultIAPConfig: " + product.InternalId, isLasting);
    // The store knows by this who has paid.
    if (isLasting) add("DefaultIAPConfig: " + product.ProductId, true);
  }
  VisitSteps(config, [&](const std::string& place) { add(place, true); });
  for (const ItemType item : FindWhatIsAskedFor(config)) {
    if (IsSpent(item)) add(fmt::format("{}: nothing asks for it any more", Engine::EnumName(item)), true);
  }
}

std::vector<std::string> FindSkipped(std::vector<std::string> story, const std::vector<std::string>& done,
                                     const std::string& running) {
  const auto last = static_cast<size_t>(std::ranges::find(story, running) - story.begin());
  story.resize(FindPlaceInStory(story, done, running, last));
  std::erase_if(story, [&](const std::string& key) { return std::ranges::count(done, key) > 0; });
  return story;
}

}  // namespace

MissingIds FindMissingIds(const GameConfig& config, const GameConfig& lastRelease) {
  std::set<std::string> maps, ids;
  const auto collect = [&](const std::string& id, bool) { ids.insert(id); };
  VisitIds(config, collect);
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    maps.insert(map->Id);
    VisitIds(*map, collect);
  }

  MissingIds missing;
  const auto check = [&](const std::string& id, bool isWorthSomething) {
    if (!ids.contains(id)) (isWorthSomething ? missing.Lost : missing.Gone).push_back(id);
  };
  VisitIds(lastRelease, check);
  for (const std::shared_ptr<MapConfig>& map : lastRelease.MapConfigs) {
    // Saves keep nothing of raids.
    if (map->MapProperties.MapType == MapType::Raid) continue;
    if (maps.contains(map->Id)) {
      VisitIds(*map, check);
    } else {
      missing.Lost.push_back("maps/" + map->Id);
    }
  }
  return missing;
}

std::vector<std::string> FindSkippedQuests(const GameConfig& config, const GameConfig& lastRelease) {
  return FindSkipped(FindQuestKeys(config.QuestTreeConfig), FindQuestKeys(lastRelease.QuestTreeConfig), "");
}

std::vector<std::string> FindMovedQuests(const GameConfig& config, const GameConfig& lastRelease) {
  const std::vector<std::string> story = FindQuestKeys(config.QuestTreeConfig);
  const std::vector<std::string> before = FindQuestKeys(lastRelease.QuestTreeConfig);
  std::map<std::string, std::vector<std::string>> moved;
  for (auto quest = before.begin(); quest != before.end(); ++quest) {
    for (const std::string& key : FindSkipped(story, {before.begin(), quest}, *quest))
      if (std::ranges::count(before, key) > 0) moved[key].push_back(*quest);
  }
  std::vector<std::string> lines;
  for (const auto& [key, quests] : moved)
    lines.push_back(fmt::format("{}: players on {}", key, fmt::join(quests, ", ")));
  return lines;
}

}  // namespace Varnholt::Common
