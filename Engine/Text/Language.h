#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Assets/AssetRef.h"

namespace Engine {

class Assets;
class Record;

struct LanguageConfig {
  static const Engine::Record& Description();

  // The languages are listed by this; the first stands in where another lacks a text.
  int Position = 0;
  std::string DecimalSeparator = ".";
};

// All texts of one language: languages/Locale-<code>.json describes it, texts/<code>/<table>.json hold the
// texts.
struct Language {
  static constexpr std::string_view AssetKind = "Language";
  static constexpr std::string_view KeyPrefix = "Locale-";

  LanguageConfig Config;
  // By name.
  std::map<std::string, std::map<std::string, std::string>, std::less<>> Tables;

  // The entry, or null.
  const std::string* Find(std::string_view table, std::string_view key) const;
};

// All languages of the game, the first one first. Throws when there is none, or one cannot be read.
std::vector<AssetRef<Language>> LoadLanguages(Assets& assets);

}  // namespace Engine
