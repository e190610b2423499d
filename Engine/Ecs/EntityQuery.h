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
    // Of several components one is enough. AnyOf begins such a group, OrOf adds another one to it.
    AnyOf,
    OrOf,
  };

  void Ask(Term term, const ComponentType& type);

  bool IsEmpty() const;
  int Count() const;
  // The matches, in order of creation.
  std::vector<Entity> Entities() const;
  // The only match; anything else is an error.
  Entity Single() const;
  // The only match, or the null entity when there is none. Several are an error.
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

  // The matches among the 64 entities of a word.
  struct Match {
    unsigned Word;
    uint64_t Bits;
  };

  static bool IsRequired(Term term) { return term == Term::Enabled || term == Term::Present; }
  // Writes the matches over what `matches` held, and tells where they end: what lies behind is old.
  const Match* FindMatches(std::vector<Match>& matches) const;
  // Calls `visit` with each match until it returns false.
  template <class Visit>
  void VisitMatches(const Visit& visit) const;
  // Gives the words of the block that may hold matches, one bit for each.
  uint64_t FindSources(unsigned block, Sources& sources) const;
  // The entities of a word that meet the other conditions: to lack a component, or to have one of several.
  uint64_t TestOthers(const Sources& sources, unsigned word) const;
  // The entities of a word that have every required component, on or off.
  uint64_t FindPresent(unsigned word) const;
  // The conditions as a text for errors.
  std::string Text() const;

  const EntityStore* _entities;
  int _count = 0;
  // The required conditions come first. Otherwise they stand in the order in which they were asked.
  int _requiredCount = 0;
  std::array<Condition, MostConditions> _conditions;
};

}  // namespace Engine
