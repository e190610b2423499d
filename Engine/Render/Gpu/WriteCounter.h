#pragma once

#include "Engine/Render/Gpu/ScreenShader.h"

namespace Engine {

class RenderTarget;

// Tells how often the pixels of a target were written. The target needs the option CountsWrites.
class WriteCounter {
 public:
  WriteCounter();

  // On average, since the target was cleared. The counts take the place of its picture.
  float Count(const RenderTarget& target) const;

 private:
  ScreenShader _shader;
};

}  // namespace Engine
