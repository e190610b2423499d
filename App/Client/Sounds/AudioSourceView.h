#pragma once

#include <functional>
#include <string>

#include "Configs/Sounds/SoundType.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Varnholt::Client {

// One sound that is played. It ends with its clip or when it is stopped, whichever comes first.
class AudioSourceView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  // The audio source must already have its clip.
  void Play(Common::SoundType type, std::string soundId, std::function<void()> completed);
  void Stop();

  // The audio source stands beside this component.
  Engine::AudioSource& Source() const { return *Object().Find<Engine::AudioSource>(); }
  Common::SoundType SoundType() const { return _soundType; }
  const std::string& SoundId() const { return _soundId; }

 private:
  void Complete();

  Engine::Tween _timer;
  Common::SoundType _soundType = Common::SoundType::Background;
  std::string _soundId;
  std::function<void()> _completed;
};

}  // namespace Varnholt::Client
