#include "Engine/Ecs/EntityQuery.h"

#include <fmt/core.h>

#include <bit>
#include <stdexcept>

namespace Engine {

void EntityQuery::Ask(Term term, const ComponentType& type) {
  if (_count == MostConditions) {
    throw std::length_error(fmt::format("A query has one condition too many: {}", type.Name));
  }
  const Condition added = {static_cast<int16_t>(type.Number), term};
  int place = _count++;
  if (IsRequired(term)) {
    for (; place > _requiredCount; --place) _conditions[place] = _conditions[place - 1];
    ++_requiredCount;
  }
  _conditions[place] = added;
}

bool EntityQuery::IsEmpty() const {
  bool isEmpty = true;
  VisitMatches([&](const Match&) { return isEmpty = false; });
  return isEmpty;
}

int EntityQuery::Count() const {
  int count = 0;
  VisitMatches([&](const Match& match) { return count += std::popcount(match.Bits); });
  return count;
}

std::vector<Entity> EntityQuery::Entities() const {
  std::vector<Entity> entities;
  VisitMatches([&](const Match& match) {
    for (uint64_t bits = match.Bits; bits; bits &= bits - 1) {
      entities.push_back(_entities->At(match.Word * 64 + std::countr_zero(bits)));
    }
    return true;
  });
  return entities;
}

Entity EntityQuery::Single() const {
  if (const Entity entity = TrySingle()) return entity;
  throw std::runtime_error(fmt::format("No entity {}", Text()));
}

Entity EntityQuery::TrySingle() const {
  Entity single;
  bool isSingle = true;
  VisitMatches([&](const Match& match) {
    isSingle = !single && std::has_single_bit(match.Bits);
    single = _entities->At(match.Word * 64 + std::countr_zero(match.Bits));
    return isSingle;
  });
  if (isSingle) return single;
  const std::vector<Entity> entities = Entities();
  throw std::runtime_error(fmt::format("{} entities instead of one {}: {}, {}", entities.size(), Text(),
                                       _entities->Name(entities[0]), _entities->Name(entities[1])));
}

const EntityQuery::Match* EntityQuery::FindMatches(std::vector<Match>& matches) const {
  // With room for every word of the world, adding one is a mere write.
  const size_t words = size_t{ComponentStore::BlockSize / 64} * _entities->Entities().BlockCount();
  if (matches.size() < words) matches.resize(words);
  Match* end = matches.data();
  VisitMatches([&end](const Match& match) {
    *end++ = match;
    return true;
  });
  return end;
}

template <class Visit>
void EntityQuery::VisitMatches(const Visit& visit) const {
  const ComponentStore& all = _entities->Entities();
  for (unsigned i = 0; i < all.BlockCount(); ++i) {
    Sources sources;
    for (uint64_t used = FindSources(i, sources); used; used &= used - 1) {
      const unsigned word = std::countr_zero(used);
      uint64_t bits = _requiredCount ? ~uint64_t{0} : all.GetBlock(i)->Enabled.Words[word];
      for (int c = 0; c < _requiredCount; ++c) bits &= sources[c]->Words[word];
      if (bits && _count > _requiredCount) bits &= TestOthers(sources, word);
      if (bits && !visit(Match{i * 64 + word, bits})) return;
    }
  }
}

inline uint64_t EntityQuery::FindSources(unsigned i, Sources& sources) const {
  static constexpr EntityBits none;
  const ComponentStore::Block* const all = _entities->Entities().GetBlock(i);
  uint64_t used = all ? all->Present.Used : 0;
  for (int c = 0; c < _count && used; ++c) {
    const ComponentStore* const components = _entities->Components(_conditions[c].Number);
    const ComponentStore::Block* const block = components ? components->GetBlock(i) : nullptr;
    sources[c] = !block ? &none : _conditions[c].Kind == Term::Present ? &block->Present : &block->Enabled;
    if (c < _requiredCount) used &= sources[c]->Used;
  }
  return used;
}

uint64_t EntityQuery::TestOthers(const Sources& sources, unsigned word) const {
  uint64_t bits = ~uint64_t{0}, group = bits;
  for (int i = _requiredCount; i < _count; ++i) {
    const uint64_t source = sources[i]->Words[word];
    switch (_conditions[i].Kind) {
      case Term::AnyOf:
        bits &= group;
        group = source;
        break;
      case Term::OrOf: group |= source; break;
      default: bits &= ~source;
    }
  }
  return bits & group;
}

uint64_t EntityQuery::FindPresent(unsigned word) const {
  const auto presentIn = [word](const ComponentStore& components) {
    const ComponentStore::Block* const block = components.GetBlock(word / 64);
    return block ? block->Present.Words[word % 64] : 0;
  };
  uint64_t bits = presentIn(_entities->Entities());
  for (int i = 0; i < _requiredCount; ++i) {
    bits &= presentIn(*_entities->Components(_conditions[i].Number));
  }
  return bits;
}

std::string EntityQuery::Text() const {
  static constexpr std::string_view words[] = {"with", "with", "without", "with any of", "or"};
  std::string text;
  for (int i = 0; i < _count; ++i) {
    const auto [number, term] = _conditions[i];
    text += fmt::format("{}{} {}", i ? " " : "", words[static_cast<int>(term)], ComponentAt(number).Name);
  }
  return text;
}

}  // namespace Engine
