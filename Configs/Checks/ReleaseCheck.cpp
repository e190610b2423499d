#include "Configs/Checks/ReleaseCheck.h"

#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {
namespace {

// Calls `visit` with the place of each thing and the id by which saves find it: objects with a tag are found
// whatever map they are on.
template <class Visit>
void VisitIds(const MapConfig& map, Visit visit) {
  for (const HexConfig& hex : map.HexField) {
    const std::string place = PlaceOf(map, "hex", hex);
    visit(place, place);
  }
  VisitObjectLists(map, [&](std::string_view kind, const auto& list) {
    for (const auto& object : list) {
      const std::string place = PlaceOf(map, kind, object);
      if constexpr (requires { object.Id; }) {
        visit(place, place);
      } else if constexpr (requires { object.FullIdTag; }) {
        visit(place, fmt::format("{} {}", kind, object.FullIdTag.Id));
      }
    }
  });
}

template <class Visit>
void VisitIds(const GameConfig& config, Visit visit) {
  const auto add = [&](const std::string& place) { visit(place, place); };
  QuestLocator locator = QuestLocator::ZeroLocator();
  while (const QuestConfig* const quest = config.QuestTreeConfig.GetQuestConfig(locator)) {
    add("QuestTreeConfig: " + quest->DescriptionKey);
    config.QuestTreeConfig.GetNextQuest(locator);
  }
  for (const SkinConfig& skin : config.SkinsConfig.Configs) add(fmt::format("SkinsConfig: {}", skin.Id));
  for (const OfferConfig& offer : config.ShopConfig.Offers) add("ShopConfig.Offers: " + offer.InternalId);
  for (const ProductData& product : config.DefaultIAPConfig.Products)
    add("DefaultIAPConfig: " + product.InternalId);
}

}  // namespace

std::vector<std::string> FindMissingIds(const GameConfig& config, const GameConfig& lastRelease) {
  std::set<std::string> maps, ids;
  const auto collect = [&](const std::string&, const std::string& id) { ids.insert(id); };
  VisitIds(config, collect);
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    maps.insert(map->Id);
    VisitIds(*map, collect);
  }

  Problems problems;
  const auto check = [&](const std::string& place, const std::string& id) {
    if (!ids.contains(id))
      problems.Add(place, "the last release has it, and players lose what they have there");
  };
  VisitIds(lastRelease, check);
  for (const std::shared_ptr<MapConfig>& map : lastRelease.MapConfigs) {
    // Nothing stays of a raid.
    if (map->MapProperties.MapType == MapType::Raid) continue;
    if (maps.contains(map->Id)) {
      VisitIds(*map, check);
    } else {
      check("maps/" + map->Id, "maps/" + map->Id);
    }
  }
  return problems.All();
}

}  // namespace Varnholt::Common
