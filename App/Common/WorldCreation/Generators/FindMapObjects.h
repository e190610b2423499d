#pragma once

#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Map.h"
#include "App/Common/WorldCreation/MapEntityGeneratorParameters.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/HexCoords.h"

// What an object of the map depends on.
namespace Varnholt::Common {

// The hex on which the object is to stand. Null, with a line in the log, when the map has none there.
template <class Id>
Engine::Entity FindHex(const MapEntityGeneratorParameters& parameters, std::string_view kind, const Id& id,
                       HexCoords coords) {
  const Engine::Entity hex = parameters.Hexes.Find(coords.ToId());
  if (!hex) {
    EngineLoggerUtils::Error("Composite", "{} {} for hex {} was not build, because hex was not found", kind,
                             id, coords.ToText());
  }
  return hex;
}

// The deposits with these ids, as far as the map has them.
inline std::vector<Engine::Entity> FindDeposits(Engine::World& world, const std::vector<int>& ids) {
  std::vector<Engine::Entity> deposits;
  for (auto [deposit, config] : world.Query<const C_ResourceDepositConfig>()) {
    if (std::find(ids.begin(), ids.end(), config.Config->Id) != ids.end()) deposits.push_back(deposit);
  }
  return deposits;
}

}  // namespace Varnholt::Common
