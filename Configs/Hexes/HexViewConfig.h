#pragma once

#include "Configs/Maps/LockableConfig.h"
#include "Engine/Motion/Ease.h"

namespace Varnholt::Common {

// How hexes appear and open. Times are seconds.
struct HexViewConfig {
  static const Engine::Record& Description();

  float HexAppearingAnimationDuration = 0;
  // The wait from the last payment until something moves.
  float HexAppearingAnimationDelay = 0;
  float BridgeAppearingAnimationDelay = 0;

  // Land comes up out of the sea, leaps a little too high and tilts, and settles.
  float RisingStartY = -2;
  float RisingMaxY = 0.38f;
  float RisingTilt = 4;
  float SettlingDuration = 0.25f;

  // The blocks of a bridge do the same, one after the other.
  float DelayStep = 0.1f;
  float StartYPos = 1.7f;
  float MaxScale = 1.2f;
  float UpScaleDuration = 0.5f;
  glm::vec3 UpScaleStartScale{0};
  Engine::Ease UpScaleEase = Engine::Ease::OutCirc;
  float MaxYPos = 2.2f;
  float UpMoveDuration = 0.5f;
  Engine::Ease UpMoveEase = Engine::Ease::OutCirc;
  float DownScaleDuration = 1.5f;
  Engine::Ease DownScaleEase = Engine::Ease::OutCirc;
  float DownMoveDuration = 1.5f;
  Engine::Ease DownMoveEase = Engine::Ease::OutCirc;
  Common::UnlockerPositionConfig UnlockerPositionConfig;
};

}  // namespace Varnholt::Common
