#pragma once

#include <memory>

#include "Engine/Render/Gpu/Shader.h"

namespace Engine {

// What the models of a frame are drawn with. All take the same vertices and instances; see ModelBatches.
struct ModelShaders {
  ModelShaders();

  // Draws only the depth of models, as the sun sees them.
  Shader Shadow;
  Shader Solid;
  // For models that fade or dissolve.
  Shader Fading;
  // Draws the outlines of what is alive: the same models a little larger, and behind themselves.
  Shader Outline;
};

}  // namespace Engine
