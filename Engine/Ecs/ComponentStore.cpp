#include "Engine/Ecs/ComponentStore.h"

#include <bit>

namespace Engine {

void EntityBits::Set(int entity, bool value) {
  uint64_t& word = Words[entity >> 6];
  const uint64_t bit = uint64_t{1} << (entity & 63);
  word = value ? word | bit : word & ~bit;
  const uint64_t use = uint64_t{1} << (entity >> 6);
  Used = word ? Used | use : Used & ~use;
}

ComponentStore::~ComponentStore() {
  for (int i = 0; i < BlockCount(); ++i) {
    while (_blocks[i]) {
      const int word = std::countr_zero(_blocks[i]->Present.Used);
      Remove(i * 4096 + word * 64 + std::countr_zero(_blocks[i]->Present.Words[word]));
    }
  }
  for (void* const page : _emptyPages) operator delete(page, std::align_val_t(_type.Alignment));
}

void* ComponentStore::Add(int entity) {
  Block& block = BlockFor(entity);
  void*& page = block.Pages[entity >> 6 & 63];
  if (!page) page = NewPage();
  void* const place = At(block, entity);
  _type.Construct(place);
  block.Present.Set(entity & 4095, true);
  block.Enabled.Set(entity & 4095, true);
  return place;
}

void ComponentStore::Remove(int entity) {
  std::unique_ptr<Block>& block = _blocks[entity >> 12];
  block->Present.Set(entity & 4095, false);
  block->Enabled.Set(entity & 4095, false);
  if (_type.Destroy) _type.Destroy(At(*block, entity));

  // What was destroyed may have removed others on its way.
  if (!block) return;
  void*& page = block->Pages[entity >> 6 & 63];
  if (page && !block->Present.Words[entity >> 6 & 63]) _emptyPages.push_back(std::exchange(page, nullptr));
  if (!block->Present.Used) _emptyBlocks.push_back(std::move(block));
}

void ComponentStore::Enable(int entity, bool on) {
  _blocks[entity >> 12]->Enabled.Set(entity & 4095, on);
}

ComponentStore::Block& ComponentStore::BlockFor(int entity) {
  const size_t index = entity >> 12;
  if (index >= _blocks.size()) _blocks.resize(index + 1);
  std::unique_ptr<Block>& block = _blocks[index];
  if (!block && !_emptyBlocks.empty()) {
    block = std::move(_emptyBlocks.back());
    _emptyBlocks.pop_back();
  }
  if (!block) block = std::make_unique<Block>();
  return *block;
}

void* ComponentStore::NewPage() {
  if (_emptyPages.empty()) return operator new(64 * _type.Size, std::align_val_t(_type.Alignment));
  void* const page = _emptyPages.back();
  _emptyPages.pop_back();
  return page;
}

}  // namespace Engine
