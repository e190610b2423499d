/*
 * Tells whether a sound plays from the clock alone, while the mixer is only told of starts and
 * stops.
 */
#include "Engine/Audio/AudioSource.h"

#include <limits>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT_WITH(AudioSource, .Optional("Clip").Callable<&AudioSource::Play>("Play"), Clip, Volume,
                        Group, IsLooping, IsPlaced, PlaysWhenShown, FadeSeconds);

void AudioSource::OnEnabled() {
  if (PlaysWhenShown) Play();
}

void AudioSource::Play() {
  if (!Clip || !IsActive()) return;
  Application& application = Application::Current();
  // A clip of 2.5 s played at second 10 ends at 12.5; a loop ends only through Stop().
  _end = IsLooping ? std::numeric_limits<double>::infinity()
                   : application.GetClock().SecondsSinceStart() + Clip->Length();
  application.GetMixer().Start(*this);
}

void AudioSource::Stop() {
  // A sound that has run out needs no stop.
  if (!IsPlaying()) return;
  _end = 0;
  Application::Current().GetMixer().Stop(*this);
}

bool AudioSource::IsPlaying() const {
  return _end > 0 && Application::Current().GetClock().SecondsSinceStart() < _end;
}

}  // namespace Engine
