#pragma once

#include <string_view>
#include <vector>

#include "Engine/Core/Ref.h"

namespace Engine {

class World;

// The worlds that every frame updates, in order of appending. Worlds may be appended, removed and destroyed
// at any moment, also by a world that is being updated: a frame walks the worlds of its beginning, and only
// destroying a world inside its own update is an error.
class WorldLoop {
 public:
  // Appending a world that is there, or removing one that is not, changes nothing. Removing runs no hook: the
  // world keeps its state until it comes back.
  void Append(World& world);
  void Remove(const World& world);
  bool Contains(const World& world) const;
  // By its name; null when there is none.
  World* Find(std::string_view name) const;

  void Update();

 private:
  std::vector<Ref<World>> _worlds;
};

}  // namespace Engine
