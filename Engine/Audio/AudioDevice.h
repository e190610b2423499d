#pragma once

#include <cstdint>
#include <memory>
#include <span>

namespace Engine {

// How loud something is in each ear, from 0 to 1.
struct StereoVolume {
  float Left = 1, Right = 1;
  bool operator==(const StereoVolume&) const = default;
};

// One of the sounds that are heard together. It falls silent once it is destroyed, so quickly that nobody
// hears a click.
class AudioChannel {
 public:
  virtual ~AudioChannel() = default;

  // Plays the samples after those that still wait: left and right in turn.
  virtual void Add(std::span<const int16_t> samples) = 0;
  // How many seconds of sound have not been heard yet.
  virtual double Waiting() const = 0;
  virtual void SetVolume(StereoVolume volume) = 0;
};

// What the player hears with. A desktop and a browser have one of their own, each in its folder.
class AudioDevice {
 public:
  // Throws when there is none.
  static std::unique_ptr<AudioDevice> Open();
  virtual ~AudioDevice() = default;

  // The channel must end before the device.
  virtual std::unique_ptr<AudioChannel> AddChannel(StereoVolume volume) = 0;
  // Whether what is added is heard at once, or after a pause. Browsers wait for the first touch.
  virtual bool IsOn() const { return true; }
  virtual void SetPaused(bool isPaused) = 0;
};

}  // namespace Engine
