#include "Engine/Render/Models/MakeModels.h"

#include <fmt/core.h>

#include <glm/gtc/matrix_transform.hpp>

#include "Engine/Render/Models/Model.h"
#include "Engine/Render/Models/Shape.h"
#include "Engine/Scene/Prefab.h"

namespace Engine {
namespace {

const bool isStepRegistered = RegisterPrefabStep(MakeModels);

glm::mat4 LocalPlace(const Transform& transform) {
  return glm::scale(
      glm::translate(glm::mat4(1), transform.LocalPosition()) * glm::mat4_cast(transform.LocalRotation()),
      transform.LocalScale());
}

// Removes the shapes of this node and adds what they make.
void TakeShapes(SceneObject& node, const glm::mat4& place, Mesh& mesh) {
  while (Shape* const shape = node.Find<Shape>()) {
    Mesh made;
    try {
      shape->AddTo(made);
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", node.Path(), error.what()));
    }
    mesh.Add(made, place);
    node.Remove(*shape);
  }
}

// The same for all nodes below this one, and removes those that are empty then.
void TakeChildren(SceneObject& node, const glm::mat4& place, Mesh& mesh) {
  for (size_t i = node.ChildCount(); i-- > 0;) {
    SceneObject& child = node.Child(i);
    Model* const own = child.Find<Model>();
    if (!child.IsActive() || (own && !own->Materials().empty())) {
      MakeModels(child);
      continue;
    }
    if (own) child.Remove(*own);
    const glm::mat4 childPlace = place * LocalPlace(child.GetTransform());
    TakeShapes(child, childPlace, mesh);
    TakeChildren(child, childPlace, mesh);
    if (child.Components().empty() && child.ChildCount() == 0) node.Remove(child);
  }
}

}  // namespace

void MakeModels(SceneObject& root) {
  std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();
  TakeShapes(root, glm::mat4(1), *mesh);
  Model* model = root.Find<Model>();
  if (model) {
    TakeChildren(root, glm::mat4(1), *mesh);
  } else {
    for (size_t i = 0; i < root.ChildCount(); ++i) MakeModels(root.Child(i));
  }
  if (mesh->IsEmpty()) return;
  if (!model) model = &root.Add<Model>();
  model->SetMesh(std::move(mesh));
}

}  // namespace Engine
