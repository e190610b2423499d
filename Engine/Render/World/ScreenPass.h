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
  // Between the two calls the world is drawn into the target that Begin gives. End takes it through one
  // effect after the other, the last of which draws into `frame`.
  const RenderTarget& Begin(const std::vector<ScreenEffects::Effect>& effects, const RenderTarget& frame);
  void End(const std::vector<ScreenEffects::Effect>& effects, const RenderTarget& frame, double time);

 private:
  ScreenShader& ShaderOf(ScreenEffects::Effect effect);

  // The picture that each effect begins with.
  std::vector<std::unique_ptr<RenderTarget>> _pictures;
  std::unique_ptr<ScreenShader> _underwater;
};

}  // namespace Engine
