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

// The map shows a unit in some eighty pixels, and a smooth edge that strays less than a pixel looks round.
constexpr float MapTolerance = 0.01f;
// Less than a texel of the shadow map.
constexpr float ShadowTolerance = 0.035f;

// The same as another mesh with fewer triangles. It is made once a shape comes that can be simpler.
struct SimplerMesh {
  float Tolerance;
  std::shared_ptr<Mesh> Made;

  void Add(const Shape& shape, const Mesh& exact, const Mesh& before, const glm::mat4& place) {
    Mesh simpler;
    const float scale = glm::length(glm::vec3(place[0]));
    const bool isSimpler = shape.AddSimplerTo(simpler, Tolerance / scale);
    if (isSimpler && !Made) Made = std::make_shared<Mesh>(before);
    if (Made) Made->Add(isSimpler ? simpler : exact, place);
  }
};

// The meshes that the shapes of a model make.
struct Meshes {
  std::shared_ptr<Mesh> Near = std::make_shared<Mesh>();
  SimplerMesh FromAfar{MapTolerance};
  SimplerMesh Caster{ShadowTolerance};

  void Add(const Shape& shape, const glm::mat4& place) {
    Mesh mesh;
    shape.AddTo(mesh);
    FromAfar.Add(shape, mesh, *Near, place);
    Caster.Add(shape, mesh, *Near, place);
    Near->Add(mesh, place);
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

// Takes the shapes of all nodes below this one, and removes nodes that are empty then.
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
  meshes.Near->SetFromAfar(std::move(meshes.FromAfar.Made));
  meshes.Near->SetCaster(std::move(meshes.Caster.Made));
  model->SetMesh(Mesh::Share(std::move(meshes.Near)));
}

}  // namespace Engine
