/*
 * Keeps a small set of rule kinds, each with a priority, and offers them in the order of their
 * turn. Adding and removing change the entries and then rebuild the sorted list, so reading it
 * costs no sorting. The template flag chooses whether high or low numbers go first.
 */
#pragma once

#include <algorithm>
#include <vector>

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(HeroAttackHandlerType, Default = 0, DeathBonus = 1, FullShield = 2);
DESCRIBED_ENUM(HeroAttackPreProcessorType, DoubleDamage = 0);
DESCRIBED_ENUM(HeroGatherHandlerType, Default = 0, InstantGather = 1);
DESCRIBED_ENUM(HeroGatherPostProcessorType, DoubleGatherPerPunch = 0, InstantDepositRespawn = 1);
DESCRIBED_ENUM(DepositRestorePostProcessorType, GoldDefault = 0, GoldDeposit = 1);

// A few kinds of rules in the order in which they get their turn. Among equals, the one that came first.
template <class Kind, bool HighestFirst>
class PrioritizedKinds {
 public:
  // A kind that is there gets the new priority.
  void AddTypeWithPriority(Kind kind, int priority) {
    const auto found =
        std::find_if(_entries.begin(), _entries.end(), [&](const Entry& e) { return e.Type == kind; });
    if (found != _entries.end()) {
      // The entry keeps its place in the order of arrival, so a new priority doesn't make it a
      // latecomer among equals.
      found->Priority = priority;
    } else {
      _entries.push_back({kind, priority});
    }
    Sort();
  }
  void RemoveType(Kind kind) {
    // Removing a kind that isn't there changes nothing. One that is added again later counts as
    // new and goes behind its equals.
    std::erase_if(_entries, [&](const Entry& entry) { return entry.Type == kind; });
    Sort();
  }
  // The list is refilled by each change, so don't add or remove kinds while walking through it.
  const std::vector<Kind>& SortedTypes() const { return _sorted; }

 private:
  struct Entry {
    Kind Type;
    int Priority;
  };

  void Sort() {
    // Sorts a copy so that the entries stay in order of arrival. Say A came with 1 and B with 2,
    // highest first: B leads. Once A is raised to 2, A leads, as it came first; sorting the
    // entries themselves would have kept B ahead.
    std::vector<Entry> entries = _entries;
    std::stable_sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) {
      return HighestFirst ? a.Priority > b.Priority : a.Priority < b.Priority;
    });
    _sorted.clear();
    for (const Entry& entry : entries) _sorted.push_back(entry.Type);
  }

  std::vector<Entry> _entries;
  std::vector<Kind> _sorted;
};

using PrioritizedListOfHeroAttackTypes = PrioritizedKinds<HeroAttackHandlerType, true>;
using PrioritizedListOfHeroGatherTypes = PrioritizedKinds<HeroGatherHandlerType, true>;
using PrioritizedListOfDepositRestorePostProcessorTypes =
    PrioritizedKinds<DepositRestorePostProcessorType, false>;

}  // namespace Varnholt::Common
