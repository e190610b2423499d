#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Signal.h"
#include "Engine/Text/Format.h"

namespace Engine {

class Assets;
class KeyValueStore;
struct Language;

// The texts of the game in the language that the player has chosen.
//
// 1. The languages keep their order; the first stands in where another lacks a text. One that cannot be read
// is left out, with a line in the log.
// 2. It is ready with its first frame. Until then a language can be selected, but nobody is told.
// 3. Each change is announced once.
class Localization {
 public:
  // Starts with the language that the player chose last time, else with the first language of the device that
  // the game speaks, else with the first of the game.
  Localization(Assets& assets, KeyValueStore& settings, std::span<const std::string> deviceLanguages = {});

  void RunFrame();
  bool IsReady() const { return _isReady; }

  const std::vector<std::string>& Codes() const { return _codes; }
  size_t SelectedIndex() const { return _selected; }
  // Empty when the content has no languages, as in small tests.
  const std::string& SelectedCode() const;
  // A number without a language selects the first.
  void Select(size_t index);
  // Tells the code of the new language.
  Signal<std::string> Changed{"Change of language"};

  // A missing text gives its key and one line in the log, an empty key an empty text.
  std::string Text(std::string_view table, std::string_view key) const;
  std::string Text(std::string_view table, std::string_view key,
                   std::span<const TextArgument> arguments) const;
  std::string Text(std::string_view table, std::string_view key,
                   std::initializer_list<TextArgument> arguments) const {
    return Text(table, key, std::span(arguments.begin(), arguments.size()));
  }
  // What stands between whole numbers and decimals. Texts for machines always use the point.
  std::string DecimalSeparator() const;

  // The entry in one language only, or null. This is how assets that differ by language are named, such as
  // the entry "font" of the table "Fonts".
  const std::string* Find(std::string_view table, std::string_view key, size_t language) const;

 private:
  // "pt" also finds "pt-BR", but "pt-PT" does not.
  std::optional<size_t> FindFor(const std::string& wish) const;
  void Announce();

  KeyValueStore& _settings;
  std::vector<std::string> _codes;
  std::vector<AssetRef<Language>> _languages;
  size_t _selected = 0;
  size_t _announced = 0;
  bool _isReady = false;
};

// The languages of this device, the player's favourite first, each as exact as it is known and then without
// its region: "de-AT", "de", "en".
std::vector<std::string> DeviceLanguages();

}  // namespace Engine
