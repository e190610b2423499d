#pragma once

#include <string_view>

#include "Vocabulary/HexCoords.h"

// What is worth an event of its own in the analytics.
namespace Varnholt::Common::Milestones {

bool IsAdsCount(int count);
// The number is the one that the quest has for analytics.
bool IsQuest(int globalIdxForAnalytics);
bool IsHex(std::string_view mapId, HexCoords hex);

}  // namespace Varnholt::Common::Milestones
