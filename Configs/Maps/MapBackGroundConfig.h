#pragma once

#include <glm/vec3.hpp>

#include "Engine/Assets/AssetRef.h"

namespace Engine {
class Material;
class Palette;
class Record;
}  // namespace Engine

namespace Varnholt::Common {

// What lies below and around the hexes.
struct MapBackGroundConfig {
  static const Engine::Record& Description();

  // The colours of the whole map.
  Engine::AssetRef<Engine::Palette> Palette;
  glm::vec3 BackgroundScale{1};
  glm::vec3 BackgroundPosition{0};
  Engine::AssetRef<Engine::Material> BackgroundMaterial;
  bool BackgroundShadowEnabled = false;
  glm::vec3 BackgroundShadowScale{1};
  glm::vec3 BackgroundShadowPosition{0};
  Engine::AssetRef<Engine::Material> BackgroundShadowMaterial;
  bool NeedShowUnderwaterShader = false;
};

}  // namespace Varnholt::Common
