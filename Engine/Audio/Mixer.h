#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class AudioDevice;
class AudioSource;

// Brings all audio sources to the player's ears. Without a device it is silent and costs nothing.
class Mixer {
 public:
  Mixer();
  ~Mixer();

  // Where there is no device, a line in the log says so.
  void OpenDevice();

  // The volume of a group in dB: 0 is full, and from -80 on nothing is heard. Also changes what already
  // plays. A group begins with 0 when it is first named.
  void SetVolume(const std::string& group, float decibels) { _volumes[group] = decibels; }
  // From 0 to 1.
  float VolumeOf(const std::string& group) const;

  // For the sources.
  void Start(AudioSource& source);
  void Stop(AudioSource& source);

  void SetPaused(bool isPaused);
  // Lets everything that plays follow its source, its group and the camera.
  void RunFrame();

 private:
  std::map<std::string, float> _volumes;
  std::unique_ptr<AudioDevice> _device;
};

}  // namespace Engine
