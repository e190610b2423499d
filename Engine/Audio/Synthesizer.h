#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "Engine/Audio/Room.h"
#include "Engine/Audio/SoundDescription.h"
#include "Engine/Audio/ToneGenerator.h"

namespace Engine {

constexpr int SoundSampleRate = 44100;

// Turns a described sound into samples, from its beginning on. The same description gives the same samples on
// every machine, in pieces of any size.
class Synthesizer {
 public:
  // Throws when something in the description cannot be read.
  explicit Synthesizer(std::shared_ptr<const SoundDescription> description);

  size_t FrameCount() const { return _frameCount; }
  bool IsLoop() const { return _description->IsLoop; }
  // Writes the next samples, left and right in turn. After its end a loop begins anew, and what still rings
  // goes on; other sounds are silent.
  void Render(std::span<int16_t> samples);

 private:
  struct Tone {
    const SoundVoice* Voice;
    double Start;
    double NoteSeconds;
    float PitchFactor;
    float Volume;
    float Pan;
    // In frames.
    size_t Begin = 0, End = 0;
  };
  struct SoundingTone {
    ToneGenerator Generator;
    uint64_t Begin, End;
    float Left, Right;
  };

  double AddTracks();
  void AddVoice(const SoundVoice& voice, Tone tone);
  double EndOf(const Tone& tone) const;
  void PlaceTones();
  void BeginTonesUntil(uint64_t frame);

  std::shared_ptr<const SoundDescription> _description;
  std::vector<Tone> _tones;
  size_t _frameCount = 0;

  // All in frames since the first beginning. In a browser, size_t has room for a day.
  uint64_t _now = 0, _roundBegin = 0;
  size_t _nextTone = 0;
  std::vector<SoundingTone> _sounding;
  std::optional<Room> _room;
};

}  // namespace Engine
