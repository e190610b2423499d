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
  walk._next = 0;
  walk._word = ~0u;
  query.FindMatches(walk._matches);
  return walk;
}

void EntityWalk::End(EntityWalk& walk) {
  walk._nextIdle = std::exchange(idleWalks, &walk);
}

uint64_t EntityWalk::Continue(uint64_t rest) {
  const bool allAreThere = _losses == _query._entities->Losses();
  if (rest) rest &= _query.FindPresent(_word);
  while (!rest) {
    if (_next == _matches.size()) return 0;
    const EntityQuery::Match& match = _matches[_next++];
    const bool isSameBlock = match.Word / WordsOfBlock == _word / WordsOfBlock;
    _word = match.Word;
    rest = allAreThere ? match.Bits : match.Bits & _query.FindPresent(_word);
    if (!isSameBlock) FindPages();
  }
  if (!allAreThere) FindPages();
  return rest;
}

void EntityWalk::FindPages() {
  for (int i = 0; i < _query._requiredCount; ++i) {
    const ComponentStore& components = *_query._entities->Components(_query._conditions[i].Number);
    const ComponentStore::Block* const block = components.GetBlock(_word / WordsOfBlock);
    _pages[i] = block ? block->Pages : nullptr;
  }
}

}  // namespace Engine
