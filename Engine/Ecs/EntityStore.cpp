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
      visit(_components[word * 64 + std::countr_zero(bits)]->Type());
    }
  }
}

EntityStore::EntityStore() : _world(++worldCount), _entities(HeaderType()) {}

EntityStore::~EntityStore() {
  std::vector<Entity> entities = All();
  for (; !entities.empty(); entities.pop_back()) {
    const Entity newest = entities.back();
    VisitComponents(newest, [&](const ComponentType& type) { Remove(newest, type); });
  }
}

void EntityStore::Create(Entity reserved, std::string name) {
  static_cast<Header*>(_entities.Add(reserved.Index))->Name = std::move(name);
}

void EntityStore::Destroy(Entity entity) {
  if (!IsAlive(entity)) return;
  _entities.Enable(entity.Index, false);
  VisitComponents(entity, [&](const ComponentType& type) {
    ComponentStore& components = *_components[type.Number];
    // Taking one may have taken others with it.
    if (OutlivesEntity(type) || !components.Has(entity.Index)) return;
    ++_losses;
    HeaderOf(entity).Components[type.Number / 64] &= ~(uint64_t{1} << type.Number % 64);
    components.Remove(entity.Index);
  });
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
  if (void* const present = Find(entity, type)) return present;
  if (!Exists(entity) || (!IsAlive(entity) && !OutlivesEntity(type))) return nullptr;
  std::unique_ptr<ComponentStore>& components = _components[type.Number];
  if (!components) components = std::make_unique<ComponentStore>(type);
  void* const added = components->Add(entity.Index);
  HeaderOf(entity).Components[type.Number / 64] |= uint64_t{1} << type.Number % 64;
  return added;
}

void EntityStore::Remove(Entity entity, const ComponentType& type) {
  if (!Find(entity, type)) return;
  ++_losses;
  HeaderOf(entity).Components[type.Number / 64] &= ~(uint64_t{1} << type.Number % 64);
  _components[type.Number]->Remove(entity.Index);
  RemoveIfBare(entity);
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
  VisitComponents(entity, [&](const ComponentType& type) { types.push_back(&type); });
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
