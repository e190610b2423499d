#pragma once

#include "Configs/Sounds/SoundType.h"
#include "Configs/Vibrations/VibrationSettings.h"
#include "Engine/Ui/Button.h"

namespace Varnholt::Client {

// A button that is heard and felt.
class SoundButton : public Engine::Button {
 public:
  static const Engine::Record& Description();

  // The player has tried it although it cannot act.
  Engine::Signal<> OnNonInteractableClick{"Locked button"};

  void OnClicked(const Engine::Pointer& pointer) override;

 private:
  Common::SoundType _soundType = Common::SoundType::ButtonPress;
  Common::VibrationPlacement _vibrationPlacement = Common::VibrationPlacement::UIButton;
};

}  // namespace Varnholt::Client
