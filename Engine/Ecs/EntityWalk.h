#pragma once

#include "Engine/Ecs/EntityQuery.h"

namespace Engine {

// One walk over the matches of a query.
//
// 1. It visits what matched when it began, in order of creation.
// 2. It skips what died or lost a required component since; a switch that was turned since does not matter.
class EntityWalk {
 public:
  // What has ended is kept for the next: most loops are so short that allocating would take longer.
  static EntityWalk& Begin(const EntityQuery& query);
  static void End(EntityWalk& walk);

  // What is still there of `rest`, the unvisited ones of the last 64 entities, or the matches among the next.
  // Empty when all is over.
  uint64_t Continue(uint64_t rest);
  // The first of these entities.
  int First() const { return static_cast<int>(_word * 64); }
  // What it would have as the query's component at `position`. The others' lie behind it.
  template <class Stored>
  Stored* Place(int position) const {
    return static_cast<Stored*>(_pages[position][_word % WordsOfBlock / WordsOfPage]) +
           _word % WordsOfPage * 64;
  }

 private:
  static constexpr unsigned WordsOfPage = ComponentStore::PageSize / 64;
  static constexpr unsigned WordsOfBlock = ComponentStore::BlockSize / 64;

  explicit EntityWalk(const EntityQuery& query) : _query(query) {}
  void FindPages();

  EntityQuery _query;
  uint64_t _losses = 0;
  std::vector<EntityQuery::Match> _matches;
  size_t _next = 0;
  unsigned _word = 0;
  // Those of the block, for each required component.
  std::array<void* const*, EntityQuery::MostConditions> _pages;
  EntityWalk* _nextIdle = nullptr;
};

}  // namespace Engine
