/*
 * Builds the GameConfig in stages: it reads the maps, the scenarios and the sections of "config"
 * while gathering faults, throws those together, and only then lets the complete data work out
 * what it derives from itself.
 */
#include "Configs/LoadGameConfig.h"

#include "Configs/GameConfig.h"
#include "Configs/Sections.h"
#include "Engine/Assets/Assets.h"

namespace Varnholt::Common {
namespace {

template <class T>
void ReadAll(Engine::Assets& assets, std::vector<std::shared_ptr<T>>& list, Faults& faults) {
  for (const std::string& id : assets.Keys(T::AssetKind)) {
    faults.Collect([&] { list.push_back(assets.Get<T>(id).Share()); });
  }
}

}  // namespace

std::shared_ptr<GameConfig> LoadGameConfig(Engine::Assets& assets) {
  const std::shared_ptr<GameConfig> config = std::make_shared<GameConfig>();
  Faults faults;
  ReadAll(assets, config->MapConfigs, faults);
  ReadAll(assets, config->ScenariosConfig.Scenarios, faults);
  ReadSections(assets, "config", *config, faults);
  // Has to stay ahead of the updates below, which would otherwise work on data that was only
  // partly read.
  faults.Throw();
  config->QuestTreeConfig.UpdateIndices();
  config->FeaturesConfig.DailyRewardFeatureConfig.UpdateDayIds();
  config->ShopConfig.ForgetMissingBlocks();
  return config;
}

}  // namespace Varnholt::Common
