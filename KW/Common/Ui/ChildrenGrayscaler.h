#pragma once

#include <vector>

#include "Engine/Ui/Graphic.h"

namespace KW {

// Takes the colour out of everything below its object, and gives it back.
class ChildrenGrayscaler final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Both work on what lies below the object at that moment.
  void TurnOn();
  void TurnOff();

 private:
  struct Original {
    Engine::Ref<Engine::Graphic> Graphic;
    Engine::AssetRef<Engine::Material> Material;
  };

  Engine::AssetRef<Engine::Material> _grayscaleMaterial;
  std::vector<Original> _originals;
};

}  // namespace KW
