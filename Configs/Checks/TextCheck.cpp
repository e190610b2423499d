#include "Configs/Checks/TextCheck.h"

#include "Configs/Checks/DataWalk.h"
#include "Configs/Checks/Problems.h"
#include "Engine/Text/Language.h"

namespace Varnholt::Common {

std::vector<std::string> CheckTexts(const Engine::Record& record, const void* data,
                                    const Engine::Language& language) {
  Problems problems;
  WalkData(record, data, "",
           [&](const std::string& place, const Engine::Field& field, const Engine::Type&, const void* value) {
             if (field.TextTable.empty()) return;
             const std::string& key = *static_cast<const std::string*>(value);
             if (key.empty() || language.Find(field.TextTable, key)) return;
             problems.Add(place, "there is no text \"{}\" in {}", key, field.TextTable);
           });
  return problems.All();
}

}  // namespace Varnholt::Common
