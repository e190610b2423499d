#pragma once

#include "App/Client/Settings/InGameSettings.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Client {

class SoundManager;
class VibrationManager;

// What the player has switched on. A change holds and is kept at once.
class InGameSettingsManager final : public Common::IManager {
 public:
  // Both managers must be ready: they get the settings that were kept.
  void Init(SoundManager& soundManager, VibrationManager& vibrationManager);

  bool GetSoundSettings() const { return _settings.IsSoundsEnable; }
  bool GetMusicSettings() const { return _settings.IsMusicEnable; }
  bool GetVibrationSettings() const { return _settings.IsVibrationEnable; }

  void SetSoundSettings(bool isOn);
  void SetMusicSettings(bool isOn);
  void SetVibrationSettings(bool isOn);

 private:
  void ApplySounds() const;
  void ApplyMusic() const;

  InGameSettings _settings;
  SoundManager* _soundManager = nullptr;
  VibrationManager* _vibrationManager = nullptr;
};

}  // namespace Varnholt::Client
