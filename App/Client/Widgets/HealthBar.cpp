/*
 * Drives two sliders with the same maximum: one takes the new health at once, the other follows a
 * loss after a delay. SetData sets both and comes before SetValue, which does not touch the
 * maximum.
 */
#include "App/Client/Widgets/HealthBar.h"

#include "App/Client/Widgets/FaceCamera.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using Engine::Slider;

DESCRIBE_COMPONENT_WITH(HealthBar, .Optional("_levelText"), _health, _lostHealth, _levelText, _lossLingers,
                        _lossFades);

void HealthBar::SetData(float maxHealth, float health, int level) {
  _loss.Kill();
  for (Slider* const slider : {&*_health, &*_lostHealth}) {
    slider->SetMaxValue(maxHealth);
    slider->SetValue(health);
  }
  if (_levelText) _levelText->SetText(std::to_string(level));
}

void HealthBar::SetValue(float health) {
  const float before = CurrentValue();
  _health->SetValue(health);
  // Read back from the slider: if its value has not moved, a loss that is still fading goes on
  // undisturbed.
  if (CurrentValue() == before) return;
  _loss.Kill();
  // Healing up to or past the lagging bar moves it along at once. After a fall from 80 to 50 it
  // lingers at 80, and a further hit to 30 starts the wait again.
  if (_lostHealth->Value() <= health) return _lostHealth->SetValue(health);
  _loss = Engine::Animate(*_lostHealth, &Slider::Value, &Slider::SetValue, health, _lossFades)
              .Delay(_lossLingers);
}

float HealthBar::CurrentValue() const {
  return _health->Value();
}

void HealthBar::SetBarVisibility(bool isVisible) {
  Object().SetActive(isVisible);
}

void HealthBar::OnUpdate() {
  FaceCamera(Object());
}

}  // namespace Varnholt::Client
