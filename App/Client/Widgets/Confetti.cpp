/*
 * Throws chips at random speeds and moves them each frame until they have fallen out of sight.
 * Throw resets the age that all chips share, and Move computes their turning and tumbling from it.
 * Chips are hidden and kept, so a later throw instantiates only those it lacks.
 */
#include "App/Client/Widgets/Confetti.h"

#include <cmath>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(Confetti, _chip, _colors, _slowest, _fastest, _fall, _depth);

void Confetti::Throw(int count) {
  _age = 0;
  // Never shrinks, so the views of a larger throw stay at hand. With a count of 0 the loop only
  // hides, which is how OnDisabled clears up.
  _chips.resize(std::max(_chips.size(), static_cast<size_t>(count)));
  for (size_t i = 0; i < _chips.size(); ++i) {
    if (i < static_cast<size_t>(count)) {
      _chips[i] = Launch(i);
    } else if (_chips[i].View) {
      _chips[i].View->SetActive(false);
    }
  }
}

Confetti::Chip Confetti::Launch(size_t index) {
  Engine::Random& chance = Engine::Application::Current().GetLookChance();
  Engine::Ref<Engine::SceneObject> view = _chips[index].View;
  if (!view) view = _chip->Instantiate(Object());
  view->SetActive(true);
  // Colours go round: with three of them, chip 4 takes colour 1. There must be at least one.
  view->Find<Engine::Graphic>()->SetColor(_colors[index % _colors.size()]);
  const float angle = glm::radians(chance.Range(15.0f, 165.0f));
  const glm::vec2 direction(std::cos(angle), std::sin(angle));
  // Place keeps its default, so a reused chip starts from the middle again.
  return {.View = view,
          .Speed = direction * chance.Range(_slowest, _fastest),
          .Turning = chance.Range(-4.0f, 4.0f),
          .Tumbling = chance.Range(5.0f, 11.0f)};
}

void Confetti::OnFrame() {
  const auto time = static_cast<float>(Engine::Application::Current().GetClock().FrameTime());
  _age += time;
  for (Chip& chip : _chips) {
    if (chip.View && chip.View->IsActive()) Move(chip, time);
  }
}

void Confetti::Move(Chip& chip, float time) const {
  // The air stops the burst soon, and then carries each chip down.
  const glm::vec2 drift(0, -_fall);
  // The decay does not depend on the frame rate: two steps of 0.05 s leave the same speed as one
  // of 0.1 s, with about 0.8 of the surplus over the drift.
  chip.Speed = drift + (chip.Speed - drift) * std::exp(-2.2f * time);
  chip.Place += chip.Speed * time;
  Engine::Transform& transform = chip.View->GetTransform();
  Engine::Rect::Of(*chip.View).SetPosition(chip.Place);
  transform.SetLocalRotation(glm::angleAxis(_age * chip.Turning, glm::vec3(0, 0, 1)));
  // The cosine runs between 1 and -1, so the chip narrows, flips and widens as if it turned about
  // its horizontal axis.
  transform.SetLocalScale({1, std::cos(_age * chip.Tumbling), 1});
  if (chip.Place.y < -_depth) chip.View->SetActive(false);
}

}  // namespace Varnholt::Client
