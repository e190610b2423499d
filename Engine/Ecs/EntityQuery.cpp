#include "Engine/Ecs/EntityQuery.h"

#include <fmt/core.h>

#include <stdexcept>

namespace Engine {
namespace {

constexpr EntityBits none;

}  // namespace

void EntityQuery::Ask(Term term, const ComponentType& type) {
  if (_count == MostConditions) {
    throw std::length_error(fmt::format("A query has one condition too many: {}", type.Name));
  }
  _conditions[_count++] = {static_cast<int16_t>(type.Number), term};
}

bool EntityQuery::IsEmpty() const {
  return FindMatches().empty();
}

int EntityQuery::Count() const {
  int count = 0;
  for (const Match& match : FindMatches()) count += std::popcount(match.Bits);
  return count;
}

std::vector<Entity> EntityQuery::Entities() const {
  std::vector<Entity> entities;
  for (const Match& match : FindMatches()) {
    for (uint64_t bits = match.Bits; bits; bits &= bits - 1) {
      entities.push_back(_entities->At(match.Word * 64 + std::countr_zero(bits)));
    }
  }
  return entities;
}

Entity EntityQuery::Single() const {
  if (const Entity entity = TrySingle()) return entity;
  throw std::runtime_error(fmt::format("No entity {}", Text()));
}

Entity EntityQuery::TrySingle() const {
  const std::vector<Entity> entities = Entities();
  if (entities.size() > 1) {
    throw std::runtime_error(fmt::format("{} entities instead of one {}: {}, {}", entities.size(), Text(),
                                         _entities->Name(entities[0]), _entities->Name(entities[1])));
  }
  return entities.empty() ? Entity() : entities[0];
}

std::vector<EntityQuery::Match> EntityQuery::FindMatches() const {
  std::vector<Match> matches;
  for (int block = 0; block < _entities->Entities().BlockCount(); ++block) FindInBlock(block, matches);
  return matches;
}

void EntityQuery::FindInBlock(int index, std::vector<Match>& matches) const {
  const ComponentStore::Block* const living = _entities->Entities().GetBlock(index);
  if (!living) return;
  uint64_t words = living->Present.Used;
  bool asksForPresence = false;
  std::array<const uint64_t*, MostConditions> sources;
  for (int i = 0; i < _count; ++i) {
    const auto [number, term] = _conditions[i];
    const ComponentStore* const components = _entities->Components(number);
    const ComponentStore::Block* const block = components ? components->GetBlock(index) : nullptr;
    const EntityBits& bits = !block ? none : term == Term::Present ? block->Present : block->Enabled;
    sources[i] = bits.Words;
    if (term == Term::Enabled || term == Term::Present) {
      words &= bits.Used;
      asksForPresence = true;
    }
  }

  for (; words; words &= words - 1) {
    const int word = std::countr_zero(words);
    uint64_t bits = asksForPresence ? ~uint64_t{0} : living->Enabled.Words[word];
    uint64_t group = ~uint64_t{0};
    for (int i = 0; i < _count; ++i) {
      const uint64_t source = sources[i][word];
      switch (_conditions[i].Kind) {
        case Term::Enabled:
        case Term::Present:
          bits &= source;
          break;
        case Term::NotEnabled:
          bits &= ~source;
          break;
        case Term::AnyOf:
          bits &= group;
          group = source;
          break;
        case Term::OrOf:
          group |= source;
          break;
      }
    }
    bits &= group;
    if (bits) matches.push_back({index * 64 + word, bits});
  }
}

uint64_t EntityQuery::StillThere(int word) const {
  const auto presentIn = [word](const ComponentStore& components) {
    const ComponentStore::Block* const block = components.GetBlock(word / 64);
    return block ? block->Present.Words[word % 64] : 0;
  };
  uint64_t bits = presentIn(_entities->Entities());
  for (int i = 0; i < _count; ++i) {
    const auto [number, term] = _conditions[i];
    if (term == Term::Enabled || term == Term::Present) bits &= presentIn(*_entities->Components(number));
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

EntityWalk::EntityWalk(const EntityQuery& query)
    : _query(query),
      _entities(*query._entities),
      _losses(_entities.Losses()),
      _matches(query.FindMatches()) {}

void EntityWalk::FindNext(void** pages, int count) {
  if (_bits) _bits &= _query.StillThere(_first / 64);
  while (!_bits && _next < _matches.size()) {
    const EntityQuery::Match match = _matches[_next++];
    _first = match.Word * 64;
    _bits = match.Bits & _query.StillThere(match.Word);
  }
  _losses = _entities.Losses();
  if (!_bits) return;
  for (int i = 0; i < count; ++i) {
    const int number = _query._conditions[i].Number;
    pages[i] = _entities.Components(number)->GetBlock(_first / 4096)->Pages[_first / 64 % 64];
  }
}

}  // namespace Engine
