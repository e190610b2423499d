#include "Configs/Checks/FolderCheck.h"

#include <algorithm>

#include "Configs/Checks/AssetCheck.h"
#include "Configs/Checks/ContentCheck.h"
#include "Configs/Checks/MonsterPrefabCheck.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/SettingsCheck.h"
#include "Configs/Checks/TextCheck.h"
#include "Configs/Checks/ViewChecks.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/LoadGameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Records/Json.h"
#include "Engine/Services/Local/LocalStore.h"
#include "Engine/Text/Language.h"
#include "Settings/GameSettings.h"

namespace Varnholt::Common {
namespace {

std::vector<std::string> CheckStore(const IAPConfig& sold, const std::filesystem::path& file) {
  std::map<std::string, Engine::StoreProduct> store;
  if (std::filesystem::exists(file)) Engine::ReadJsonFile(file, store);
  Problems problems;
  for (const ProductData& product : sold.Products) {
    const auto& [price, days] = store[product.ProductId];
    if (price.Text.empty() || price.Millionths <= 0 || price.Currency.empty())
      problems.Add("services/Products.json", "{} has no whole Price", product.ProductId);
    if (product.Type == ProductType::Subscription && days <= 0)
      problems.Add("services/Products.json", "{} has no Days, after which it is paid for again",
                   product.ProductId);
  }
  return problems.All();
}

}  // namespace

std::vector<std::string> CheckFolder(const std::filesystem::path& content) {
  std::vector<std::string> problems;
  const auto add = [&](const std::vector<std::string>& found) {
    problems.insert(problems.end(), found.begin(), found.end());
  };
  try {
    // Texts in prefabs ask it for the language.
    Engine::Application application({.Content = content, .Data = {}});
    Engine::Assets& assets = application.GetAssets();
    const std::vector<std::string> wrongFiles = CheckAssetFiles(assets);
    add(wrongFiles);
    const std::shared_ptr<GameConfig> config = LoadGameConfig(assets);
    const std::shared_ptr<GameSettings> settings = LoadGameSettings(assets);
    const Engine::AssetRef<TileRegistry> tiles = assets.Get<TileRegistry>("TileRegistry");
    add(CheckContent(*config, *tiles));
    add(CheckAssets(*config, *tiles, assets));
    // A game with one planet may do without the window.
    const std::filesystem::path planets = content / "prefabs/windows/PlanetWindow.json";
    if (std::filesystem::exists(planets))
      add(CheckPlanetCells(config->PlanetsConfig, Engine::ParseJsonFile(planets)));
    add(CheckSettings(*config, *settings, assets));
    add(CheckMonsterPrefabs(*config, *settings, assets));
    add(CheckStore(config->DefaultIAPConfig, content / "services/Products.json"));
    const std::vector<Engine::AssetRef<Engine::Language>> languages = Engine::LoadLanguages(assets);
    add(CheckLanguages(languages));
    add(CheckTexts(*config, *languages.front()));
    add(CheckTexts(*settings, *languages.front()));
    for (const Engine::AssetRef<Engine::Language>& language : languages) {
      for (const auto& found :
           {CheckTranslation(*language, *languages.front()), CheckFont(*language, assets)}) {
        for (const std::string& problem : found) problems.push_back(language.Key + ": " + problem);
      }
    }
    // These read all prefabs.
    if (!wrongFiles.empty()) return problems;
    add(CheckPrefabTexts(assets, *languages.front()));
    add(CheckViews(*config, assets));
    add(CheckShopBlocks(config->ShopConfig.ShopBlockOrder, assets));
  } catch (const std::exception& error) {
    problems.push_back(error.what());
  }
  return problems;
}

}  // namespace Varnholt::Common
