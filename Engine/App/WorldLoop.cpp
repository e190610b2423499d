/*
 * Updates worlds in the order of a list without duplicates, whose entries may be null until
 * Update() drops them.
 */
#include "Engine/App/WorldLoop.h"

#include <algorithm>

#include "Engine/Ecs/World.h"

namespace Engine {

void WorldLoop::Append(World& world) {
  if (!Contains(world)) _worlds.emplace_back(world);
}

void WorldLoop::Remove(const World& world) {
  std::erase(_worlds, &world);
}

bool WorldLoop::Contains(const World& world) const {
  return std::find(_worlds.begin(), _worlds.end(), &world) != _worlds.end();
}

World* WorldLoop::Find(std::string_view name) const {
  for (const Ref<World>& world : _worlds) {
    if (world && world->Name() == name) return world.Get();
  }
  return nullptr;
}

void WorldLoop::Update() {
  std::erase(_worlds, nullptr);
  // Walks a copy, since an update may append or remove worlds; one removed meanwhile is still
  // updated in this frame.
  const std::vector<Ref<World>> snapshot = _worlds;
  for (const Ref<World>& world : snapshot) {
    if (world) world->Update();
  }
}

}  // namespace Engine
