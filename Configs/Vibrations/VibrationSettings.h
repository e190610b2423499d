#pragma once

#include <vector>

#include "Engine/Records/Enum.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

DESCRIBED_ENUM(VibrationType, None = 0, Success = 1, Warning = 2, Failure = 3, LightImpact = 4,
               MediumImpact = 5, HeavyImpact = 6, Vibrate = 7, Selection = 8);
// What the player feels.
DESCRIBED_ENUM(VibrationPlacement, None = 0, DepositGathering = 1, HitEnemy = 2, HitHero = 3, Death = 4,
               UnlockProcess = 5, QuestCompleted = 6, OpenContractUI = 7, ContractAmountSlider = 8,
               UIButton = 9, SuccessUIButton = 10);

struct VibrationPlacementSettings {
  static const Engine::Record& Description();

  VibrationPlacement Placement = VibrationPlacement::None;
  Common::VibrationType VibrationType = Common::VibrationType::None;
  float IntervalBetweenVibrationInSeconds = 0;
};

struct VibrationSettings {
  static const Engine::Record& Description();

  // The player can still switch it off.
  bool IsAvailable = false;
  std::vector<Common::VibrationPlacementSettings> VibrationPlacementSettings;
  // What the player feels at all other placements.
  VibrationType DefaultVibrationType = VibrationType::None;
};

}  // namespace Varnholt::Common
