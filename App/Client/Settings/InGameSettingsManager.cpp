/*
 * Keeps the player's switches in memory, in the key-value store and in effect. Init must come
 * first, since the setters use the manager pointers it keeps. Each setter changes the copy in
 * memory, saves the whole record, then applies its own switch.
 */
#include "App/Client/Settings/InGameSettingsManager.h"

#include "App/Client/Settings/KeyValueRecordStorage.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

KeyValueRecordStorage<InGameSettings> Storage() {
  // A storage holds just a reference and a key, so a fresh one per call still meets the same
  // record.
  return KeyValueRecordStorage<InGameSettings>(Engine::Application::Current().GetKeyValueStore());
}

}  // namespace

void InGameSettingsManager::Init(SoundManager& soundManager, VibrationManager& vibrationManager) {
  _soundManager = &soundManager;
  _vibrationManager = &vibrationManager;
  // With nothing stored, or nothing readable, the defaults apply: all three switches on.
  _settings = Storage().GetData().value_or(InGameSettings());
  ApplySounds();
  ApplyMusic();
  _vibrationManager->SetIsVibrationEnableByUser(_settings.IsVibrationEnable, false);
}

void InGameSettingsManager::SetSoundSettings(bool isOn) {
  _settings.IsSoundsEnable = isOn;
  Storage().SaveData(_settings);
  ApplySounds();
}

void InGameSettingsManager::SetMusicSettings(bool isOn) {
  _settings.IsMusicEnable = isOn;
  Storage().SaveData(_settings);
  ApplyMusic();
}

void InGameSettingsManager::SetVibrationSettings(bool isOn) {
  _settings.IsVibrationEnable = isOn;
  Storage().SaveData(_settings);
  _vibrationManager->SetIsVibrationEnableByUser(isOn, true);
}

void InGameSettingsManager::ApplySounds() const {
  _settings.IsSoundsEnable ? _soundManager->TurnOnSounds() : _soundManager->TurnOffSounds();
}

void InGameSettingsManager::ApplyMusic() const {
  _settings.IsMusicEnable ? _soundManager->TurnOnMusic() : _soundManager->TurnOffMusic();
}

}  // namespace Varnholt::Client
