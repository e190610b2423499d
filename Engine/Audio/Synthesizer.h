#pragma once

#include <cstdint>
#include <vector>

#include "Engine/Audio/SoundDescription.h"

namespace Engine {

constexpr int SoundSampleRate = 44100;

// Turns a described sound into samples. The same description gives the same samples on every machine.
class Synthesizer {
 public:
  // Throws when something in the description cannot be read.
  explicit Synthesizer(const SoundDescription& description);

  size_t FrameCount() const { return _frameCount; }
  // Left and right in turn.
  std::vector<int16_t> Render() const;

 private:
  struct Tone {
    const SoundVoice* Voice;
    double Start;
    double NoteSeconds;
    float PitchFactor;
    float Volume;
    float Pan;
  };

  double AddTracks();
  void AddVoice(const SoundVoice& voice, Tone tone);
  double EndOf(const Tone& tone) const;

  const SoundDescription& _description;
  std::vector<Tone> _tones;
  size_t _frameCount = 0;
};

}  // namespace Engine
