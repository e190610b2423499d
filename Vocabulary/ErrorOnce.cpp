#include "Vocabulary/ErrorOnce.h"

#include <set>

#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {

void ErrorOnce(std::string_view tag, std::string text) {
  static std::set<std::string> written;
  const auto [line, isNew] = written.insert(std::move(text));
  if (isNew) EngineLoggerUtils::Error(tag, "{}", *line);
}

}  // namespace Varnholt::Common
