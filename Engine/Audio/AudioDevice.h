#pragma once

#include <array>
#include <functional>
#include <future>
#include <memory>
#include <vector>

#include "Engine/Core/Ref.h"

struct Mix_Chunk;

namespace Engine {

class AudioSource;
class Sound;

// How loud something is in each ear, from 0 to 1.
struct StereoVolume {
  float Left = 1, Right = 1;
};

// The channels of the machine's audio device. When all are taken, the oldest sound that does not loop gives
// way.
class AudioDevice {
 public:
  // Throws when there is none.
  AudioDevice();
  ~AudioDevice();
  AudioDevice(const AudioDevice&) = delete;
  AudioDevice& operator=(const AudioDevice&) = delete;

  // The sound begins with the frame in which its samples are there; long music takes a moment.
  void Start(AudioSource& source);
  void Stop(const AudioSource& source);
  void SetPaused(bool isPaused);
  void RunFrame(const std::function<StereoVolume(const AudioSource&)>& volumeOf);

 private:
  struct Channel {
    // None once it has been stopped and only fades out.
    Ref<AudioSource> Source;
    std::shared_ptr<Sound> Clip;
    Mix_Chunk* Chunk = nullptr;
    bool IsLooping = false;
    int64_t Number = 0;
  };

  int FindChannel() const;
  void Clear(int channel);

  std::array<Channel, 64> _channels;
  int64_t _startCount = 0;
  std::vector<std::future<void>> _renderings;
};

}  // namespace Engine
