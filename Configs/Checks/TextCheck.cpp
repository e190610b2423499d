#include "Configs/Checks/TextCheck.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <bit>
#include <iterator>
#include <regex>
#include <set>
#include <sstream>

#include "Configs/Checks/DataWalk.h"
#include "Configs/Checks/Problems.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Text/Font.h"
#include "Engine/Text/Format.h"
#include "Engine/Text/Language.h"
#include "Engine/Text/TextTags.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Common {
namespace {

// "popup_{0}_level" stands for the texts of several things; one of them is the least.
bool HasText(const Engine::Language& language, std::string_view table, std::string_view key) {
  const size_t gap = key.find("{0}");
  if (gap == std::string_view::npos) return language.Find(table, key);
  const std::string_view start = key.substr(0, gap), end = key.substr(gap + 3);
  const auto texts = language.Tables.find(table);
  return texts != language.Tables.end() && std::ranges::any_of(texts->second, [&](const auto& text) {
           return text.first.starts_with(start) && text.first.ends_with(end);
         });
}

// The placeholders of a text: "{0}" and "{1:F0}" are 0 and 1.
std::set<std::string> FindPlaceholders(const std::string& text) {
  static const std::regex Placeholder("\\{(\\d+)");
  std::set<std::string> found;
  for (std::sregex_iterator next(text.begin(), text.end(), Placeholder), end; next != end; ++next)
    found.insert((*next)[1]);
  return found;
}

void CheckPatterns(const std::string& place, const std::string& text, Problems& problems) {
  static const std::regex Pattern("\\{\\d+:([^}]*)\\}");
  for (std::sregex_iterator next(text.begin(), text.end(), Pattern), end; next != end; ++next)
    problems.Try(place, [&] { Engine::FormatValue(0, (*next)[1].str()); });
}

int CountOpenTags(const std::string& text) {
  static const std::regex Begin("<(color=|nobr>)"), End("</(color|nobr)>");
  const auto count = [&](const std::regex& tag) {
    return std::distance(std::sregex_iterator(text.begin(), text.end(), tag), std::sregex_iterator());
  };
  return static_cast<int>(count(Begin) - count(End));
}

// A tag of other programs, which would be read as it stands. Empty when there is none, as in "Press <Enter>".
std::string FindUnknownTag(const std::string& text) {
  static const std::regex Tag("<(color|nobr|b|i|u|br|size)\\b[^<>{]*>");
  for (const Engine::TaggedSpan& span : Engine::ReadTags(text)) {
    if (std::smatch tag; std::regex_search(span.Text, tag, Tag)) return tag.str();
  }
  return {};
}

void CompareTexts(const std::string& place, const std::string& text, const std::string& original,
                  Problems& problems) {
  CheckPatterns(place, text, problems);
  const std::set<std::string> known = FindPlaceholders(original);
  for (const std::string& placeholder : FindPlaceholders(text)) {
    if (!known.contains(placeholder))
      problems.Add(place, "it has {{{}}}, which the first language lacks", placeholder);
  }
  if (CountOpenTags(text) != CountOpenTags(original))
    problems.Add(place, "a <color> or <nobr> ends in one language only");
}

// The game takes one of them by its number.
void CheckMonths(const Engine::Language& language, Problems& problems) {
  const std::string* const months = language.Find("UI", "months_short");
  if (!months) return;
  std::istringstream words(*months);
  if (std::distance(std::istream_iterator<std::string>(words), {}) != 12)
    problems.Add("UI/months_short", "it needs twelve words, one for each month");
}

// In UTF-8, all bytes of a character but the first begin with the bits 10.
std::string CharacterAt(const std::string& text, size_t place) {
  size_t end = place + 1;
  while (end < text.size() && (text[end] & 0xC0) == 0x80) ++end;
  return text.substr(place, end - place);
}

// The first byte of a character tells its length: by its leading bits of 1, or by none for a single byte.
bool IsUtf8(const std::string& text) {
  for (size_t place = 0; place < text.size();) {
    const size_t length = CharacterAt(text, place).size();
    const int bits = std::countl_one(static_cast<unsigned char>(text[place]));
    if (bits == 1 || std::max(bits, 1) != static_cast<int>(length)) return false;
    place += length;
  }
  return true;
}

void CheckTables(const Engine::Language& language, const Engine::Language& first, Problems& problems) {
  for (const auto& [table, texts] : language.Tables) {
    if (!std::ranges::all_of(texts, [](const auto& text) { return IsUtf8(text.second); }))
      problems.Add(table, "its file must be saved as UTF-8");
    for (const auto& [key, text] : texts) {
      if (!first.Find(table, key))
        problems.Add(fmt::format("{}/{}", table, key), "the first language lacks this text");
    }
  }
}

std::set<std::string> FindUnknownCharacters(const Engine::Language& language, const Engine::Font& font) {
  std::set<std::string> unknown;
  for (const auto& [table, texts] : language.Tables) {
    for (const auto& [key, text] : texts) {
      for (size_t place = 0; place < text.size();) {
        const std::string character = CharacterAt(text, place);
        if (character != "\n" && !font.CanShow(character)) unknown.insert(character);
        place += character.size();
      }
    }
  }
  return unknown;
}

}  // namespace

std::vector<std::string> CheckLanguages(const std::vector<Engine::AssetRef<Engine::Language>>& languages) {
  Problems problems;
  for (size_t i = 0; i < languages.size(); ++i) {
    const Engine::AssetRef<Engine::Language>& language = languages[i];
    if (i > 0 && language->Config.Position == languages[i - 1]->Config.Position)
      problems.Add(language.Key, "{} has the same Position: each language needs its own",
                   languages[i - 1].Key);
    std::string code = language.Key.substr(Engine::Language::KeyPrefix.size());
    std::ranges::replace(code, '_', '-');
    if (!language.Key.ends_with(code))
      problems.Add(language.Key, "phones call it {}: rename this file, and its folder in texts", code);
  }
  return problems.All();
}

std::vector<std::string> CheckTranslation(const Engine::Language& language, const Engine::Language& first) {
  Problems problems;
  for (const auto& [table, texts] : first.Tables) {
    if (!language.Tables.contains(table)) {
      problems.Add(table, "the table is missing");
      continue;
    }
    for (const auto& [key, original] : texts) {
      const std::string place = fmt::format("{}/{}", table, key);
      if (const std::string* const text = language.Find(table, key)) {
        CompareTexts(place, *text, original, problems);
        // Browsers show those of the page, and know more tags.
        if (const std::string tag = FindUnknownTag(*text); !tag.empty() && table != "Page")
          problems.Add(place,
                       "{} is no tag, and would be read as it stands: there are <color=RRGGBB> and <nobr>",
                       tag);
      } else {
        problems.Add(place, "the text is missing");
      }
    }
  }
  CheckTables(language, first, problems);
  CheckMonths(language, problems);
  return problems.All();
}

std::vector<std::string> CheckFont(const Engine::Language& language, Engine::Assets& assets) {
  Problems problems;
  const std::string* const name = language.Find("Fonts", "font");
  if (!name) return {};
  problems.Try("Fonts/font", [&] {
    const std::set<std::string> unknown = FindUnknownCharacters(language, *assets.Get<Engine::Font>(*name));
    if (!unknown.empty())
      problems.Add("Fonts/font",
                   "{0} lacks {1}: fonts/{0}.json needs one more of Faces, which has them. Only "
                   "languages that are written from left to right can be shown",
                   *name, fmt::join(unknown, " "));
  });
  return problems.All();
}

std::vector<std::string> CheckPrefabTexts(Engine::Assets& assets, const Engine::Language& language) {
  Problems problems;
  // Others contain the prefab with the text.
  std::set<std::string> known;
  for (const std::string& prefab : assets.Keys(Engine::Prefab::AssetKind)) {
    assets.Get<Engine::Prefab>(prefab)->Template().VisitTree<Engine::Text>([&](const Engine::Text& text) {
      const std::string& key = text.GetKey();
      const size_t slash = std::min(key.find('/'), key.size());
      if (key.empty() || !known.insert(key).second) return;
      if (!language.Find(key.substr(0, slash), key.substr(std::min(slash + 1, key.size()))))
        problems.Add("prefab " + prefab, "there is no text \"{}\"", key);
    });
  }
  return problems.All();
}

std::vector<std::string> CheckTexts(const Engine::Record& record, const void* data,
                                    const Engine::Language& language) {
  Problems problems;
  WalkData(record, data, "",
           [&](const std::string& place, const Engine::Field& field, const Engine::Type&, const void* value) {
             if (field.TextTable.empty()) return;
             const std::string& key = *static_cast<const std::string*>(value);
             if (key.empty() || HasText(language, field.TextTable, key)) return;
             problems.Add(place, "there is no text \"{}\" in {}", key, field.TextTable);
           });
  return problems.All();
}

}  // namespace Varnholt::Common
