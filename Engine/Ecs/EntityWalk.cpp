#include "Engine/Ecs/EntityWalk.h"

#include <utility>

namespace Engine {
namespace {

constinit EntityWalk* idleWalks = nullptr;

}  // namespace

EntityWalk& EntityWalk::Begin(const EntityQuery& query) {
  EntityWalk& walk = idleWalks ? *idleWalks : *new EntityWalk(query);
  idleWalks = walk._nextIdle;
  walk._query = query;
  walk._losses = query._entities->Losses();
  walk._word = ~0u;
  walk._end = query.FindMatches(walk._matches);
  walk._next = walk._matches.data();
  return walk;
}

void EntityWalk::End(EntityWalk& walk) {
  walk._nextIdle = std::exchange(idleWalks, &walk);
}

uint64_t EntityWalk::Continue(uint64_t rest) {
  // Most walks lose nothing. Then nobody asks before all of the last 64 are visited, and the next ones are
  // still as they were found.
  if (_losses == _query._entities->Losses()) return _next == _end ? 0 : Next();
  if (rest) rest &= _query.FindPresent(_word);
  while (!rest && _next != _end) {
    rest = Next();
    rest &= _query.FindPresent(_word);
  }
  if (rest) FindPages();
  return rest;
}

uint64_t EntityWalk::Next() {
  const EntityQuery::Match& match = *_next++;
  const bool isSameBlock = match.Word / WordsOfBlock == _word / WordsOfBlock;
  _word = match.Word;
  if (!isSameBlock) FindPages();
  return match.Bits;
}

void EntityWalk::FindPages() {
  for (int i = 0; i < _query._requiredCount; ++i) {
    const ComponentStore& components = *_query._entities->Components(_query._conditions[i].Number);
    const ComponentStore::Block* const block = components.GetBlock(_word / WordsOfBlock);
    _pages[i] = block ? block->Pages : nullptr;
  }
}

}  // namespace Engine
