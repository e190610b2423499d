#pragma once

#include <string>
#include <vector>

#include "Engine/Scene/Component.h"

namespace Engine {

// The parameters and states that a component's code calls by name. A prefab whose model lacks one of them
// does not load. In the component's .cpp:
//
//   const bool hasNames = Engine::RegisterAnimatorNames<MonsterView>({"_animator", {"IsDead", "IsWalking"}});
struct AnimatorNames {
  // The field of the component that refers to the animator.
  std::string Field;
  std::vector<std::string> Parameters;
  std::vector<std::string> States = {};

  bool (*IsFor)(const Component& component) = nullptr;
};

bool RegisterAnimatorNames(AnimatorNames names);

template <class T>
bool RegisterAnimatorNames(AnimatorNames names) {
  names.IsFor = [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; };
  return RegisterAnimatorNames(std::move(names));
}

}  // namespace Engine
