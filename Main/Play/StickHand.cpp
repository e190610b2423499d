#include "Main/Play/StickHand.h"

#include <glm/geometric.hpp>
#include <stdexcept>

#include "Engine/App/Application.h"
#include "Engine/Scene/Camera.h"

namespace Varnholt {
namespace {

// The number of a finger that no real hand has.
constexpr int StickFinger = 100;

// The hero goes where the stick points on the screen.
glm::vec2 ToStick(const glm::vec2& groundDirection) {
  const Engine::Camera* const camera = Engine::Camera::Main();
  if (!camera) return groundDirection;
  const glm::vec2 right = glm::normalize(Ground(camera->Object().GetTransform().Right()));
  return {glm::dot(groundDirection, right), glm::dot(groundDirection, glm::vec2(-right.y, right.x))};
}

}  // namespace

void StickHand::Push(const glm::vec2& direction) {
  const Engine::PlayedGame& played = _game.GetPlayedGame();
  if (!played.JoystickPlace) throw std::runtime_error("The game shows no joystick");
  if (!_isHeld) _game.GetTouches().Press(StickFinger, _place = played.JoystickPlace());
  _isHeld = true;
  _game.GetTouches().Move(StickFinger, _place + direction * played.JoystickReach());
}

void StickHand::SteerTo(const glm::vec2& place) {
  constexpr float Moved = 0.1f;
  constexpr double Patience = 0.5;
  const glm::vec2 hero = HeroPlace();
  const double now = _game.GetClock().SecondsSinceStart();
  if (!_isHeld || glm::distance(hero, _lastPlace) > Moved) {
    _lastPlace = hero;
    _lastMoveTime = now;
  }
  // A window may still have been there when the finger came down, and the stick never felt it.
  if (now > _lastMoveTime + Patience) return void(LetGo());
  const glm::vec2 way = place - hero;
  if (way != glm::vec2(0)) Push(ToStick(glm::normalize(way)));
}

bool StickHand::LetGo() {
  if (!_isHeld) return true;
  _game.GetTouches().Release(StickFinger, _place);
  _isHeld = false;
  return false;
}

bool StickHand::HasHero() const {
  return _game.GetPlayedGame().HeroPosition && _game.GetWorlds().Find("ClientWorld");
}

glm::vec2 StickHand::HeroPlace() const {
  if (!HasHero()) throw std::runtime_error("There is no hero to steer");
  return Ground(_game.GetPlayedGame().HeroPosition());
}

}  // namespace Varnholt
