#include "App/Client/Vibration/VibrationManager.h"

#include "App/Common/Services/ConfigManager.h"
#include "Configs/Lookup.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"

namespace Varnholt::Client {

using Common::VibrationPlacementSettings;

void VibrationManager::Initialize(const Common::ConfigManager& configManager,
                                  const Common::AnalyticsController& analyticsController) {
  _configManager = &configManager;
  _analyticsController = &analyticsController;
}

const Common::VibrationSettings* VibrationManager::Settings() const {
  return _configManager ? _configManager->GetFillableConfig<Common::VibrationSettings>() : nullptr;
}

bool VibrationManager::IsFeatureAvailable() const {
  return Settings() && Settings()->IsAvailable;
}

void VibrationManager::PlayVibration(Common::VibrationPlacement placement) {
  if (!IsFeatureAvailable()) return;
  const Engine::Haptics& haptics = Engine::Application::Current().GetHaptics();
  if (!haptics.IsOn()) return;
  const VibrationPlacementSettings* const settings = Common::FindFirst(
      Settings()->VibrationPlacementSettings, &VibrationPlacementSettings::Placement, placement);
  if (settings && !IsTimeFor(*settings)) return;
  const Common::VibrationType type = settings ? settings->VibrationType : Settings()->DefaultVibrationType;
  // Both enums have the same numbers.
  haptics.Play(static_cast<Engine::Haptic>(type));
}

bool VibrationManager::IsTimeFor(const VibrationPlacementSettings& settings) {
  if (settings.IntervalBetweenVibrationInSeconds <= 0) return true;
  const double now = Engine::Application::Current().GetClock().SecondsSinceStart();
  const auto [last, isFirst] = _lastTimes.try_emplace(settings.Placement, now);
  if (!isFirst && now - last->second <= settings.IntervalBetweenVibrationInSeconds) return false;
  last->second = now;
  return true;
}

void VibrationManager::SetIsVibrationEnableByUser(bool isOn, bool sendsAnalytics) {
  Engine::Application::Current().GetHaptics().SetOn(isOn);
  if (!isOn && sendsAnalytics) {
    _analyticsController->SendEvent(Common::EmptyParamContainer{"vibration_off"});
  }
}

}  // namespace Varnholt::Client
