#pragma once

#include <bit>
#include <tuple>

#include "Engine/Ecs/EntityWalk.h"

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

  // Only entities that have each T, enabled.
  template <class... T>
  Query With() const {
    return Asking<T...>(Term::Enabled, Term::Enabled);
  }
  // Only entities that have at least one T, enabled.
  template <class... T>
  Query Any() const {
    return Asking<T...>(Term::AnyOf, Term::OrOf);
  }
  // Only entities that lack each T, or have it disabled.
  template <class... T>
  Query None() const {
    return Asking<T...>(Term::NotEnabled, Term::NotEnabled);
  }
  // Only entities that have each T, enabled or not.
  template <class... T>
  Query Present() const {
    return Asking<T...>(Term::Present, Term::Present);
  }
  // Only entities that have each T, disabled.
  template <EnableableComponent... T>
  Query Disabled() const {
    return Asking<T...>(Term::Present, Term::Present).template None<T...>();
  }

  // A loop's place. What changes with each step is kept here and nowhere else, so that the compiler can hold
  // it in registers.
  class Walk {
   public:
    explicit Walk(const Query& query) : _entities(query.Store()), _walk(EntityWalk::Begin(query)) { Load(); }
    ~Walk() { EntityWalk::End(_walk); }
    Walk(const Walk&) = delete;
    Walk& operator=(const Walk&) = delete;

    Walk& operator++() {
      _rest &= _rest - 1;
      if (!_rest || _losses != _entities.Losses()) [[unlikely]]
        Load();
      return *this;
    }
    bool operator!=(std::nullptr_t) const { return _rest != 0; }
    std::tuple<Entity, Reference<C>...> operator*() const { return Read(std::index_sequence_for<C...>()); }

   private:
    void Load() {
      _rest = _walk.Continue(_rest);
      _losses = _entities.Losses();
      if (_rest) LoadPlaces(std::index_sequence_for<C...>());
    }
    template <size_t... I>
    void LoadPlaces(std::index_sequence<I...>) {
      _first = _walk.First();
      ((std::get<I>(_places) = _walk.Place<Stored<std::remove_const_t<C>>>(I)), ...);
    }
    template <size_t... I>
    std::tuple<Entity, Reference<C>...> Read(std::index_sequence<I...>) const {
      const unsigned offset = std::countr_zero(_rest);
      return {_entities.At(_first + static_cast<int>(offset)),
              *ContentOf<std::remove_const_t<C>>(std::get<I>(_places) + offset)...};
    }

    const EntityStore& _entities;
    EntityWalk& _walk;
    // Which of the current 64 entities are still to come, the present one included.
    uint64_t _rest = 0;
    int _first = 0;
    uint64_t _losses = 0;
    // Where the first of these 64 entities has its components.
    std::tuple<Stored<std::remove_const_t<C>>*...> _places;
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
