#pragma once

#include <glm/vec3.hpp>
#include <string_view>

#include "Engine/Assets/AssetRef.h"

namespace Engine {

class Prefab;
class Record;

// A picture for the interface: a model of the world, drawn once as an icon with an ink outline. A sprite is
// the file sprites/<key>.json, and its size is that of the image that shows it.
struct Sprite {
  static constexpr std::string_view AssetKind = "Sprite";
  static const Engine::Record& Description();

  AssetRef<Prefab> Model;
  // Turns the model towards the viewer, in degrees. The viewer looks along z, from a little above.
  glm::vec3 Angles{0};
};

}  // namespace Engine
