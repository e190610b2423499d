#pragma once

#include <memory>

namespace Varnholt::Common {
struct MapProperties;
struct ScenarioConfig;
}  // namespace Varnholt::Common

// A landing is written once and fits every map: its scene names neither the landing module nor the places of
// the hero, which come from the map.
namespace Varnholt::Client {

bool IsTemplateOf(const Common::MapProperties& map, const Common::ScenarioConfig& scenario);

// The scene as it plays on this map.
std::shared_ptr<const Common::ScenarioConfig> ApplyParamsToTemplate(const Common::ScenarioConfig& scenario,
                                                                    const Common::MapProperties& map);

}  // namespace Varnholt::Client
