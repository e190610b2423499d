#include "Engine/Ecs/EntityWalk.h"

#include <bit>
#include <cstring>

namespace Engine {
namespace {

constexpr unsigned wordsOfPage = ComponentStore::PageSize / 64;

// For each byte how many bits it has, and their places in it, lowest first.
struct BitsOfBytes {
  uint8_t Counts[256] = {};
  uint64_t Places[256] = {};
};
constexpr BitsOfBytes bitsOfBytes = [] {
  BitsOfBytes all;
  for (int byte = 0; byte < 256; ++byte) {
    for (uint64_t bit = 0; bit < 8; ++bit) {
      if (byte >> bit & 1) all.Places[byte] |= bit << 8 * all.Counts[byte]++;
    }
  }
  return all;
}();

constexpr std::array<uint8_t, ComponentStore::PageSize> offsets = [] {
  std::array<uint8_t, ComponentStore::PageSize> all;
  for (size_t i = 0; i < all.size(); ++i) all[i] = static_cast<uint8_t>(i);
  return all;
}();

// Writes the places of the bits, lowest first and counted from `first`, and gives their end. Needs room for
// eight more.
uint8_t* ListBits(uint64_t bits, unsigned first, uint8_t* places) {
  if (std::has_single_bit(bits)) {
    *places = static_cast<uint8_t>(first + std::countr_zero(bits));
    return places + 1;
  }
  if (bits == ~uint64_t{0}) return std::copy_n(&offsets[first], 64, places);
  constexpr uint64_t each = 0x0101010101010101;
  uint64_t shift = first * each;
  for (int i = 0; i < 8; ++i, bits >>= 8, shift += 8 * each) {
    const uint64_t shifted = bitsOfBytes.Places[bits & 255] + shift;
    std::memcpy(places, &shifted, sizeof(shifted));
    places += bitsOfBytes.Counts[bits & 255];
  }
  return places;
}

}  // namespace

EntityWalk::EntityWalk(const EntityQuery& query)
    : _query(query), _losses(query._entities->Losses()), _matches(query.FindMatches()) {}

EntityWalk::Part EntityWalk::Continue(const uint8_t* next) {
  uint8_t* end = next == _lastOffset ? _offsets : ListPage(*next);
  while (end == _offsets && _end < _matches.size()) {
    _page = _matches[_end].Word / wordsOfPage;
    _begin = _end;
    while (_end < _matches.size() && _matches[_end].Word / wordsOfPage == _page) ++_end;
    end = ListPage(0);
  }
  _lastOffset = end;
  return {static_cast<int>(_page * ComponentStore::PageSize), _offsets, end};
}

uint8_t* EntityWalk::ListPage(unsigned firstOffset) {
  const bool allAreThere = _losses == _query._entities->Losses();
  uint8_t* end = _offsets;
  for (size_t i = _begin; i < _end; ++i) {
    const unsigned offset = _matches[i].Word % wordsOfPage * 64;
    if (firstOffset >= offset + 64) continue;
    uint64_t bits = _matches[i].Bits;
    if (firstOffset > offset) bits &= ~uint64_t{0} << (firstOffset - offset);
    if (!allAreThere) bits &= _query.FindPresent(_matches[i].Word);
    end = ListBits(bits, offset, end);
  }
  return end;
}

void* EntityWalk::Page(int position) const {
  constexpr unsigned pagesOfBlock = ComponentStore::BlockSize / ComponentStore::PageSize;
  const ComponentStore* const components = _query._entities->Components(_query._conditions[position].Number);
  return components->GetBlock(_page / pagesOfBlock)->Pages[_page % pagesOfBlock];
}

}  // namespace Engine
