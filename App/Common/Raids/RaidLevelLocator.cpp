#include "App/Common/Raids/RaidLevelLocator.h"

#include <fmt/core.h>

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(RaidLevelLocator, Planet, Idx, GlobalIdx);

std::string RaidLevelLocator::ToString() const {
  return fmt::format("{0}/{1}/{2}", Planet, Idx, GlobalIdx);
}

}  // namespace Varnholt::Common
