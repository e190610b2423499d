#pragma once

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

  // What changes with each step is kept here and nowhere else, so that the compiler can hold it in registers.
  class Walk {
   public:
    explicit Walk(const Query& query) : _entities(query.Store()), _walk(std::make_unique<EntityWalk>(query)) {
      Load();
    }

    Walk& operator++() {
      ++_part.Next;
      if (_part.Next == _part.End || _losses != _entities.Losses()) Load();
      return *this;
    }
    bool operator!=(std::nullptr_t) const { return _part.Next != _part.End; }
    std::tuple<Entity, Reference<C>...> operator*() const { return Read(std::index_sequence_for<C...>()); }

   private:
    void Load() {
      _part = _walk->Continue(_part.Next);
      _losses = _entities.Losses();
      if (_part.Next != _part.End) LoadPages(std::index_sequence_for<C...>());
    }
    template <size_t... I>
    void LoadPages(std::index_sequence<I...>) {
      ((std::get<I>(_pages) = static_cast<Stored<std::remove_const_t<C>>*>(_walk->Page(I))), ...);
    }
    template <size_t... I>
    std::tuple<Entity, Reference<C>...> Read(std::index_sequence<I...>) const {
      const size_t offset = *_part.Next;
      return {_entities.At(_part.First + static_cast<int>(offset)),
              *ContentOf<std::remove_const_t<C>>(std::get<I>(_pages) + offset)...};
    }

    const EntityStore& _entities;
    std::unique_ptr<EntityWalk> _walk;
    EntityWalk::Part _part;
    uint64_t _losses = 0;
    std::tuple<Stored<std::remove_const_t<C>>*...> _pages;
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
