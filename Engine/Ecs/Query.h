#pragma once

#include <tuple>

#include "Engine/Ecs/EntityQuery.h"

namespace Engine {

// The entities that have all of C, present and enabled, for a range-based for:
//
//   for (auto [entity, health, speed] : world.Query<C_Health, const C_Speed>().With<C_HeroTag>()) ...
//
// The loop may change anything; see EntityWalk for what it then visits. A query may be kept and walked again.
template <class... C>
class Query : public EntityQuery {
 public:
  explicit Query(const EntityStore& entities) : EntityQuery(entities) {
    (Ask(Term::Enabled, ComponentOf<std::remove_const_t<C>>()), ...);
  }

  // Present and enabled.
  template <class... T>
  Query With() const {
    return Asking<T...>(Term::Enabled, Term::Enabled);
  }
  // One of them at least, present and enabled.
  template <class... T>
  Query Any() const {
    return Asking<T...>(Term::AnyOf, Term::OrOf);
  }
  // Absent or disabled.
  template <class... T>
  Query None() const {
    return Asking<T...>(Term::NotEnabled, Term::NotEnabled);
  }
  // On or off.
  template <class... T>
  Query Present() const {
    return Asking<T...>(Term::Present, Term::Present);
  }
  // Present, but off.
  template <EnableableComponent... T>
  Query Disabled() const {
    return Asking<T...>(Term::Present, Term::Present).template None<T...>();
  }

  class Walk : public EntityWalk {
   public:
    explicit Walk(const Query& query) : EntityWalk(query) { ++*this; }

    Walk& operator++() {
      Advance(_pages, sizeof...(C));
      return *this;
    }
    bool operator!=(std::nullptr_t) const { return !IsOver(); }
    std::tuple<Entity, Reference<C>...> operator*() const { return Read(std::index_sequence_for<C...>()); }

   private:
    template <size_t... I>
    std::tuple<Entity, Reference<C>...> Read(std::index_sequence<I...>) const {
      return {Current(), *ContentOf<std::remove_const_t<C>>(
                             static_cast<Stored<std::remove_const_t<C>>*>(_pages[I]) + Offset())...};
    }

    void* _pages[sizeof...(C) + 1];
  };

  Walk begin() const { return Walk(*this); }
  std::nullptr_t end() const { return nullptr; }

 private:
  template <class... T>
  Query Asking(Term first, Term others) const {
    Query query = *this;
    ((query.Ask(first, ComponentOf<T>()), first = others), ...);
    return query;
  }
};

}  // namespace Engine
