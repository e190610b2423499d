#include <fmt/core.h>

#include <glm/geometric.hpp>
#include <stdexcept>

#include "Engine/App/Application.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Ui/Text.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt::ScriptCommands {
namespace {

// Fingers that no real hand has.
constexpr int StickFinger = 100;
constexpr int TapFinger = 101;

// A finger on the joystick.
class StickHand {
 public:
  explicit StickHand(Engine::Application& game) : _game(game) {}

  // `direction` is that of the stick: x to the right, y up, at most 1 long.
  void Push(const glm::vec2& direction) {
    const Engine::PlayedGame& played = _game.GetPlayedGame();
    if (!played.JoystickPlace) throw std::runtime_error("The game shows no joystick");
    if (!_isHeld) _game.GetTouches().Press(StickFinger, _place = played.JoystickPlace());
    _isHeld = true;
    _game.GetTouches().Move(StickFinger, _place + direction * played.JoystickReach());
  }
  // Gives whether it had let go before.
  bool LetGo() {
    if (!_isHeld) return true;
    _game.GetTouches().Release(StickFinger, _place);
    _isHeld = false;
    return false;
  }

 private:
  Engine::Application& _game;
  glm::vec2 _place{0};
  bool _isHeld = false;
};

glm::vec2 Ground(const glm::vec3& vector) {
  return {vector.x, vector.z};
}

// The hero goes where the stick points on the screen.
glm::vec2 ToStick(const glm::vec2& groundDirection) {
  const Engine::Camera* const camera = Engine::Camera::Main();
  if (!camera) return groundDirection;
  const glm::vec2 right = glm::normalize(Ground(camera->Object().GetTransform().Right()));
  return {glm::dot(groundDirection, right), glm::dot(groundDirection, glm::vec2(-right.y, right.x))};
}

}  // namespace

ScriptStep Stick(ScriptWords& words, ScriptPlayer& player) {
  const double x = words.TakeNumber("X"), y = words.TakeNumber("Y");
  if (!words.TakeIf("for")) throw std::runtime_error("\"for SECONDS\" is missing");
  const double seconds = words.TakeNumber("SECONDS");
  return [&clock = player.Game.GetClock(), stick = StickHand(player.Game), direction = glm::vec2(x, y),
          seconds, end = 0.0]() mutable {
    if (end == 0) end = clock.SecondsSinceStart() + seconds;
    if (clock.SecondsSinceStart() >= end) return stick.LetGo();
    stick.Push(direction);
    return false;
  };
}

ScriptStep Walk(ScriptWords& words, ScriptPlayer& player) {
  const double x = words.TakeNumber("X"), z = words.TakeNumber("Z");
  const double radius = words.TakeIf("within") ? words.TakeNumber("R") : 0.5;
  const double longest = words.TakeIf("for") ? words.TakeNumber("SECONDS") : 30;
  return [&game = player.Game, stick = StickHand(player.Game), target = glm::vec2(x, z), radius, longest,
          end = 0.0]() mutable {
    if (!game.GetPlayedGame().HeroPosition) throw std::runtime_error("There is no hero to steer");
    const double now = game.GetClock().SecondsSinceStart();
    if (end == 0) end = now + longest;
    const glm::vec2 hero = Ground(game.GetPlayedGame().HeroPosition());
    const float distance = glm::distance(hero, target);
    if (distance <= radius) return stick.LetGo();
    if (now > end) {
      throw std::runtime_error(
          fmt::format("After {} s the hero is at {:.1f} {:.1f}", longest, hero.x, hero.y));
    }
    stick.Push(ToStick((target - hero) / distance));
    return false;
  };
}

ScriptStep Touch(ScriptWords& words, ScriptPlayer& player) {
  using Touches = Engine::Touches;
  const std::string phase = words.Take("down, move or up");
  const int finger = static_cast<int>(words.TakeNumber("FINGER"));
  const double x = words.TakeNumber("X"), y = words.TakeNumber("Y");
  const auto act = phase == "down"   ? &Touches::Press
                   : phase == "move" ? &Touches::Move
                   : phase == "up"   ? &Touches::Release
                                     : throw std::runtime_error("A touch goes down, moves or goes up");
  return
      [&touches = player.Game.GetTouches(), act, finger, place = glm::vec2(x, y), wasSeen = false]() mutable {
        if (!wasSeen) (touches.*act)(finger, place);
        return std::exchange(wasSeen, true);
      };
}

ScriptStep Tap(ScriptWords& words, ScriptPlayer& player) {
  std::function<glm::vec2()> findPlace;
  if (words.IsNumberNext()) {
    const double x = words.TakeNumber("X"), y = words.TakeNumber("Y");
    findPlace = [place = glm::vec2(x, y)] { return place; };
  } else {
    findPlace = [&game = player.Game, path = words.TakeRest("PATH")] {
      return game.GetInterface().FindTapPoint(path);
    };
  }
  return [&touches = player.Game.GetTouches(), findPlace, place = glm::vec2(0), frame = 0]() mutable {
    if (frame == 0) touches.Press(TapFinger, place = findPlace());
    if (frame == 1) touches.Release(TapFinger, place);
    return frame++ == 2;
  };
}

ScriptStep Expect(ScriptWords& words, ScriptPlayer& player) {
  const std::string path = words.Take("PATH");
  return [&game = player.Game, path, expected = words.TakeRest("TEXT")] {
    Engine::Text* const text = game.GetInterface().FindElement(path).Find<Engine::Text>();
    if (!text) throw std::runtime_error("There is no text");
    if (text->GetText() != expected) throw std::runtime_error(fmt::format("It says \"{}\"", text->GetText()));
    return true;
  };
}

}  // namespace Varnholt::ScriptCommands
