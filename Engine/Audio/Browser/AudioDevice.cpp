/*
 * Plays sound in a browser by passing everything on to the functions of Speakers.js. The device
 * opens the speakers and makes channels; each channel holds the number that the script gave it and
 * turns 16 bit samples into the separate left and right floats that the script takes.
 */
#include "Engine/Audio/AudioDevice.h"

#include <stdexcept>
#include <utility>
#include <vector>

#include "Engine/Audio/Synthesizer.h"

// What Speakers.js does. Samples go from -1 to 1, times are in seconds.
extern "C" {
bool SpeakersOpen(int sampleRate);
bool SpeakersAreOn();
void SpeakersPause(bool isPaused);
int SpeakersAddChannel(float left, float right);
void SpeakersPlay(int channel, const float* left, const float* right, int count, int sampleRate);
double SpeakersWaiting(int channel);
void SpeakersSetVolume(int channel, float left, float right);
void SpeakersRemoveChannel(int channel);
}

namespace Engine {
namespace {

class BrowserChannel final : public AudioChannel {
 public:
  explicit BrowserChannel(StereoVolume volume)
      : _id(SpeakersAddChannel(volume.Left, volume.Right)), _volume(volume) {}
  ~BrowserChannel() override { SpeakersRemoveChannel(_id); }

  void Add(std::span<const int16_t> samples) override {
    // Counts pairs: six samples are three moments of sound, and an odd last one is left out.
    const size_t count = samples.size() / 2;
    std::vector<float> left(count), right(count);
    for (size_t i = 0; i < count; ++i) {
      // -32768 becomes -1, and 32767 stays just below 1.
      left[i] = static_cast<float>(samples[i * 2]) / 32768;
      right[i] = static_cast<float>(samples[i * 2 + 1]) / 32768;
    }
    // The pointers are good only during this call, as both vectors end with it.
    SpeakersPlay(_id, left.data(), right.data(), static_cast<int>(count), SoundSampleRate);
  }
  double Waiting() const override { return SpeakersWaiting(_id); }
  void SetVolume(StereoVolume volume) override {
    // Stores the new volume and compares the old one, so the script is called only on a change.
    if (std::exchange(_volume, volume) != volume) SpeakersSetVolume(_id, volume.Left, volume.Right);
  }

 private:
  int _id;
  StereoVolume _volume;
};

class BrowserAudioDevice final : public AudioDevice {
 public:
  BrowserAudioDevice() {
    if (!SpeakersOpen(SoundSampleRate)) throw std::runtime_error("The browser plays no sound");
  }

  std::unique_ptr<AudioChannel> AddChannel(StereoVolume volume) override {
    return std::make_unique<BrowserChannel>(volume);
  }
  bool IsOn() const override { return SpeakersAreOn(); }
  void SetPaused(bool isPaused) override { SpeakersPause(isPaused); }
};

}  // namespace

std::unique_ptr<AudioDevice> AudioDevice::Open() {
  return std::make_unique<BrowserAudioDevice>();
}

}  // namespace Engine
