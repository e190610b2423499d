#pragma once

#include <glm/vec3.hpp>

#include "Engine/Ecs/ComponentKind.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What the camera follows while nothing else wants it: see C_CameraStaticTarget and C_CameraTemporaryTarget.
struct C_CameraTarget {};

// Where the camera looks, and whither it is on its way.
struct C_CameraMove {
  glm::vec3 LookPoint{0};
  glm::vec3 Target{0};
  // The last blow that shook the camera, and how long ago that was.
  glm::vec3 Kick{0};
  float KickAge = 0;
};

// A blow is felt: the picture gives way by so many units, and swings back at once.
void KickCamera(Engine::World& world, const glm::vec3& kick);

void AddCamera(Engine::World& world);
void AddCameraSystems(Engine::World& world);

}  // namespace Varnholt::Client
