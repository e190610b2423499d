#pragma once

#include <string_view>

#include "Vocabulary/HexCoords.h"

// What is worth an event of its own in the analytics.
namespace Varnholt::Common::Milestones {

bool IsAdsCount(int count);
// By the quest's number for analytics.
bool IsQuest(int globalIdxForAnalytics);
bool IsHex(std::string_view mapId, HexCoords hex);

}  // namespace Varnholt::Common::Milestones
