#pragma once

#include <memory>

#include "Engine/Render/Gpu/Shader.h"

namespace Engine {

// What the models of a frame are drawn with. All take the same vertices and instances; see ModelBatches.
struct ModelShaders {
  ModelShaders();

  // Only their depth, as the sun sees them.
  Shader Shadow;
  Shader Solid;
  // For those that fade or dissolve.
  Shader Fading;
  // A little larger than the living, and behind them.
  Shader Outline;
};

}  // namespace Engine
