#pragma once

#include <filesystem>

#include "Engine/Assets/AssetResolver.h"
#include "Engine/Assets/Assets.h"

namespace Varnholt::Common {

// Reads design data that have a file of their own. All that name them by id share one object.
//
//   const bool areScenariosRegistered = Engine::RegisterAssetKind<ScenarioConfig>("scenarios",
//   ReadConfig<ScenarioConfig>);
template <class T>
std::shared_ptr<T> ReadConfig(Engine::Assets& assets, const std::filesystem::path& file) {
  const std::shared_ptr<T> config = std::make_shared<T>();
  Engine::AssetResolver names(assets);
  Engine::ReadJsonFile(file, *config, &names);
  if constexpr (requires { config->Id; }) config->Id = file.stem();
  return config;
}

}  // namespace Varnholt::Common
