#include "App/Client/Sounds/SoundManager.h"

#include <fmt/core.h>

#include "Configs/Sounds/SoundsConfig.h"
#include "Engine/App/Application.h"
#include "KW/Pooling/PrefabPool.h"
#include "Vocabulary/ErrorOnce.h"

namespace Varnholt::Client {

using Common::SoundType;
using Engine::SceneObject;

namespace {

using Common::AudioMixerGroup;

constexpr float MusicVolume = -10, SoundsVolume = 0, Silence = -80;
constexpr float MusicFadeSeconds = 0.5f;

bool IsLooped(SoundType type) {
  return type == SoundType::Background || type == SoundType::ResourceContract ||
         type == SoundType::Lizard_Attack;
}

void SetVolume(AudioMixerGroup group, float decibels) {
  Engine::Application::Current().GetMixer().SetVolume(Engine::EnumName(group), decibels);
}

}  // namespace

void SoundManager::Init(const Common::SoundsConfig& config) {
  _config = &config;
  _template = SceneObject::MakeApart("Sound");
  _template->Add<Engine::AudioSource>();
  _template->Add<AudioSourceView>();
  _parent = Engine::Application::Current().GetScene().Root().AddChild("Sounds");
}

void SoundManager::PlaySound(SoundType type, const std::string& soundId, SceneObject* parent) {
  // A new level is shown, but not heard.
  if (!_config || type == SoundType::LvlReceive) return;
  if (type == SoundType::Background) StopSoundsByType(type);
  if (const Common::SoundTypeData* const data = _config->GetSoundData(type, soundId)) {
    Play(*data, soundId, parent);
  } else {
    Common::ErrorOnce("SoundManager",
                      fmt::format("Try play sound without sound data for type - {}", Engine::EnumName(type)));
  }
}

void SoundManager::Play(const Common::SoundTypeData& data, const std::string& soundId, SceneObject* parent) {
  const Engine::AssetRef<Engine::Sound> clip = ClipOf(data);
  if (!clip) return;
  AudioSourceView& view = KW::PrefabPool::InstanceGlobal().Spawn(*_template->Find<AudioSourceView>(),
                                                                 parent ? parent : _parent.Get());
  Engine::AudioSource& source = view.Source();
  source.Clip = clip;
  source.Volume = data.Volume;
  source.Group = Engine::EnumName(data.SoundType == SoundType::Background ? AudioMixerGroup::Background
                                                                          : data.AudioMixerGroup);
  source.IsLooping = IsLooped(data.SoundType);
  source.IsPlaced = parent && !data.Is2D;
  source.FadeSeconds = data.SoundType == SoundType::Background ? MusicFadeSeconds : 0;
  _active.push_back(view);
  view.Play(data.SoundType, soundId, [this, &view] { Release(view); });
}

std::string SoundManager::NextKeyOf(const Common::SoundTypeData& data) {
  if (!data.MoreClipKeys.empty()) {
    const size_t turn = _turns[data.SoundType]++ % (data.MoreClipKeys.size() + 1);
    if (turn > 0) return data.MoreClipKeys[turn - 1];
  }
  return data.AudioClipKey.empty() ? std::string(Engine::EnumName(data.SoundType)) : data.AudioClipKey;
}

Engine::AssetRef<Engine::Sound> SoundManager::ClipOf(const Common::SoundTypeData& data) {
  const std::string key = NextKeyOf(data);
  if (data.SoundType == SoundType::Background && key != _music) _clips.erase(std::exchange(_music, key));
  Engine::AssetRef<Engine::Sound>& clip = _clips[key];
  if (clip) return clip;
  try {
    clip = Engine::Application::Current().GetAssets().Get<Engine::Sound>(key);
  } catch (const std::exception& error) {
    Common::ErrorOnce("SoundManager", fmt::format("SoundType [{}] was not loaded: {}",
                                                  Engine::EnumName(data.SoundType), error.what()));
  }
  return clip;
}

void SoundManager::Release(AudioSourceView& view) {
  std::erase(_active, &view);
  view.Source().Clip = {};
  KW::PrefabPool::InstanceGlobal().Despawn(view);
}

void SoundManager::PlaySoundCombo(SoundType type, const std::string& soundId, int count) {
  const Engine::Tween combo = Engine::Sequence();
  for (int i = 0; i < count; ++i) {
    combo.Insert(i * _config->ComboSoundPlaybackDelayOffset, [=, this] { PlaySound(type, soundId); });
  }
}

void SoundManager::PlaySoundCombo(SoundType type, const std::string& soundId,
                                  const std::vector<Engine::Ref<SceneObject>>& parents) {
  const Engine::Tween combo = Engine::Sequence();
  for (size_t i = 0; i < parents.size(); ++i) {
    combo.Insert(i * _config->ComboSoundPlaybackDelayOffset, [=, this, parent = parents[i]] {
      if (parent) PlaySound(type, soundId, parent.Get());
    });
  }
}

void SoundManager::StopSoundsByType(SoundType type, const std::optional<std::string>& soundId) {
  // The loop goes over a copy, because each sound that stops leaves the list.
  for (const Engine::Ref<AudioSourceView>& view : std::vector(_active)) {
    if (view && view->SoundType() == type && (!soundId || view->SoundId() == *soundId)) view->Stop();
  }
}

void SoundManager::StopAllSounds(std::optional<SoundType> except) {
  for (const Engine::Ref<AudioSourceView>& view : std::vector(_active)) {
    if (view && view->SoundType() != except) view->Stop();
  }
  // Sounds whose parents were destroyed are still in the list, as null.
  std::erase(_active, nullptr);
}

bool SoundManager::IsSoundPlaying(SoundType type, const std::string& soundId) const {
  return std::any_of(_active.begin(), _active.end(), [&](const Engine::Ref<AudioSourceView>& view) {
    return view && view->SoundType() == type && view->SoundId() == soundId;
  });
}

void SoundManager::TurnOnSounds() const {
  SetVolume(AudioMixerGroup::Sounds, SoundsVolume);
}
void SoundManager::TurnOffSounds() const {
  SetVolume(AudioMixerGroup::Sounds, Silence);
}
void SoundManager::TurnOnMusic() const {
  SetVolume(AudioMixerGroup::Background, MusicVolume);
}
void SoundManager::TurnOffMusic() const {
  SetVolume(AudioMixerGroup::Background, Silence);
}

}  // namespace Varnholt::Client
