#pragma once

#include <optional>
#include <vector>

#include "Engine/Scene/SceneObject.h"

// Transforms and children, where the engine's own operations would take several lines.
namespace KW {

// Each sets one coordinate; the others stay.
void SetLocalX(Engine::Transform& transform, float x);
void SetLocalY(Engine::Transform& transform, float y);
void SetLocalZ(Engine::Transform& transform, float z);
void SetWorldX(Engine::Transform& transform, float x);
void SetWorldY(Engine::Transform& transform, float y);
void SetWorldZ(Engine::Transform& transform, float z);
void SetWorldPosition(Engine::Transform& transform, std::optional<float> x, std::optional<float> y,
                      std::optional<float> z);

// Each sets one angle in degrees.
void SetLocalRotationX(Engine::Transform& transform, float pitch);
void SetLocalRotationY(Engine::Transform& transform, float yaw);
void SetLocalRotationZ(Engine::Transform& transform, float roll);

// Visits the children in their order. A recursive walk goes through all that is below a child before it comes
// to the next one. Children that are added meanwhile are visited too.
template <class Visit>
void ForEachChild(const Engine::SceneObject& parent, const Visit& visit, bool isRecursive = false) {
  for (size_t i = 0; i < parent.ChildCount(); ++i) {
    Engine::SceneObject& child = parent.Child(i);
    visit(child);
    if (isRecursive) ForEachChild(child, visit, true);
  }
}
// The same as a list, which also allows to move and to destroy them.
std::vector<Engine::SceneObject*> EnumerateChildren(const Engine::SceneObject& parent,
                                                    bool isRecursive = false);
// The components that the direct children have; those without one are left out.
template <class T>
std::vector<T*> GetChildren(const Engine::SceneObject& parent) {
  std::vector<T*> found;
  ForEachChild(parent, [&](const Engine::SceneObject& child) {
    if (T* const component = child.Find<T>()) found.push_back(component);
  });
  return found;
}

}  // namespace KW
