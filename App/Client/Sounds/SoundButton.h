#pragma once

#include "Configs/Sounds/SoundType.h"
#include "Configs/Vibrations/VibrationSettings.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// Lets the button that it stands beside be heard and felt. A locked one shakes its head.
class SoundButton final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnCreated() override;
  void Refuse();

  Common::SoundType _soundType = Common::SoundType::ButtonPress;
  bool _vibrationAvailable = true;
  Common::VibrationPlacement _vibrationPlacement = Common::VibrationPlacement::UIButton;
  Engine::Subscription _clicks, _refusals;
  Engine::Tween _shaking;
};

}  // namespace Varnholt::Client
