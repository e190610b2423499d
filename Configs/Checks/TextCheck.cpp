#include "Configs/Checks/TextCheck.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <regex>
#include <set>

#include "Configs/Checks/DataWalk.h"
#include "Configs/Checks/Problems.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Text/Font.h"
#include "Engine/Text/Language.h"
#include "Engine/Text/TextTags.h"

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

int CountOpenTags(const std::string& text) {
  static const std::regex Begin("<(color=|nobr>)"), End("</(color|nobr)>");
  const auto count = [&](const std::regex& tag) {
    return std::distance(std::sregex_iterator(text.begin(), text.end(), tag), std::sregex_iterator());
  };
  return static_cast<int>(count(Begin) - count(End));
}

// What looks like a tag, but would be read as it stands; empty when there is nothing like that.
std::string FindUnknownTag(const std::string& text) {
  static const std::regex Tag("<[A-Za-z][^<>{]*>");
  for (const Engine::TaggedSpan& span : Engine::ReadTags(text)) {
    if (std::smatch tag; std::regex_search(span.Text, tag, Tag)) return tag.str();
  }
  return {};
}

void CompareTexts(const std::string& place, const std::string& text, const std::string& original,
                  Problems& problems) {
  const std::set<std::string> known = FindPlaceholders(original);
  for (const std::string& placeholder : FindPlaceholders(text)) {
    if (!known.contains(placeholder))
      problems.Add(place, "it has {{{}}}, which the first language lacks", placeholder);
  }
  if (CountOpenTags(text) != CountOpenTags(original))
    problems.Add(place, "a <color> or <nobr> ends in one language only");
  if (const std::string tag = FindUnknownTag(text); !tag.empty())
    problems.Add(place, "{} is no tag, and would be read as it stands: there are <color=RRGGBB> and <nobr>",
                 tag);
}

// In UTF-8, all bytes of a character but the first begin with the bits 10.
std::string CharacterAt(const std::string& text, size_t place) {
  size_t end = place + 1;
  while (end < text.size() && (text[end] & 0xC0) == 0x80) ++end;
  return text.substr(place, end - place);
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
      } else {
        problems.Add(place, "the text is missing");
      }
    }
  }
  return problems.All();
}

std::vector<std::string> CheckFont(const Engine::Language& language, Engine::Assets& assets) {
  Problems problems;
  const std::string* const name = language.Find("Fonts", "font");
  if (!name) return {};
  problems.Try("Fonts/font", [&] {
    const std::set<std::string> unknown = FindUnknownCharacters(language, *assets.Get<Engine::Font>(*name));
    if (!unknown.empty())
      problems.Add("Fonts/font", "{0} lacks {1}: fonts/{0}.json needs one more of Faces, which has them",
                   *name, fmt::join(unknown, " "));
  });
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
