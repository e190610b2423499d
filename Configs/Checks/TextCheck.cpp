#include "Configs/Checks/TextCheck.h"

#include <algorithm>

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

}  // namespace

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
