/*
 * Plays sources on a fixed set of SDL_mixer channels, where entry i of _channels describes mixer
 * channel i. Start() only reserves a channel and has the clip rendered in the background if need
 * be; RunFrame() begins to play it once its samples are ready. RunFrame() also sets volumes and
 * frees the channels that have ended, so it has to be called regularly.
 */
#include "Engine/Audio/AudioDevice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <cmath>
#include <stdexcept>

#include "Engine/Audio/AudioSource.h"
#include "Engine/Audio/Synthesizer.h"

namespace Engine {
namespace {

// Long enough that nobody hears a click.
constexpr int FadeOutMilliseconds = 15;

}  // namespace

AudioDevice::AudioDevice() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) throw std::runtime_error(SDL_GetError());
  // No change of format is allowed, because RunFrame() hands over raw samples that must already be
  // 16 bit stereo at this rate.
  if (Mix_OpenAudioDevice(SoundSampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
    // The destructor does not run when the constructor throws.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    throw std::runtime_error(Mix_GetError());
  }
  Mix_AllocateChannels(static_cast<int>(_channels.size()));
}

AudioDevice::~AudioDevice() {
  for (int i = 0; i < static_cast<int>(_channels.size()); ++i) Clear(i);
  Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioDevice::Start(AudioSource& source) {
  // A source has one sound at a time; the old one fades out on its own channel.
  Stop(source);
  const int free = FindChannel();
  // Looping sounds are never cut off for a new one, which then stays unheard.
  if (free < 0) return;
  Clear(free);
  _channels[free] = {source, source.Clip.Share(), nullptr, source.IsLooping, ++_startCount};
  if (source.Clip->IsReady()) return;
  // The future is kept because destroying it would wait for the rendering. The thread shares the
  // clip, which may thus outlive its channel.
  _renderings.push_back(std::async(std::launch::async, [clip = source.Clip.Share()] { clip->Samples(); }));
}

void AudioDevice::Stop(const AudioSource& source) {
  for (int i = 0; i < static_cast<int>(_channels.size()); ++i) {
    Channel& channel = _channels[i];
    if (!channel.Clip || channel.Source != &source) continue;
    // Lets go of the source at once, though the sound still fades; RunFrame() no longer asks for
    // its volume.
    channel.Source = nullptr;
    if (channel.Chunk) {
      Mix_FadeOutChannel(i, FadeOutMilliseconds);
    } else {
      Clear(i);
    }
  }
}

void AudioDevice::SetPaused(bool isPaused) {
  if (isPaused) {
    Mix_Pause(-1);
  } else {
    Mix_Resume(-1);
  }
}

void AudioDevice::RunFrame(const std::function<StereoVolume(const AudioSource&)>& volumeOf) {
  std::erase_if(_renderings, [](const std::future<void>& rendering) {
    return rendering.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  });
  for (int i = 0; i < static_cast<int>(_channels.size()); ++i) {
    Channel& channel = _channels[i];
    if (!channel.Clip) continue;
    // Paused channels count as playing, so a pause does not clear them.
    if (channel.Chunk && !Mix_Playing(i)) {
      Clear(i);
      continue;
    }
    if (channel.Source) {
      const StereoVolume volume = volumeOf(*channel.Source);
      // Set before the channel starts, so that the first sample already has the right volume. 0.5
      // becomes 128 of 255.
      Mix_SetPanning(i, static_cast<uint8_t>(std::lround(volume.Left * 255)),
                     static_cast<uint8_t>(std::lround(volume.Right * 255)));
    }
    if (channel.Chunk || !channel.Clip->IsReady()) continue;
    const std::vector<int16_t>& samples = channel.Clip->Samples();
    // The mixer does not copy these samples, so the channel must hold the clip as long as the
    // chunk. It does not write to them either, which makes the cast possible.
    uint8_t* const bytes = const_cast<uint8_t*>(reinterpret_cast<const uint8_t*>(samples.data()));
    channel.Chunk = Mix_QuickLoad_RAW(bytes, static_cast<uint32_t>(samples.size() * sizeof(int16_t)));
    Mix_PlayChannel(i, channel.Chunk, channel.IsLooping ? -1 : 0);
  }
}

// -1 when all are taken by sounds that loop.
int AudioDevice::FindChannel() const {
  int oldest = -1;
  for (int i = 0; i < static_cast<int>(_channels.size()); ++i) {
    if (!_channels[i].Clip) return i;
    // The lowest number started first: of 7, 4 and 9, the sound with 4 gives way.
    if (!_channels[i].IsLooping && (oldest < 0 || _channels[i].Number < _channels[oldest].Number)) oldest = i;
  }
  return oldest;
}

void AudioDevice::Clear(int channel) {
  if (_channels[channel].Chunk) {
    // Silence first, then the chunk, and the clip with its samples last.
    Mix_HaltChannel(channel);
    Mix_FreeChunk(_channels[channel].Chunk);
  }
  _channels[channel] = {};
}

}  // namespace Engine
