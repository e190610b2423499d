#include "Configs/Checks/QuestChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

class Story {
 public:
  explicit Story(const GameConfig& config) : _config(config) {}

  // What keeps the player from it now; empty when nothing does. Afterwards it is done.
  std::string Do(const IQuestPhaseConfig& phase);
  std::string FaultOf(const FullIdTag& pointer) const;
  void Take(const ItemAmounts& rewards);

 private:
  const MapConfig* FindMap(const std::string& id) const;
  bool IsOpen(const MapConfig& map, HexCoords coords) const;
  std::string FaultOf(const MapConfig& map, const LockableConfig& lockable) const;
  std::string Open(const FullIdTag& tag);
  // Whether open land has an object for which `isWanted` holds.
  template <class IsWanted>
  bool Has(IsWanted isWanted) const;
  bool Gives(ItemType item) const;

  const GameConfig& _config;
  std::set<FullIdTag> _open;
  int _level = 1;
  int _experience = 0;
};

const MapConfig* Story::FindMap(const std::string& id) const {
  const auto map = std::find_if(_config.MapConfigs.begin(), _config.MapConfigs.end(),
                                [&](const std::shared_ptr<MapConfig>& one) { return one->Id == id; });
  return map == _config.MapConfigs.end() ? nullptr : map->get();
}

bool Story::IsOpen(const MapConfig& map, HexCoords coords) const {
  const HexConfig* const hex = map.GetHexConfig(coords);
  return hex && (hex->UnlockPrice.empty() || _open.contains(hex->FullIdTag));
}

template <class IsWanted>
bool Story::Has(IsWanted isWanted) const {
  bool isFound = false;
  for (const std::shared_ptr<MapConfig>& map : _config.MapConfigs) {
    VisitObjectLists(*map, [&](std::string_view, const auto& list) {
      for (const auto& object : list) {
        if constexpr (requires { isWanted(object); })
          isFound = isFound || (isWanted(object) && IsOpen(*map, object.Coords));
      }
    });
  }
  return isFound;
}

bool Story::Gives(ItemType item) const {
  const GameObjectConfigs& types = _config.GameObjectConfigs;
  return Has([&](const ResourceDepositConfig& deposit) {
           return types.GetResourceDepositType(deposit.Type).ResourceType == item;
         }) ||
         Has([&](const ConverterConfig& converter) {
           return types.GetConverterTypeConfig(converter.ConverterType).Contract.Reward.ItemType == item;
         });
}

std::string Story::FaultOf(const MapConfig& map, const LockableConfig& lockable) const {
  for (const ItemAmounts* const list : {&lockable.ShowRequirements, &lockable.PlatformShowRequirements,
                                        &lockable.PlatformUnlockRequirements}) {
    for (const ItemAmountSerializable& requirement : *list) {
      const std::optional<HexCoords> hex = HexCoords::Parse(requirement.Data);
      if (requirement.ItemType == ItemType::HexUnlocked && hex && !IsOpen(map, *hex))
        return fmt::format("hex {} has to be open before", requirement.Data);
      if (requirement.ItemType == ItemType::HeroLevel && requirement.Amount > _level)
        return fmt::format("it asks for level {}, and quests have given {}", requirement.Amount, _level);
    }
  }
  for (const ItemAmountSerializable& price : lockable.UnlockPrice) {
    if (StaticCaches::IsItem(StaticCaches::ResourceItems, price.ItemType) && !Gives(price.ItemType))
      return fmt::format("nothing gives {} yet", Engine::EnumName(price.ItemType));
  }
  return {};
}

std::string Story::Open(const FullIdTag& tag) {
  const MapConfig* const map = FindMap(tag.MapId);
  std::string fault;
  if (map) {
    VisitLockables(*map, [&](const std::string&, const auto& lockable) {
      if (lockable.FullIdTag == tag) fault = FaultOf(*map, lockable);
    });
  }
  _open.insert(tag);
  return fault;
}

std::string Story::Do(const IQuestPhaseConfig& phase) {
  if (const auto* const land = dynamic_cast<const UnlockHexWithAnimationQuestPhaseConfig*>(&phase))
    return Open(land->LockableId);
  if (const auto* const object = dynamic_cast<const UnlockLockableQuestPhaseConfig*>(&phase))
    return Open(object->LockableId);
  if (const auto* const kills = dynamic_cast<const KillsQuestPhaseConfig*>(&phase)) {
    const bool isThere =
        Has([&](const MonsterConfig& monster) { return monster.Type == kills->MonsterType; });
    return isThere ? "" : fmt::format("no open land has a {}", Engine::EnumName(kills->MonsterType));
  }
  if (const auto* const wanted = dynamic_cast<const ResourcesQuestPhaseConfig*>(&phase)) {
    const ItemType item = wanted->Resource.ItemType;
    const bool isThere = StaticCaches::IsItem(StaticCaches::ToolItems, item)
                             ? Has([&](const WorkbenchConfig& bench) {
                                 return Engine::EnumName(bench.ToolType) == Engine::EnumName(item);
                               })
                             : Gives(item);
    return isThere ? "" : fmt::format("nothing gives {} yet", Engine::EnumName(item));
  }
  if (const auto* const several = dynamic_cast<const ParallelSubQuestPhaseConfig*>(&phase)) {
    for (const QuestConfigBase& quest : several->Quests) {
      for (const auto& part : quest.Phases) {
        if (std::string fault = Do(*part); !fault.empty()) return fault;
      }
    }
  }
  return {};
}

// An arrow may point at land that is for sale.
std::string Story::FaultOf(const FullIdTag& pointer) const {
  const MapConfig* const map = FindMap(pointer.MapId);
  const MapPointConfig* const point = map ? map->GetMapPointConfigForQuestPointerByFullId(pointer) : nullptr;
  const HexConfig* const hex = point ? map->GetHexConfig(point->Coords) : nullptr;
  return !hex || IsOpen(*map, point->Coords) ? "" : FaultOf(*map, *hex);
}

void Story::Take(const ItemAmounts& rewards) {
  const std::vector<int>& levels = _config.HeroConfig.ExperienceLevels;
  for (const ItemAmountSerializable& reward : rewards) {
    if (reward.ItemType == ItemType::Experience) _experience += reward.Amount;
  }
  while (_level < static_cast<int>(levels.size()) && _experience >= levels[_level])
    _experience -= levels[_level++];
}

}  // namespace

void CheckStory(const GameConfig& config, Problems& problems) {
  Story story(config);
  std::set<std::string> keys;
  QuestLocator locator = QuestLocator::ZeroLocator();
  while (const QuestConfig* const quest = config.QuestTreeConfig.GetQuestConfig(locator)) {
    const std::string place = fmt::format("QuestTreeConfig: {}", quest->DescriptionKey);
    if (!quest->DescriptionKey.empty() && !keys.insert(quest->DescriptionKey).second)
      problems.Add(place, "another quest has this DescriptionKey, by which saves know it");
    for (const FullIdTag& pointer : quest->Pointers) {
      if (const std::string fault = story.FaultOf(pointer); !fault.empty())
        problems.Add(place, "it points at {}, but {}", pointer.ToString(), fault);
    }
    for (const auto& phase : quest->Phases) {
      if (const std::string fault = story.Do(*phase); !fault.empty())
        problems.Add(place, "it cannot be done when it begins: {}", fault);
    }
    story.Take(quest->Rewards);
    config.QuestTreeConfig.GetNextQuest(locator);
  }
}

}  // namespace Varnholt::Common
