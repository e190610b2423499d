#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "Engine/Ecs/EntityStore.h"

namespace Engine {

// A question about entities by component numbers; Query adds the types.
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

 protected:
  const EntityStore& Store() const { return *_entities; }

 private:
  friend class EntityWalk;

  static constexpr int MostConditions = 16;
  struct Condition {
    int16_t Number;
    Term Kind;
  };

  // The matching ones among 64 entities.
  struct Match {
    unsigned Word;
    uint64_t Bits;
  };

  static bool IsRequired(Term term) { return term == Term::Enabled || term == Term::Present; }
  std::vector<Match> FindMatches() const;
  // Calls `visit` with each match until it returns false.
  template <class Visit>
  void VisitMatches(const Visit& visit) const;
  // Those of a word of one block that meet the conditions, of which each has its bits in `sources`.
  uint64_t Test(const std::array<const EntityBits*, MostConditions>& sources, unsigned word) const;
  // Those of a word that are present in everything that the query requires.
  uint64_t FindPresent(unsigned word) const;
  // The conditions in words.
  std::string Text() const;

  const EntityStore* _entities;
  bool _requiresNothing = true;
  int _count = 0;
  std::array<Condition, MostConditions> _conditions;
};

}  // namespace Engine
