#include "Engine/Text/Language.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

#include "Engine/Assets/Assets.h"
#include "Engine/Records/Json.h"

namespace Engine {

DESCRIBE(LanguageConfig, Position, DecimalSeparator);

namespace {

std::shared_ptr<Language> LoadLanguage(Assets& assets, const std::filesystem::path& file) {
  const std::string name = file.stem().string();
  if (!name.starts_with(Language::KeyPrefix))
    throw std::runtime_error(fmt::format("It must be called {}{}.json", Language::KeyPrefix, name));
  const std::shared_ptr<Language> language = std::make_shared<Language>();
  ReadJsonFile(file, language->Config);
  const std::string code = name.substr(Language::KeyPrefix.size());
  for (const auto& table : std::filesystem::directory_iterator(assets.ContentFolder() / "texts" / code)) {
    if (IsContent(table)) ReadJsonFile(table.path(), language->Tables[table.path().stem()]);
  }
  return language;
}

const bool areLanguagesRegistered = RegisterAssetKind<Language>("languages", LoadLanguage);

}  // namespace

std::vector<AssetRef<Language>> LoadLanguages(Assets& assets) {
  std::vector<AssetRef<Language>> languages;
  for (const std::string& key : assets.Keys(Language::AssetKind))
    languages.push_back(assets.Get<Language>(key));
  if (languages.empty()) throw std::runtime_error("languages: one is the least");
  std::ranges::stable_sort(languages, {}, [](const auto& language) { return language->Config.Position; });
  return languages;
}

const std::string* Language::Find(std::string_view table, std::string_view key) const {
  const auto texts = Tables.find(table);
  if (texts == Tables.end()) return nullptr;
  const auto text = texts->second.find(std::string(key));
  return text != texts->second.end() ? &text->second : nullptr;
}

}  // namespace Engine
