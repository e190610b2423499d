#pragma once

#include <array>
#include <cstdint>
#include <string>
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
  // The bits that each condition looks at, in one block.
  using Sources = std::array<const EntityBits*, MostConditions>;

  // The matching ones among 64 entities.
  struct Match {
    unsigned Word;
    uint64_t Bits;
  };

  static bool IsRequired(Term term) { return term == Term::Enabled || term == Term::Present; }
  // In place of what `matches` held.
  void FindMatches(std::vector<Match>& matches) const;
  // Calls `visit` with each match until it returns false.
  template <class Visit>
  void VisitMatches(const Visit& visit) const;
  // Gives the words of the block that may hold matches, one bit for each.
  uint64_t FindSources(unsigned block, Sources& sources) const;
  // Those of a word that meet the conditions which ask for more than to have something.
  uint64_t TestOthers(const Sources& sources, unsigned word) const;
  // Those of a word that are present in everything that the query requires.
  uint64_t FindPresent(unsigned word) const;
  // The conditions in words.
  std::string Text() const;

  const EntityStore* _entities;
  int _count = 0;
  // The required ones come first, each kind in the order in which they were asked.
  int _requiredCount = 0;
  std::array<Condition, MostConditions> _conditions;
};

}  // namespace Engine
