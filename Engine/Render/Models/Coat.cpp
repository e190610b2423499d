/*
 * Gives the models of a tree one material when the coat is created, repeated for each slot of
 * their meshes.
 */
#include "Engine/Render/Models/Coat.h"

#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT(Coat, _material);

void Coat::OnCreated() {
  Object().VisitTree<Model>([this](Model& model) {
    // A model without a mesh counts as one slot.
    const size_t slots = model.GetMesh() ? model.GetMesh()->Slots().size() : 1;
    model.SetMaterials(std::vector(slots, _material));
  });
}

}  // namespace Engine
