#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "Engine/Ecs/ComponentType.h"

namespace Engine {

// One bit for each entity of a block. `Used` has one for each word that is not zero, so that searches skip
// the rest.
struct EntityBits {
  uint64_t Words[64] = {};
  uint64_t Used = 0;

  bool Has(unsigned place) const { return Words[place / 64] >> place % 64 & 1; }
  void Add(unsigned place) {
    Words[place / 64] |= uint64_t{1} << place % 64;
    Used |= uint64_t{1} << place / 64;
  }
  void Remove(unsigned place) {
    uint64_t& word = Words[place / 64];
    word &= ~(uint64_t{1} << place % 64);
    if (!word) Used &= ~(uint64_t{1} << place / 64);
  }
};

// All components of one type in one world.
//
// 1. A component keeps its address until it is removed.
// 2. Only what is present can be enabled.
// 3. Emptied pages and blocks are kept for later components, so that coming and going allocates nothing.
class ComponentStore {
 public:
  // Entities in order of creation: values are allocated for a page, and a block has 64 words of bits.
  static constexpr unsigned PageSize = 256;
  static constexpr unsigned BlockSize = 4096;

  struct Block {
    EntityBits Present;
    EntityBits Enabled;
    // Null for a page without components.
    void* Pages[BlockSize / PageSize] = {};
  };

  explicit ComponentStore(const ComponentType& type) : _type(type) {}
  ~ComponentStore();
  ComponentStore(const ComponentStore&) = delete;
  ComponentStore& operator=(const ComponentStore&) = delete;

  const ComponentType& Type() const { return _type; }
  unsigned BlockCount() const { return static_cast<unsigned>(_blocks.size()); }
  // Null for a block without components.
  const Block* GetBlock(unsigned index) const {
    return index < _blocks.size() ? _blocks[index].get() : nullptr;
  }

  bool Has(unsigned entity) const {
    const Block* const block = GetBlock(entity / BlockSize);
    return block && block->Present.Has(entity % BlockSize);
  }
  bool IsEnabled(unsigned entity) const {
    const Block* const block = GetBlock(entity / BlockSize);
    return block && block->Enabled.Has(entity % BlockSize);
  }
  // Null when absent.
  void* Find(unsigned entity) const {
    const Block* const block = GetBlock(entity / BlockSize);
    return block && block->Present.Has(entity % BlockSize) ? At(*block, entity) : nullptr;
  }

  // Adds a component, switched on, to an entity that has none of this type.
  void* Add(unsigned entity);
  void Remove(unsigned entity);
  void Enable(unsigned entity, bool on);

 private:
  void* At(const Block& block, unsigned entity) const {
    return static_cast<char*>(block.Pages[entity % BlockSize / PageSize]) + entity % PageSize * _type.Size;
  }
  Block& NewBlock(unsigned index);
  void* NewPage();
  // Once the last component of its page or block is gone, keeps these for later ones.
  void ReleaseIfEmpty(unsigned entity);

  const ComponentType& _type;
  std::vector<std::unique_ptr<Block>> _blocks;
  std::vector<std::unique_ptr<Block>> _emptyBlocks;
  std::vector<void*> _emptyPages;
};

}  // namespace Engine
