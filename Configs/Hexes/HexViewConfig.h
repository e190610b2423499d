#pragma once

#include "Configs/Maps/LockableConfig.h"
#include "Engine/Motion/Ease.h"

namespace Varnholt::Common {

// How hexes rise when they appear and open.
struct HexViewConfig {
  static const Engine::Record& Description();

  float HexAppearingAnimationDuration = 0;
  float HexAppearingAnimationDelay = 0;
  float DelayStep = 0.1f;
  float StartYPos = 1.7f;
  float MaxScale = 1.2f;
  float UpScaleDuration = 0.5f;
  glm::vec3 UpScaleStartScale{0};
  float BridgeAppearingAnimationDelay = 0;
  Engine::Ease UpScaleEase = Engine::Ease::OutCirc;
  float MaxYPos = 2.2f;
  float UpMoveDuration = 0.5f;
  Engine::Ease UpMoveEase = Engine::Ease::OutCirc;
  float DownScaleDuration = 1.5f;
  Engine::Ease DownScaleEase = Engine::Ease::OutCirc;
  float DownMoveDuration = 1.5f;
  float BridgeBlockSoundOffset = 0.7f;
  Engine::Ease DownMoveEase = Engine::Ease::OutCirc;
  float DefaultDelay = 0;
  Common::UnlockerPositionConfig UnlockerPositionConfig;
};

}  // namespace Varnholt::Common
