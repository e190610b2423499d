#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <string_view>

namespace Engine {

class Record;

// A picture for the interface: a model of the world, drawn once as an icon with an ink outline. A sprite is
// the file sprites/<key>.json, and its size is that of the image that shows it.
struct Sprite {
  static constexpr std::string_view AssetKind = "Sprite";
  static const Engine::Record& Description();

  // Key of the prefab.
  std::string Model;
  // Turns the model towards the viewer, in degrees.
  glm::vec3 Angles{0};
};

}  // namespace Engine
