/*
 * Bakes the meshes of a prefab's models into one and decides in each JoinAll whether that mesh or
 * the separate parts are shown. Prepare fills _parts and _mesh; OnCreated then notes how the parts
 * and the objects above them stand, and IsWhole compares the present state with those notes. Show
 * swaps the meshes only when the answer changes.
 */
#include "Engine/Render/Models/JoinedModels.h"

#include "Engine/Render/Models/MakeModels.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT_WITH(JoinedModels, .Optional("_parts").Optional("_mesh"), _parts, _mesh);

// Needs the parts' meshes, so it has to run after MakeModels: a model without a mesh is passed
// over.
void JoinedModels::Prepare() {
  _parts.clear();
  const std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();
  Object().VisitTree<Model>([&](Model& part) {
    if (!part.GetMesh() || !part.Materials().empty()) return;
    glm::mat4 place(1);
    // Climbs from the part to this object. Each parent's place is multiplied on the left, so the
    // part's own transform applies first.
    for (SceneObject* object = &part.Object(); object != &Object(); object = object->Parent()) {
      if (!object->IsActive()) return;
      place = LocalPlace(object->GetTransform()) * place;
    }
    _parts.emplace_back(part);
    mesh->Add(*part.GetMesh(), place);
  });
  _mesh.Asset = Mesh::Share(mesh);
}

void JoinedModels::OnCreated() {
  for (const Ref<Model>& part : _parts) {
    for (SceneObject* object = &part->Object(); object != &Object(); object = object->Parent()) {
      // This object itself is not noted, so moving it with all its parts does not split them.
      const Transform& transform = object->GetTransform();
      _nodes.push_back(
          {object, transform.LocalPosition(), transform.LocalRotation(), transform.LocalScale()});
    }
  }
}

void JoinedModels::JoinAll() {
  for (JoinedModels* const joined : AllActive()) {
    const bool isWhole = joined->IsWhole();
    if (isWhole != joined->_isWhole) joined->Show(isWhole);
    if (!isWhole) continue;
    // IsWhole has ruled out an empty list and null parts, and Show(true) has made _whole by now.
    const Model& part = *joined->_parts.front();
    joined->_whole->SetAlpha(part.Alpha());
    if (joined->_whole->Materials() != part.Materials()) joined->_whole->SetMaterials(part.Materials());
  }
}

bool JoinedModels::IsWhole() const {
  const auto isAtRest = [](const Node& node) {
    if (!node.Object || !node.Object->IsActive()) return false;
    const Transform& transform = node.Object->GetTransform();
    return transform.LocalPosition() == node.Position && transform.LocalRotation() == node.Rotation &&
           transform.LocalScale() == node.Scale;
  };
  // Nothing of the part is dissolved, and all parts wear the same coat, or none.
  const auto isPlain = [this](const Ref<Model>& part) {
    // The front part is tested first, so a null one ends the search before another part is
    // compared with it.
    return part && part->VisibleShare() == 1 && part->Materials() == _parts.front()->Materials();
  };
  return _parts.size() > 1 && std::all_of(_nodes.begin(), _nodes.end(), isAtRest) &&
         std::all_of(_parts.begin(), _parts.end(), isPlain);
}

void JoinedModels::Show(bool isWhole) {
  _isWhole = isWhole;
  for (const Ref<Model>& part : _parts) {
    if (part) part->SetJoined(isWhole);
  }
  if (!_whole) _whole = &Object().Add<Model>();
  _whole->SetMesh(isWhole ? _mesh.Share() : nullptr);
}

}  // namespace Engine
