#pragma once

#include <unordered_map>

#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Vibrations/VibrationSettings.h"

namespace Varnholt::Common {
class AnalyticsController;
class ConfigManager;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// What the player feels of the game, if the settings from afar and the player's own switch allow it.
class VibrationManager final : public Common::IManager {
 public:
  // The arguments must outlive the manager.
  void Initialize(const Common::ConfigManager& configManager,
                  const Common::AnalyticsController& analyticsController);

  // Does nothing too soon after the last vibration at this placement.
  void PlayVibration(Common::VibrationPlacement placement);

  // Whether the settings from afar allow vibrations, so that the player has something to switch on and off.
  bool IsFeatureAvailable() const;
  // With `sendsAnalytics`, the analytics hear when the player switches vibrations off.
  void SetIsVibrationEnableByUser(bool isOn, bool sendsAnalytics);

 private:
  // Null until start-up has asked for what is set from afar.
  const Common::VibrationSettings* Settings() const;
  bool IsTimeFor(const Common::VibrationPlacementSettings& settings);

  const Common::ConfigManager* _configManager = nullptr;
  const Common::AnalyticsController* _analyticsController = nullptr;
  // Seconds since the start.
  std::unordered_map<Common::VibrationPlacement, double> _lastTimes;
};

}  // namespace Varnholt::Client
