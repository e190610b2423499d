#pragma once

#include <limits>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

class AudioDevice;
class AudioSource;
struct StereoVolume;

// Brings all audio sources to the player's ears: what they play is rendered a moment ahead. Without a device
// it is silent and costs nothing.
class Mixer {
 public:
  Mixer();
  ~Mixer();

  // Where there is no device, a line in the log says so.
  void OpenDevice();

  // The volume of a group in dB: 0 is full, and from -80 on nothing is heard. Also changes what already
  // plays. A group begins with 0 when it is first named.
  void SetVolume(const std::string& group, float decibels) { _volumes[group] = decibels; }
  // The volume as a factor from 0 to 1.
  float VolumeOf(const std::string& group) const;

  // Called by the sources. With very many sounds at once, the oldest that does not loop gives way.
  void Start(AudioSource& source);
  void Stop(const AudioSource& source);

  // Keeps all silent, for an ad that has a sound of its own.
  void SetMuted(bool isMuted) { _isMuted = isMuted; }
  void SetPaused(bool isPaused);
  // Lets everything that plays follow its source, its group and the camera. The device rests while all groups
  // are silent.
  void RunFrame();

 private:
  struct Playing;

  StereoVolume VolumeOf(const AudioSource& source) const;
  void RestWhileSilent(double now);
  void Follow(double passed);
  void RenderAhead(double now, double passed);

  std::map<std::string, float> _volumes;
  std::unique_ptr<AudioDevice> _device;
  // In the order in which they began.
  std::vector<Playing> _playing;
  bool _isMuted = false;
  bool _isResting = false;
  // In seconds.
  double _lastFrame = 0;
  double _silentSince = std::numeric_limits<double>::infinity();
};

}  // namespace Engine
