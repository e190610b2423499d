#pragma once

#include "Engine/Ecs/EntityQuery.h"

namespace Engine {

// One walk over the matches of a query.
//
// 1. It visits what matched when it began, in order of creation.
// 2. It skips what died or lost a required component since; a switch that was turned since does not matter.
class EntityWalk {
 public:
  // Walks that have ended are used again: most loops are so short that allocating would take longer.
  static EntityWalk& Begin(const EntityQuery& query);
  static void End(EntityWalk& walk);

  // The next matches, one bit for each of 64 entities. These are what still exists of `rest`, the unvisited
  // ones of the last 64, or else those of the next 64. 0 when the walk is over.
  uint64_t Continue(uint64_t rest);
  // The index of the first of these 64 entities.
  int First() const { return static_cast<int>(_word * 64); }
  // Where the first of these 64 entities would have the query's component at `position`. Those of the others
  // lie behind it.
  template <class Stored>
  Stored* Place(int position) const {
    return static_cast<Stored*>(_pages[position][_word % WordsOfBlock / WordsOfPage]) +
           _word % WordsOfPage * 64;
  }

 private:
  static constexpr unsigned WordsOfPage = ComponentStore::PageSize / 64;
  static constexpr unsigned WordsOfBlock = ComponentStore::BlockSize / 64;

  explicit EntityWalk(const EntityQuery& query) : _query(query) {}
  // Goes on to the next 64 entities with matches, and gives those, also what has been lost since.
  uint64_t Next();
  void FindPages();

  EntityQuery _query;
  uint64_t _losses = 0;
  std::vector<EntityQuery::Match> _matches;
  // The part of `_matches` that is still to come.
  const EntityQuery::Match* _next = nullptr;
  const EntityQuery::Match* _end = nullptr;
  unsigned _word = 0;
  // The pages of the current block, for each required component.
  std::array<void* const*, EntityQuery::MostConditions> _pages;
  EntityWalk* _nextIdle = nullptr;
};

}  // namespace Engine
