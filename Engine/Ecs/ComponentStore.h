#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "Engine/Ecs/ComponentType.h"

namespace Engine {

// A bit for each of 4096 entities, and one for each word that is not empty.
struct EntityBits {
  uint64_t Words[64] = {};
  uint64_t Used = 0;

  bool Has(int entity) const { return Words[entity >> 6] >> (entity & 63) & 1; }
  void Set(int entity, bool value);
};

// All components of one type in one world.
//
// 1. A component keeps its address until it is removed.
// 2. It may be switched on only while it is present.
// 3. What was emptied is kept for the next that need it, so that coming and going allocates nothing.
class ComponentStore {
 public:
  // 4096 entities in order of creation.
  struct Block {
    EntityBits Present;
    EntityBits Enabled;
    // The values of 64 entities each; null where none is present.
    void* Pages[64] = {};
  };

  explicit ComponentStore(const ComponentType& type) : _type(type) {}
  ~ComponentStore();
  ComponentStore(const ComponentStore&) = delete;
  ComponentStore& operator=(const ComponentStore&) = delete;

  const ComponentType& Type() const { return _type; }
  int BlockCount() const { return static_cast<int>(_blocks.size()); }
  // Null when it would be empty.
  const Block* GetBlock(int index) const {
    return static_cast<size_t>(index) < _blocks.size() ? _blocks[index].get() : nullptr;
  }

  bool Has(int entity) const {
    const Block* const block = GetBlock(entity >> 12);
    return block && block->Present.Has(entity & 4095);
  }
  bool IsEnabled(int entity) const {
    const Block* const block = GetBlock(entity >> 12);
    return block && block->Enabled.Has(entity & 4095);
  }
  // Null when absent.
  void* Find(int entity) const {
    const Block* const block = GetBlock(entity >> 12);
    return block && block->Present.Has(entity & 4095) ? At(*block, entity) : nullptr;
  }

  // Gives an entity that lacks it a new one, switched on.
  void* Add(int entity);
  void Remove(int entity);
  void Enable(int entity, bool on);

 private:
  void* At(const Block& block, int entity) const {
    return static_cast<char*>(block.Pages[entity >> 6 & 63]) + (entity & 63) * _type.Size;
  }
  Block& BlockFor(int entity);
  void* NewPage();

  const ComponentType& _type;
  std::vector<std::unique_ptr<Block>> _blocks;
  std::vector<std::unique_ptr<Block>> _emptyBlocks;
  std::vector<void*> _emptyPages;
};

}  // namespace Engine
