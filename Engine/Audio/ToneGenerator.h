#pragma once

#include <span>

#include "Engine/Audio/SoundCurve.h"
#include "Engine/Audio/SoundDescription.h"
#include "Engine/Core/Random.h"

namespace Engine {

// The samples of one voice, one after the other.
class ToneGenerator {
 public:
  ToneGenerator(const SoundVoice& voice, double noteSeconds, float pitchFactor);

  // Writes the next samples.
  void Write(std::span<float> samples);

 private:
  // Parts what lies below its limit from what lies above.
  struct Filter {
    struct Parts {
      float Low, High;
    };

    void SetLimit(float hertz, float resonance);
    // Leaves only the low or only the high part of the sound. Without a limit it does nothing.
    void Pass(std::span<float> samples, float Parts::*part);
    Parts Split(float input);

    float Limit = 0, Damping = 0, Share = 1;
    float Band = 0, Low = 0;
  };

  void FollowCurves();
  void WriteWave(std::span<float> samples);

  WaveForm _wave;
  float _pitchFactor;
  float _bendRatio;
  float _resonance;
  SoundCurve _pitch, _volume, _bendDepth, _lowPass, _highPass;
  Random _noise;
  Filter _low, _high;
  size_t _index = 0;
  float _step = 0;
  float _phase = 0;
  float _bendPhase = 0;
  float _depth = 0;
  float _loudness = 0;
  float _loudnessStep = 0;
};

}  // namespace Engine
