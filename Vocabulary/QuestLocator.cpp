#include "Vocabulary/QuestLocator.h"

#include <tuple>

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(QuestLocator, LineIdx, GroupIdx, BlockIdx, QuestIdx, SubQuestIdx, GlobalIdx, GlobalIdxForAnalytics);

namespace {

std::tuple<int, int, int> PlaceInLine(const QuestLocator& locator) {
  return {locator.GroupIdx, locator.BlockIdx, locator.QuestIdx};
}

}  // namespace

bool QuestLocator::IsValid() const {
  return LineIdx != -1 && GroupIdx != -1 && BlockIdx != -1 && QuestIdx != -1 && GlobalIdx != -1;
}

bool operator==(const QuestLocator& a, const QuestLocator& b) {
  return a.LineIdx == b.LineIdx && PlaceInLine(a) == PlaceInLine(b) && a.SubQuestIdx == b.SubQuestIdx &&
         a.GlobalIdx == b.GlobalIdx;
}

bool operator<(const QuestLocator& a, const QuestLocator& b) {
  return a.LineIdx == b.LineIdx && PlaceInLine(a) < PlaceInLine(b);
}

bool operator<=(const QuestLocator& a, const QuestLocator& b) {
  return a.LineIdx == b.LineIdx && PlaceInLine(a) <= PlaceInLine(b);
}

}  // namespace Varnholt::Common
