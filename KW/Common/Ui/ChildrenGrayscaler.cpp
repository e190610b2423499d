#include "KW/Common/Ui/ChildrenGrayscaler.h"

#include "Engine/Scene/ComponentClass.h"

namespace KW {

DESCRIBE_COMPONENT(ChildrenGrayscaler, _grayscaleMaterial);

void ChildrenGrayscaler::TurnOn() {
  if (!_originals.empty()) return;
  Object().VisitTree<Engine::Graphic>([this](Engine::Graphic& graphic) {
    _originals.push_back({&graphic, graphic.GetMaterial()});
    graphic.SetMaterial(_grayscaleMaterial);
  });
}

void ChildrenGrayscaler::TurnOff() {
  for (const Original& original : std::exchange(_originals, {})) {
    if (original.Graphic) original.Graphic->SetMaterial(original.Material);
  }
}

}  // namespace KW
