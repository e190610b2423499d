#include "Configs/Checks/TextCheck.h"

#include <algorithm>
#include <regex>
#include <set>

#include "Configs/Checks/DataWalk.h"
#include "Configs/Checks/Problems.h"
#include "Engine/Text/Language.h"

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

}  // namespace

std::vector<std::string> CheckTranslation(const Engine::Language& language, const Engine::Language& first) {
  Problems problems;
  for (const auto& [table, texts] : language.Tables) {
    for (const auto& [key, text] : texts) {
      const std::string* const original = first.Find(table, key);
      if (!original) continue;
      const std::string place = fmt::format("{}/{}", table, key);
      const std::set<std::string> known = FindPlaceholders(*original);
      for (const std::string& placeholder : FindPlaceholders(text)) {
        if (!known.contains(placeholder))
          problems.Add(place, "it has {{{}}}, which the first language lacks", placeholder);
      }
      if (CountOpenTags(text) != CountOpenTags(*original))
        problems.Add(place, "a <color> or <nobr> ends in one language only");
    }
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
