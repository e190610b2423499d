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
  query.FindMatches(walk._matches);
  walk._next = walk._matches.data();
  return walk;
}

void EntityWalk::End(EntityWalk& walk) {
  walk._nextIdle = std::exchange(idleWalks, &walk);
}

uint64_t EntityWalk::Continue(uint64_t rest) {
  if (_losses == _query._entities->Losses()) return Next();
  rest &= _query.FindPresent(_word);
  while (!rest && (rest = Next())) rest &= _query.FindPresent(_word);
  FindPages();
  return rest;
}

uint64_t EntityWalk::Next() {
  const EntityQuery::Match match = *_next++;
  const bool isSameBlock = match.Word / WordsOfBlock == _word / WordsOfBlock;
  _word = match.Word;
  if (!isSameBlock && match.Bits) FindPages();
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
