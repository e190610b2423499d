#include "Engine/Render/Models/MakeModels.h"

#include <fmt/core.h>

#include <glm/gtc/matrix_transform.hpp>

#include "Engine/Render/Models/JoinedModels.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Render/Models/Shape.h"
#include "Engine/Scene/Prefab.h"

namespace Engine {
namespace {

const bool isStepRegistered = RegisterPrefabStep([](SceneObject& root) {
  MakeModels(root);
  root.VisitTree<JoinedModels>([](JoinedModels& joined) { joined.Prepare(); });
});

// What the shapes of a model make, and from the first one that is simpler from afar on, also that.
struct Meshes {
  std::shared_ptr<Mesh> Near = std::make_shared<Mesh>();
  std::shared_ptr<Mesh> FromAfar;

  void Add(const Shape& shape, const glm::mat4& place) {
    Mesh near, fromAfar;
    shape.AddTo(near);
    const bool isSimpler = shape.AddFromAfarTo(fromAfar, glm::length(glm::vec3(place[0])));
    if (isSimpler && !FromAfar) FromAfar = std::make_shared<Mesh>(*Near);
    if (FromAfar) FromAfar->Add(isSimpler ? fromAfar : near, place);
    Near->Add(near, place);
  }
};

// Removes the shapes of this node and adds what they make.
void TakeShapes(SceneObject& node, const glm::mat4& place, Meshes& meshes) {
  while (Shape* const shape = node.Find<Shape>()) {
    try {
      meshes.Add(*shape, place);
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", node.Path(), error.what()));
    }
    node.Remove(*shape);
  }
}

// The same for all nodes below this one, and removes those that are empty then.
void TakeChildren(SceneObject& node, const glm::mat4& place, Meshes& meshes) {
  for (size_t i = node.ChildCount(); i-- > 0;) {
    SceneObject& child = node.Child(i);
    Model* const own = child.Find<Model>();
    if (!child.IsActive() || (own && !own->Materials().empty())) {
      MakeModels(child);
      continue;
    }
    if (own) child.Remove(*own);
    const glm::mat4 childPlace = place * LocalPlace(child.GetTransform());
    TakeShapes(child, childPlace, meshes);
    TakeChildren(child, childPlace, meshes);
    if (child.Components().empty() && child.ChildCount() == 0) node.Remove(child);
  }
}

}  // namespace

glm::mat4 LocalPlace(const Transform& transform) {
  return glm::scale(
      glm::translate(glm::mat4(1), transform.LocalPosition()) * glm::mat4_cast(transform.LocalRotation()),
      transform.LocalScale());
}

void MakeModels(SceneObject& root) {
  Meshes meshes;
  TakeShapes(root, glm::mat4(1), meshes);
  Model* model = root.Find<Model>();
  if (model) {
    TakeChildren(root, glm::mat4(1), meshes);
  } else {
    for (size_t i = 0; i < root.ChildCount(); ++i) MakeModels(root.Child(i));
  }
  if (meshes.Near->IsEmpty()) return;
  if (!model) model = &root.Add<Model>();
  meshes.Near->SetFromAfar(std::move(meshes.FromAfar));
  model->SetMesh(Mesh::Share(std::move(meshes.Near)));
}

}  // namespace Engine
