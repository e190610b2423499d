#include "Configs/LoadGameConfig.h"

#include <fmt/core.h>

#include <set>

#include "Configs/GameConfig.h"
#include "Engine/Assets/AssetResolver.h"
#include "Engine/Assets/Assets.h"

namespace Varnholt::Common {
namespace {

// Goes on after a mistake, to find them all.
class Faults {
 public:
  template <class Read>
  void Collect(Read read) {
    try {
      read();
    } catch (const std::exception& error) {
      _all += (_all.empty() ? "" : "\n") + std::string(error.what());
    }
  }
  void Throw() const {
    if (!_all.empty()) throw Engine::JsonError(_all);
  }

 private:
  std::string _all;
};

void ReadSection(const std::filesystem::path& file, GameConfig& config, Engine::AssetResolver& names) {
  const Engine::Field* const section = GameConfig::Description().Find(file.stem().string());
  if (!section) throw Engine::JsonError(fmt::format("{}: there is no such section", file.string()));
  const Engine::JsonValue json = Engine::ParseJsonFile(file);
  Engine::JsonReader reader(file.string(), json, Engine::JsonForm::Design, &names);
  reader.Read(json, section->ValueType(), section->In(&config));
  reader.ThrowFaults();
}

}  // namespace

std::shared_ptr<GameConfig> LoadGameConfig(Engine::Assets& assets) {
  const std::shared_ptr<GameConfig> config = std::make_shared<GameConfig>();
  Faults faults;
  for (const std::string& id : assets.Keys(MapConfig::AssetKind)) {
    faults.Collect([&] { config->MapConfigs.push_back(assets.Get<MapConfig>(id).Share()); });
  }
  for (const std::string& id : assets.Keys(ScenarioConfig::AssetKind)) {
    faults.Collect(
        [&] { config->ScenariosConfig.Scenarios.push_back(assets.Get<ScenarioConfig>(id).Share()); });
  }
  Engine::AssetResolver names(assets);
  const std::filesystem::directory_iterator folder(assets.ContentFolder() / "config");
  for (const std::filesystem::path& file : std::set<std::filesystem::path>(begin(folder), end(folder))) {
    faults.Collect([&] { ReadSection(file, *config, names); });
  }
  faults.Throw();
  config->QuestTreeConfig.UpdateIndices();
  config->FeaturesConfig.DailyRewardFeatureConfig.UpdateDayIds();
  return config;
}

}  // namespace Varnholt::Common
