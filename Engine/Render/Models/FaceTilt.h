#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// Tilts a head up to the camera when it looks that way, so that players see the face and not only the hat.
class FaceTilt final : public Component {
 public:
  static const Record& Description();

 protected:
  void OnFrame() override;
};

}  // namespace Engine
