#pragma once

#include <string>

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// A quest's place in the tree.
struct QuestLocator {
  static const Engine::Record& Description();

  int LineIdx = -1;
  int GroupIdx = -1;
  int BlockIdx = -1;
  int QuestIdx = -1;
  // -1 unless the quest is one of several that run side by side.
  int SubQuestIdx = -1;
  // The running number within the line.
  int GlobalIdx = -1;
  int GlobalIdxForAnalytics = -1;

  static QuestLocator EmptyLocator() { return {}; }
  static QuestLocator ZeroLocator() { return {0, 0, 0, 0, -1, 0, 10000}; }

  bool IsFirst() const { return GlobalIdx == 0; }
  bool IsValid() const;

  friend bool operator==(const QuestLocator& a, const QuestLocator& b);
  // Quests of different lines have no order: every comparison of them is false. Sub-quests of one quest count
  // as equal here.
  friend bool operator<(const QuestLocator& a, const QuestLocator& b);
  friend bool operator<=(const QuestLocator& a, const QuestLocator& b);
  friend bool operator>(const QuestLocator& a, const QuestLocator& b) { return b < a; }
  friend bool operator>=(const QuestLocator& a, const QuestLocator& b) { return b <= a; }
};

}  // namespace Varnholt::Common
