/*
 * Plays sound through SDL: channels put samples into queues, and a callback on SDL's audio thread
 * adds the queues up into the output. A Track is what both sides share: its Channel writes samples
 * and the wanted volume, Mix takes samples out and moves the volume there. Both hold it by shared
 * pointer, since a track outlives its channel until the next mix has faded it out.
 */
#include <SDL.h>

#include <algorithm>
#include <deque>
#include <stdexcept>
#include <vector>

#include "Engine/Audio/AudioDevice.h"
#include "Engine/Audio/Synthesizer.h"

namespace Engine {
namespace {

// Some 20 ms.
constexpr int FramesPerCall = 1024;

class SdlAudioDevice final : public AudioDevice {
 public:
  SdlAudioDevice();
  ~SdlAudioDevice() override;

  std::unique_ptr<AudioChannel> AddChannel(StereoVolume volume) override;
  void SetPaused(bool isPaused) override { SDL_PauseAudioDevice(_device, isPaused); }

 private:
  // SDL mixes on a thread of its own: what both sides use is touched under its lock only.
  class Lock {
   public:
    explicit Lock(SDL_AudioDeviceID device) : _device(device) { SDL_LockAudioDevice(_device); }
    ~Lock() { SDL_UnlockAudioDevice(_device); }
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

   private:
    SDL_AudioDeviceID _device;
  };
  struct Track {
    std::deque<int16_t> Samples;
    // The volume of the latest sample, and the one that it goes towards.
    StereoVolume Volume, NextVolume;
    bool IsReleased = false;

    void AddTo(std::span<float> mix);
  };
  class Channel;

  void Mix(std::span<float> mix);

  SDL_AudioDeviceID _device = 0;
  std::vector<std::shared_ptr<Track>> _tracks;
};

class SdlAudioDevice::Channel final : public AudioChannel {
 public:
  Channel(SDL_AudioDeviceID device, std::shared_ptr<Track> track)
      : _device(device), _track(std::move(track)) {}
  // The track is not removed here: one more mix brings its volume down to 0, which avoids a click,
  // and then drops it with whatever is still queued.
  ~Channel() override {
    const Lock lock(_device);
    _track->IsReleased = true;
    _track->NextVolume = {0, 0};
  }

  void Add(std::span<const int16_t> samples) override {
    const Lock lock(_device);
    _track->Samples.insert(_track->Samples.end(), samples.begin(), samples.end());
  }
  double Waiting() const override {
    const Lock lock(_device);
    // Two samples make a frame: 8820 waiting samples are 4410 frames, at 44,100 a second 0.1
    // seconds.
    return static_cast<double>(_track->Samples.size()) / 2 / SoundSampleRate;
  }
  void SetVolume(StereoVolume volume) override {
    const Lock lock(_device);
    _track->NextVolume = volume;
  }

 private:
  SDL_AudioDeviceID _device;
  std::shared_ptr<Track> _track;
};

SdlAudioDevice::SdlAudioDevice() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) throw std::runtime_error(SDL_GetError());
  SDL_AudioSpec format = {};
  format.freq = SoundSampleRate;
  format.format = AUDIO_F32SYS;
  format.channels = 2;
  format.samples = FramesPerCall;
  format.userdata = this;
  format.callback = [](void* device, uint8_t* bytes, int length) {
    static_cast<SdlAudioDevice*>(device)->Mix({reinterpret_cast<float*>(bytes), length / sizeof(float)});
  };
  // With no changes allowed SDL converts to what the hardware wants, so that Mix can count on
  // floats in stereo.
  _device = SDL_OpenAudioDevice(nullptr, 0, &format, nullptr, 0);
  if (_device == 0) {
    // Copied first, as quitting may replace SDL's message. The destructor does not run after a
    // throw from here, so the subsystem is released by hand.
    const std::runtime_error error(SDL_GetError());
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    throw error;
  }
  // SDL opens a device paused; the callbacks begin with this.
  SetPaused(false);
}

SdlAudioDevice::~SdlAudioDevice() {
  // Waits for a running callback, which uses the tracks, before they are destroyed.
  SDL_CloseAudioDevice(_device);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::unique_ptr<AudioChannel> SdlAudioDevice::AddChannel(StereoVolume volume) {
  const std::shared_ptr<Track> track = std::make_shared<Track>();
  track->Volume = track->NextVolume = volume;
  const Lock lock(_device);
  _tracks.push_back(track);
  return std::make_unique<Channel>(_device, track);
}

void SdlAudioDevice::Mix(std::span<float> mix) {
  std::ranges::fill(mix, 0.0f);
  for (const std::shared_ptr<Track>& track : _tracks) track->AddTo(mix);
  std::erase_if(_tracks, [](const std::shared_ptr<Track>& track) { return track->IsReleased; });
}

void SdlAudioDevice::Track::AddTo(std::span<float> mix) {
  const size_t count = std::min(mix.size(), Samples.size());
  // There are two floats to a frame: a mix of 2048 spreads the change of volume over 1024 steps.
  const float frames = static_cast<float>(mix.size()) / 2;
  const StereoVolume step = {(NextVolume.Left - Volume.Left) / frames,
                             (NextVolume.Right - Volume.Right) / frames};
  for (size_t i = 0; i + 1 < count; i += 2) {
    Volume.Left += step.Left;
    Volume.Right += step.Right;
    mix[i] += static_cast<float>(Samples[i]) / 32768 * Volume.Left;
    mix[i + 1] += static_cast<float>(Samples[i + 1]) / 32768 * Volume.Right;
  }
  // Set outright, as rounding or a queue that ran short can leave the steps before their goal.
  Volume = NextVolume;
  Samples.erase(Samples.begin(), Samples.begin() + static_cast<ptrdiff_t>(count));
}

}  // namespace

std::unique_ptr<AudioDevice> AudioDevice::Open() {
  return std::make_unique<SdlAudioDevice>();
}

}  // namespace Engine
