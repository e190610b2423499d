#pragma once

#include <glm/vec2.hpp>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class Record;
class Rect;
struct Touch;
}  // namespace Engine

namespace Varnholt::Client {

// The stick under the player's thumb. It lies wherever a finger comes down in its area outside of the
// interface, and belongs to that finger until it is lifted or something opens over it.
class Joystick final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // x to the right, y up, at most 1 long.
  const glm::vec2& Value() const { return _value; }
  // In pixels: where the stick lies, and how far the knob goes from there.
  glm::vec2 Place() const;
  float Reach() const;
  // Whether the player may steer: he sees the world, and nothing but the HUD lies over the stick.
  bool IsAvailable() const;

  // A finger shows new players what to do, until they have done it.
  void PlayHint(bool isPlaying);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnDisabled() override { LetGo(); }

  // Whether the finger has come down since the last frame. A finger that lay there before the world was seen
  // also counts.
  bool IsNew(const Engine::Touch& touch);
  bool CanBegin(const glm::vec2& pixel) const;
  bool IsCovered(const glm::vec2& pixel) const;
  void Hold(const Engine::Touch& touch);
  void Follow(const glm::vec2& pixel);
  void LetGo();
  void ShowHint(bool isPlaying);

  Engine::Ref<Engine::Rect> _area, _base, _knob;
  Engine::Ref<Engine::SceneObject> _hintFinger;
  // The finger that holds the stick, or -1.
  int _finger = -1;
  int _earlyFinger = -1;
  // Where the last finger came down, in pixels.
  glm::vec2 _start{0};
  // The base's place while nobody holds it, in units of the canvas.
  glm::vec2 _rest{0};
  glm::vec2 _value{0};
  Engine::Tween _hint;
  // The hint stays due until the player has pulled the stick: a tap is not enough.
  bool _isHintDue = false;
};

}  // namespace Varnholt::Client
