#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Signal.h"
#include "Engine/Text/Format.h"

namespace Engine {

class Record;

struct Language {
  static const Engine::Record& Description();

  // Compared whole: "zh" is not "zh-Hans".
  std::string Code;
  std::string DecimalSeparator = ".";

  friend bool operator==(const Language&, const Language&) = default;
};

// The texts of the game in the language that the player has chosen.
//
// 1. The languages keep their order; the first stands in where another lacks a text.
// 2. Until IsReady, languages may be selected but texts are empty.
// 3. Each change of language is announced once, and never before IsReady.
class Localization {
 public:
  // `wishes` are codes by preference: what the player chose last time, then what the device speaks.
  Localization(std::filesystem::path textsFolder, std::span<const std::string> wishes);

  // Start-up takes a few frames.
  void RunFrame();
  bool IsReady() const { return _isReady; }

  const std::vector<Language>& Languages() const { return _languages; }
  size_t SelectedIndex() const { return _selected; }
  const Language& Selected() const { return _languages[_selected]; }
  // A number without a language selects the first.
  void Select(size_t index);
  Signal<Language> Changed{"Change of language"};

  // A missing text gives its key and one line in the log, an empty key an empty text.
  std::string Text(std::string_view table, std::string_view key) const;
  std::string Text(std::string_view table, std::string_view key,
                   std::span<const TextArgument> arguments) const;
  std::string Text(std::string_view table, std::string_view key,
                   std::initializer_list<TextArgument> arguments) const {
    return Text(table, key, std::span(arguments.begin(), arguments.size()));
  }

  // The entry in one language only, or null. This is how assets that differ by language are named, such as
  // the entry "font" of the table "Fonts".
  const std::string* Find(std::string_view table, std::string_view key, size_t language) const;

 private:
  using Table = std::map<std::string, std::string, std::less<>>;

  std::filesystem::path _folder;
  std::vector<Language> _languages;
  // By language, then by name.
  std::vector<std::map<std::string, Table, std::less<>>> _tables;
  size_t _selected = 0;
  bool _isReady = false;
  bool _mustAnnounce = false;
};

}  // namespace Engine
