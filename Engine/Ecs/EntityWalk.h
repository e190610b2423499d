#pragma once

#include "Engine/Ecs/EntityQuery.h"

namespace Engine {

// One walk over the matches of a query.
//
// 1. It visits what matched when it began, in order of creation.
// 2. It skips what died or lost a required component since; a switch that was turned since does not matter.
class EntityWalk {
 public:
  // The matches in one page, as offsets from its first entity.
  struct Part {
    int First = 0;
    const uint8_t* Next = nullptr;
    const uint8_t* End = nullptr;
  };

  explicit EntityWalk(const EntityQuery& query);

  // What is still there of the last part from `next` on, or the part after it. Empty when all is over.
  Part Continue(const uint8_t* next);
  // What the entities of the last part have as the query's component at `position`.
  void* Page(int position) const;

 private:
  // Gives the end of the list.
  uint8_t* ListPage(unsigned firstOffset);

  EntityQuery _query;
  const uint64_t _losses;
  const std::vector<EntityQuery::Match> _matches;
  unsigned _page = 0;
  // The matches of the page.
  size_t _begin = 0;
  size_t _end = 0;
  // Written eight at a time.
  uint8_t _offsets[ComponentStore::PageSize + 8];
  const uint8_t* _lastOffset = nullptr;
};

}  // namespace Engine
