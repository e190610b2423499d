#include <gmock/gmock.h>

#include "App/Client/Settings/InGameSettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Tests/TemporaryFolder.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Haptic;
using testing::ElementsAre;

struct InGameSettingsTest : testing::Test {
  InGameSettingsTest() {
    _analytics.Init({.SendEvents = true});
    _configs.Init(_config, _fillable);
    _vibration.Initialize(_configs, _analytics);
    _subscription =
        _application.GetHaptics().Felt.Subscribe([this](const Haptic& haptic) { _felt.push_back(haptic); });
  }
  size_t Events() { return _application.GetServiceCalls().Log()->Lines("ProductAnalytics.SendEvent").size(); }

  Engine::TemporaryFolder _folder;
  Engine::Application _application{{.Data = _folder.Path()}};
  GameConfig _config;
  FillableConfigsProvider _fillable;
  ConfigManager _configs;
  AnalyticsController _analytics;
  VibrationManager _vibration;
  SoundManager _sounds;
  std::vector<Haptic> _felt;
  Engine::Subscription _subscription;
};

TEST_F(InGameSettingsTest, HoldAtOnceAndAtTheNextStart) {
  InGameSettingsManager settings, later;
  settings.Init(_sounds, _vibration);
  EXPECT_GT(_application.GetMixer().VolumeOf("Background"), 0);
  settings.SetMusicSettings(false);
  settings.SetVibrationSettings(false);
  EXPECT_EQ(Events(), 1u);
  EXPECT_EQ(_application.GetMixer().VolumeOf("Background"), 0);
  settings.SetSoundSettings(false);

  _application.GetMixer().SetVolume("Background", 0);
  _application.GetHaptics().SetOn(true);
  later.Init(_sounds, _vibration);
  EXPECT_FALSE(later.GetMusicSettings());
  EXPECT_FALSE(later.GetSoundSettings());
  EXPECT_EQ(_application.GetMixer().VolumeOf("Background"), 0);
  EXPECT_FALSE(_application.GetHaptics().IsOn());
  EXPECT_EQ(Events(), 1u);
}

TEST_F(InGameSettingsTest, LetThePlayerFeelEachPlacementInItsOwnTime) {
  _vibration.PlayVibration(VibrationPlacement::HitEnemy);
  VibrationSettings settings{.IsAvailable = true, .DefaultVibrationType = VibrationType::Selection};
  settings.VibrationPlacementSettings = {{VibrationPlacement::HitEnemy, VibrationType::LightImpact, 0.5f}};
  _fillable.AddConfig(settings);
  for (int i = 0; i < 3; ++i) {
    _vibration.PlayVibration(VibrationPlacement::HitEnemy);
    _vibration.PlayVibration(VibrationPlacement::UIButton);
    _application.RunFrame(0.3);
  }
  EXPECT_THAT(_felt, ElementsAre(Haptic::LightImpact, Haptic::Selection, Haptic::Selection,
                                 Haptic::LightImpact, Haptic::Selection));
}

}  // namespace
}  // namespace Varnholt::Client
