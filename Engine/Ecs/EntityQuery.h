#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <vector>

#include "Engine/Ecs/EntityStore.h"

namespace Engine {

// A question about entities by component numbers; Query puts the types on top.
class EntityQuery {
 public:
  explicit EntityQuery(const EntityStore& entities) : _entities(&entities) {}

  enum class Term : uint8_t {
    Enabled,
    Present,
    NotEnabled,
    // The first of a group of which one is enough, and the others of that group.
    AnyOf,
    OrOf,
  };

  void Ask(Term term, const ComponentType& type);

  bool IsEmpty() const;
  int Count() const;
  // In order of creation.
  std::vector<Entity> Entities() const;
  // The only match; anything else is an error.
  Entity Single() const;
  // The same, but there may be none.
  Entity TrySingle() const;

 private:
  friend class EntityWalk;

  struct Condition {
    int16_t Number;
    Term Kind;
  };
  // The matching ones among 64 entities.
  struct Match {
    int Word;
    uint64_t Bits;
  };

  std::vector<Match> FindMatches() const;
  void FindInBlock(int index, std::vector<Match>& matches) const;
  // Those among 64 entities that are present in everything that the query requires.
  uint64_t StillThere(int word) const;
  // The conditions in words.
  std::string Text() const;

  static constexpr int MostConditions = 16;
  const EntityStore* _entities;
  int _count = 0;
  std::array<Condition, MostConditions> _conditions;
};

// One walk over the matches of a query.
//
// 1. It visits what matched when it began, in order of creation.
// 2. It skips what died or lost a required component since; a switch that was turned since does not matter.
class EntityWalk {
 public:
  EntityWalk(const EntityWalk&) = delete;
  EntityWalk& operator=(const EntityWalk&) = delete;

 protected:
  explicit EntityWalk(const EntityQuery& query);

  // Goes to the next match. `pages` are the values of the query's first `count` components.
  void Advance(void** pages, int count) {
    if (_bits == 0 || _losses != _entities.Losses()) FindNext(pages, count);
    _offset = std::countr_zero(_bits);
    _bits &= _bits - 1;
  }
  bool IsOver() const { return _offset == 64; }
  int Offset() const { return _offset; }
  Entity Current() const { return _entities.At(_first + _offset); }

 private:
  // Sees to it that the next match is the lowest of `_bits`, which are empty at the end.
  void FindNext(void** pages, int count);

  const EntityQuery& _query;
  const EntityStore& _entities;
  uint64_t _bits = 0;
  uint64_t _losses;
  int _first = 0;
  int _offset = 64;
  size_t _next = 0;
  std::vector<EntityQuery::Match> _matches;
};

}  // namespace Engine
