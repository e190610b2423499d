#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Engine/Motion/Tween.h"

namespace Engine {
class Button;
}

namespace Varnholt::Client {

// One to five stars. With four or more the player is led to the store, to say it there.
class RateUsPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  void SetStarsCount(int count);
  void Rate();
  // The stars jump, one after the other.
  void StartShowingHint();

  std::vector<Engine::Ref<Engine::Button>> _stars;
  // The shining part of each star.
  std::vector<Engine::Ref<Engine::SceneObject>> _activeStars;
  Engine::Ref<Engine::Button> _rate;

  int _starsCount = 0;
  Engine::Tween _hint;
};

}  // namespace Varnholt::Client
