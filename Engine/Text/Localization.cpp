#include "Engine/Text/Localization.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

#include "Engine/Assets/Assets.h"
#include "Engine/Core/Log.h"
#include "Engine/Records/Record.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Text/Language.h"
#include "Engine/Text/LocalizedAsset.h"

namespace Engine {

DESCRIBE(LocalizedAsset, Table, Entry);

namespace {

const std::string SettingsKey = "Language";

}  // namespace

Localization::Localization(Assets& assets, KeyValueStore& settings,
                           std::span<const std::string> deviceLanguages)
    : _settings(settings) {
  for (const std::string& key : assets.Keys(Language::AssetKind)) {
    Guard("Localization", [&] { _languages.push_back(assets.Get<Language>(key)); });
  }
  std::stable_sort(_languages.begin(), _languages.end(),
                   [](const auto& a, const auto& b) { return a->Config.Position < b->Config.Position; });
  for (const AssetRef<Language>& language : _languages) {
    _codes.push_back(language.Key.substr(Language::KeyPrefix.size()));
  }
  std::vector<std::string> wishes = {_settings.GetText(SettingsKey)};
  wishes.insert(wishes.end(), deviceLanguages.begin(), deviceLanguages.end());
  for (const std::string& wish : wishes) {
    if (const std::optional<size_t> language = FindFor(wish)) {
      _selected = *language;
      break;
    }
  }
  _announced = _selected;
}

std::optional<size_t> Localization::FindFor(const std::string& wish) const {
  auto found = std::ranges::find(_codes, wish);
  if (found == _codes.end())
    found = std::ranges::find_if(_codes, [&](const auto& code) { return code.starts_with(wish + "-"); });
  if (found == _codes.end()) return std::nullopt;
  return found - _codes.begin();
}

void Localization::RunFrame() {
  _isReady = true;
  Announce();
}

const std::string& Localization::SelectedCode() const {
  static const std::string none;
  return _codes.empty() ? none : _codes[_selected];
}

void Localization::Select(size_t index) {
  _selected = index < _codes.size() ? index : 0;
  _settings.SetText(SettingsKey, SelectedCode());
  if (_isReady) Announce();
}

void Localization::Announce() {
  if (std::exchange(_announced, _selected) != _selected) Changed.Publish(SelectedCode());
}

std::string Localization::Text(std::string_view table, std::string_view key) const {
  if (key.empty()) return {};
  if (const std::string* const text = Find(table, key, _selected)) return *text;
  Log::Warning("[Localization] {} has no text {}/{}", SelectedCode(), table, key);
  const std::string* const standIn = Find(table, key, 0);
  return standIn ? *standIn : std::string(key);
}

std::string Localization::Text(std::string_view table, std::string_view key,
                               std::span<const TextArgument> arguments) const {
  return FormatText(Text(table, key), arguments, DecimalSeparator());
}

std::string Localization::DecimalSeparator() const {
  return _languages.empty() ? "." : _languages[_selected]->Config.DecimalSeparator;
}

const std::string* Localization::Find(std::string_view table, std::string_view key, size_t language) const {
  return language < _languages.size() ? _languages[language]->Find(table, key) : nullptr;
}

std::vector<std::string> DeviceLanguages() {
  std::vector<std::string> codes;
  for (const char* const variable : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* const value = std::getenv(variable);
    // "de_AT:en" or "de_AT.UTF-8"
    std::istringstream list(value ? value : "");
    for (std::string code; std::getline(list, code, ':');) {
      code = code.substr(0, code.find_first_of(".@"));
      std::replace(code.begin(), code.end(), '_', '-');
      codes.push_back(code);
      if (const size_t region = code.find('-'); region != code.npos) codes.push_back(code.substr(0, region));
    }
    if (!codes.empty()) break;
  }
  return codes;
}

}  // namespace Engine
