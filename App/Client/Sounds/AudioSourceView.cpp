#include "App/Client/Sounds/AudioSourceView.h"

#include <utility>

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(AudioSourceView);

void AudioSourceView::Play(Common::SoundType type, std::string soundId, std::function<void()> completed) {
  _soundType = type;
  _soundId = std::move(soundId);
  _completed = std::move(completed);
  Source().Play();
  if (Source().IsLooping) return;
  // The timer is not tied to the object, whose parent may be hidden before the sound is over.
  _timer = Engine::Sequence().Wait(Source().Clip->Length()).OnCompleted([this, binding = Binding()] {
    if (binding) Complete();
  });
}

void AudioSourceView::Stop() {
  _timer.Kill();
  Source().Stop();
  Complete();
}

void AudioSourceView::Complete() {
  if (const std::function<void()> completed = std::exchange(_completed, nullptr)) completed();
}

}  // namespace Varnholt::Client
