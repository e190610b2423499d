#include "Engine/Ecs/EntityStore.h"

#include <algorithm>
#include <bit>

namespace Engine {
namespace {

int32_t worldCount = 0;

bool OutlivesEntity(const ComponentType& type) {
  return Includes(type.Kind, Cleanup);
}

}  // namespace

const ComponentType& EntityStore::HeaderType() {
  static const ComponentType type = DescribeComponent<Header>();
  return type;
}

template <class Visit>
void EntityStore::VisitComponents(Entity entity, const Visit& visit) const {
  if (!Exists(entity)) return;
  // A copy, since the visits may change the original.
  const std::array<uint64_t, MaskWords> mask = HeaderOf(entity).Components;
  for (int word = 0; word < MaskWords; ++word) {
    for (uint64_t bits = mask[word]; bits; bits &= bits - 1) {
      visit(*_components[word * 64 + std::countr_zero(bits)]);
    }
  }
}

EntityStore::EntityStore() : _world(++worldCount), _entities(HeaderType()) {}

EntityStore::~EntityStore() {
  std::vector<Entity> entities = All();
  for (; !entities.empty(); entities.pop_back()) {
    const Entity newest = entities.back();
    VisitComponents(newest, [&](ComponentStore& components) { Remove(newest, components.Type()); });
  }
}

void EntityStore::Create(Entity reserved, std::string&& name) {
  static_cast<Header*>(_entities.Add(reserved.Index))->Name = std::move(name);
}

void EntityStore::Destroy(Entity entity) {
  if (!IsAlive(entity)) return;
  _entities.Enable(entity.Index, false);
  ++_losses;
  // Until all components are destroyed, the header lists them. Otherwise a destructor that removes the last
  // one listed would remove the header, too.
  std::array<uint64_t, MaskWords>& mask = HeaderOf(entity).Components;
  for (int word = 0; word < MaskWords; ++word) {
    uint64_t ended = 0;
    for (uint64_t bits = mask[word]; bits; bits &= bits - 1) {
      ComponentStore& components = *_components[word * 64 + std::countr_zero(bits)];
      if (OutlivesEntity(components.Type())) continue;
      components.Remove(entity.Index);
      ended |= bits & -bits;
    }
    mask[word] &= ~ended;
  }
  RemoveIfBare(entity);
}

const std::string& EntityStore::Name(Entity entity) const {
  static const std::string none = "(none)";
  return Exists(entity) ? HeaderOf(entity).Name : none;
}

void EntityStore::SetName(Entity entity, std::string name) {
  if (Exists(entity)) HeaderOf(entity).Name = std::move(name);
}

void* EntityStore::Find(Entity entity, const ComponentType& type) const {
  const ComponentStore* const components = Components(type.Number);
  return components && IsOurs(entity) ? components->Find(entity.Index) : nullptr;
}

bool EntityStore::IsEnabled(Entity entity, const ComponentType& type) const {
  const ComponentStore* const components = Components(type.Number);
  return components && IsOurs(entity) && components->IsEnabled(entity.Index);
}

void* EntityStore::Add(Entity entity, const ComponentType& type) {
  if (!Exists(entity)) return nullptr;
  const Bit bit = BitOf(entity, type);
  std::unique_ptr<ComponentStore>& components = _components[type.Number];
  if (bit.Word & bit.Mask) return components->Find(entity.Index);
  if (!IsAlive(entity) && !OutlivesEntity(type)) return nullptr;
  if (!components) components = std::make_unique<ComponentStore>(type);
  void* const added = components->Add(entity.Index);
  bit.Word |= bit.Mask;
  return added;
}

void EntityStore::Remove(Entity entity, const ComponentType& type) {
  if (!Find(entity, type)) return;
  Take(entity, *_components[type.Number]);
  RemoveIfBare(entity);
}

void EntityStore::Take(Entity entity, ComponentStore& components) {
  ++_losses;
  const Bit bit = BitOf(entity, components.Type());
  bit.Word &= ~bit.Mask;
  components.Remove(entity.Index);
}

bool EntityStore::Enable(Entity entity, const ComponentType& type, bool on) {
  if (!Find(entity, type)) return false;
  _components[type.Number]->Enable(entity.Index, on);
  return true;
}

std::vector<Entity> EntityStore::All() const {
  std::vector<Entity> all;
  for (int index = 0; index < _nextIndex; ++index) {
    if (_entities.Has(index)) all.push_back(At(index));
  }
  return all;
}

std::vector<const ComponentType*> EntityStore::ComponentsOf(Entity entity) const {
  std::vector<const ComponentType*> types;
  VisitComponents(entity, [&](const ComponentStore& components) { types.push_back(&components.Type()); });
  return types;
}

void EntityStore::RemoveIfBare(Entity entity) {
  if (IsAlive(entity) || !Exists(entity)) return;
  const std::array<uint64_t, MaskWords>& mask = HeaderOf(entity).Components;
  if (std::any_of(mask.begin(), mask.end(), [](uint64_t bits) { return bits != 0; })) return;
  ++_losses;
  _entities.Remove(entity.Index);
}

}  // namespace Engine
