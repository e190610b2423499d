#include "Engine/Ecs/ComponentStore.h"

#include <bit>
#include <utility>

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/asan_interface.h>
#endif

namespace Engine {
namespace {

// A page outlives its components. These let the address sanitizer catch whoever still holds a reference to
// one that was removed.
void Forbid([[maybe_unused]] void* place, [[maybe_unused]] size_t size) {
#ifdef __SANITIZE_ADDRESS__
  ASAN_POISON_MEMORY_REGION(place, size);
#endif
}
void Permit([[maybe_unused]] void* place, [[maybe_unused]] size_t size) {
#ifdef __SANITIZE_ADDRESS__
  ASAN_UNPOISON_MEMORY_REGION(place, size);
#endif
}

}  // namespace

ComponentStore::~ComponentStore() {
  for (unsigned i = 0; i < BlockCount(); ++i) {
    while (_blocks[i] && _blocks[i]->Present.Used) {
      const unsigned word = std::countr_zero(_blocks[i]->Present.Used);
      Remove(i * BlockSize + word * 64 + std::countr_zero(_blocks[i]->Present.Words[word]));
    }
  }
  for (void* const page : _emptyPages) operator delete(page, std::align_val_t(_type.Alignment));
}

void* ComponentStore::Add(unsigned entity) {
  const unsigned index = entity / BlockSize;
  Block& block = index < _blocks.size() && _blocks[index] ? *_blocks[index] : NewBlock(index);
  void*& page = block.Pages[entity % BlockSize / PageSize];
  if (!page) page = NewPage();
  void* const place = At(block, entity);
  Permit(place, _type.Size);
  _type.Construct(place);
  block.Present.Add(entity % BlockSize);
  block.Enabled.Add(entity % BlockSize);
  return place;
}

void ComponentStore::Remove(unsigned entity) {
  Block* const block = _blocks[entity / BlockSize].get();
  // The destructor of another component of the entity may have removed it already.
  if (!block || !block->Present.Has(entity % BlockSize)) return;
  block->Present.Remove(entity % BlockSize);
  block->Enabled.Remove(entity % BlockSize);
  void* const removed = At(*block, entity);
  if (_type.Destroy) _type.Destroy(removed);
  Forbid(removed, _type.Size);
  // The component's destructor may have added and removed others.
  const Block* const left = GetBlock(entity / BlockSize);
  if (left && !left->Present.Words[entity % BlockSize / 64]) ReleaseIfEmpty(entity);
}

void ComponentStore::Enable(unsigned entity, bool on) {
  EntityBits& enabled = _blocks[entity / BlockSize]->Enabled;
  on ? enabled.Add(entity % BlockSize) : enabled.Remove(entity % BlockSize);
}

ComponentStore::Block& ComponentStore::NewBlock(unsigned index) {
  if (index >= _blocks.size()) _blocks.resize(index + 1);
  std::unique_ptr<Block>& block = _blocks[index];
  if (_emptyBlocks.empty()) {
    block = std::make_unique<Block>();
  } else {
    block = std::move(_emptyBlocks.back());
    _emptyBlocks.pop_back();
  }
  return *block;
}

void* ComponentStore::NewPage() {
  if (_emptyPages.empty()) return operator new(PageSize* _type.Size, std::align_val_t(_type.Alignment));
  void* const page = _emptyPages.back();
  _emptyPages.pop_back();
  return page;
}

void ComponentStore::ReleaseIfEmpty(unsigned entity) {
  constexpr unsigned words = PageSize / 64;
  constexpr uint64_t allWords = (uint64_t{1} << words) - 1;
  std::unique_ptr<Block>& block = _blocks[entity / BlockSize];
  const unsigned page = entity % BlockSize / PageSize;
  if (block->Present.Used >> page * words & allWords || !block->Pages[page]) return;
  _emptyPages.push_back(std::exchange(block->Pages[page], nullptr));
  if (!block->Present.Used) _emptyBlocks.push_back(std::move(block));
}

}  // namespace Engine
