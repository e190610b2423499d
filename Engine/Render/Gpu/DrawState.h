#pragma once

#include <glm/vec2.hpp>

namespace Engine {

enum class Blend {
  Off,
  // Colours as they are, weighted by their alpha.
  Alpha,
  // Colours that are already multiplied by their alpha: everything that was drawn into a texture.
  Premultiplied,
  // Light upon light.
  Add,
};

// How the next draws mix with what the target shows already. Everybody who draws sets all of it, so that
// nothing is left over from others.
struct DrawState {
  Blend Blending = Blend::Off;
  bool TestsDepth = false;
  bool WritesDepth = false;
  bool WritesColor = true;
  bool HidesBackFaces = false;
  // Pushes surfaces back by their slope and by this many steps of depth: for shadow maps.
  glm::vec2 DepthOffset{0};

  void Apply() const;
};

// Limits drawing to a rectangle of the target: pixels, origin bottom left.
void ClipTo(glm::ivec2 corner, glm::ivec2 size);
void EndClip();

// Logs in words what the graphics card complained about since the last call. Returns whether all was well.
bool CheckGraphics(const char* what);

}  // namespace Engine
