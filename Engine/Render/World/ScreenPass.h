#pragma once

#include <memory>
#include <vector>

#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/Gpu/ScreenShader.h"
#include "Engine/Render/World/ScreenEffects.h"

namespace Engine {

// Changes a finished picture as a whole. What shall be changed is drawn into a target of its own first.
class ScreenPass {
 public:
  // For a picture that ends in `frame`, one effect after the other.
  const RenderTarget& Begin(const std::vector<ScreenEffects::Effect>& effects, const RenderTarget& frame);
  void End(const std::vector<ScreenEffects::Effect>& effects, const RenderTarget& frame, double time);

 private:
  ScreenShader& ShaderOf(ScreenEffects::Effect effect);

  // What each effect begins with.
  std::vector<std::unique_ptr<RenderTarget>> _pictures;
  std::unique_ptr<ScreenShader> _underwater;
};

}  // namespace Engine
