#pragma once

#include <glm/vec3.hpp>

#include "Engine/Assets/AssetRef.h"

namespace Engine {
class Material;
class Record;
}  // namespace Engine

namespace Varnholt::Common {

struct SpecialMapPropertiesConfig {
  static const Engine::Record& Description();

  bool NeedShowUnderwaterShader = false;
};

// What lies below and around the hexes.
struct MapBackGroundConfig {
  static const Engine::Record& Description();

  // Where the ground below the hexes lies. On maps with a sea both change nothing: the sea is drawn instead.
  glm::vec3 BackgroundScale{1};
  glm::vec3 BackgroundPosition{0};
  // Also gives the colours of the whole map.
  Engine::AssetRef<Engine::Material> BackgroundMaterial;
  bool BackgroundShadowEnabled = false;
  glm::vec3 BackgroundShadowScale{1};
  glm::vec3 BackgroundShadowPosition{0};
  Engine::AssetRef<Engine::Material> BackgroundShadowMaterial;
  SpecialMapPropertiesConfig SpecialProperties;
};

}  // namespace Varnholt::Common
