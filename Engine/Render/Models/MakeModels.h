#pragma once

#include <glm/mat4x4.hpp>

namespace Engine {

class SceneObject;
class Transform;

// Turns the shapes in the tree of a prefab into models. A node with shapes gets a model of its own. A node
// that states "Model": {} takes in all shapes below it, which then make one mesh: cheaper to draw, but its
// parts can no longer move, and nodes that held nothing else are gone. Two things below it stay apart: what
// is switched off, and models with materials of their own.
void MakeModels(SceneObject& root);

// From the object's space to that of its parent.
glm::mat4 LocalPlace(const Transform& transform);

}  // namespace Engine
