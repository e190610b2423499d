#pragma once

#include <memory>

#include "Engine/Render/Gpu/Geometry.h"
#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/Gpu/Shader.h"
#include "Engine/Render/World/ScreenEffects.h"

namespace Engine {

// Changes a finished picture as a whole.
class ScreenPass {
 public:
  ScreenPass();

  void Apply(ScreenEffects::Effect effect, const RenderTarget& target, double time);

 private:
  Shader _underwater;
  GpuBuffer _corners;
  Geometry _geometry;
  std::unique_ptr<RenderTarget> _copy;
};

}  // namespace Engine
