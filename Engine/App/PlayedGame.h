#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace Engine {

// What a play script has to know of the game that runs. The game fills it in once there is something to play.
struct PlayedGame {
  std::function<bool()> IsPlaying;
  std::function<glm::vec3()> HeroPosition;
  // In pixels: where a finger takes hold of the joystick, and how far the stick follows it.
  std::function<glm::vec2()> JoystickPlace;
  std::function<float()> JoystickReach;
};

}  // namespace Engine
