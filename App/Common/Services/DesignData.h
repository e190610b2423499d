#pragma once

#include <memory>

#include "App/Common/Services/FillableConfigsProvider.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"

namespace Varnholt::Common {

// Keeps what the content folder says for as long as the game runs. Only values from afar change it, before
// the first map is loaded; everyone else reads it through the ConfigManager.
struct DesignData final : IManager {
  std::shared_ptr<Common::GameConfig> GameConfig;
  std::shared_ptr<Common::TileRegistry> TileRegistry;
  FillableConfigsProvider FillableConfigs;
};

}  // namespace Varnholt::Common
