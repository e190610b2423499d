#include "Engine/Audio/Synthesizer.h"

#include <fmt/core.h>

#include <cmath>
#include <numbers>
#include <stdexcept>

#include "Engine/Audio/Room.h"
#include "Engine/Audio/ToneGenerator.h"
#include "Engine/Core/Random.h"

namespace Engine {
namespace {

size_t ToFrames(double seconds) {
  return static_cast<size_t>(std::llround(seconds * SoundSampleRate));
}

struct Mix {
  explicit Mix(size_t frameCount) : Left(frameCount), Right(frameCount) {}

  std::vector<float> Left, Right;

  void AddRoom(float share, double seconds) {
    Room room(seconds, SoundSampleRate);
    for (size_t i = 0; i < Left.size(); ++i) {
      const Room::Stereo answer = room.Next((Left[i] + Right[i]) / 2);
      Left[i] += answer.Left * share;
      Right[i] += answer.Right * share;
    }
  }
  // Lays what lies behind `frameCount` over the beginning.
  void Fold(size_t frameCount) {
    for (std::vector<float>* side : {&Left, &Right}) {
      for (size_t i = frameCount; i < side->size(); ++i) (*side)[i % frameCount] += (*side)[i];
      side->resize(frameCount);
    }
  }
  std::vector<int16_t> ToSamples(float peak) const {
    float loudest = 1e-6f;
    for (const std::vector<float>* side : {&Left, &Right}) {
      for (const float value : *side) loudest = std::max(loudest, std::abs(value));
    }
    std::vector<int16_t> samples;
    samples.reserve(Left.size() * 2);
    for (size_t i = 0; i < Left.size(); ++i) {
      samples.push_back(static_cast<int16_t>(std::lrint(Left[i] / loudest * peak * 32767)));
      samples.push_back(static_cast<int16_t>(std::lrint(Right[i] / loudest * peak * 32767)));
    }
    return samples;
  }
};

}  // namespace

Synthesizer::Synthesizer(const SoundDescription& description) : _description(description) {
  for (const SoundVoice& voice : description.Voices) AddVoice(voice, {nullptr, 0, 1, 1, 1, 0});
  double length = AddTracks();
  if (!description.IsLoop || length == 0) {
    for (const Tone& tone : _tones) length = std::max(length, EndOf(tone));
    if (description.Room > 0 && !description.IsLoop) length += description.RoomSeconds;
  }
  _frameCount = ToFrames(length);
  if (_frameCount == 0) throw std::runtime_error("The sound has no length");
}

// Gives the length of the longest track in seconds.
double Synthesizer::AddTracks() {
  const double beat = 60 / _description.BeatsPerMinute;
  double longest = 0;
  for (const SoundTrack& track : _description.Tracks) {
    const double seconds = track.Notes.Steps() * track.Step * beat;
    if (seconds <= 0 || !_description.Instruments.contains(track.Instrument)) {
      throw std::runtime_error(
          fmt::format("A track lacks its notes or its instrument \"{}\"", track.Instrument));
    }
    longest = std::max(longest, seconds);
  }
  for (const SoundTrack& track : _description.Tracks) {
    const std::vector<NoteRow::Note>& notes = track.Notes.Notes();
    double start = 0;
    for (size_t next = 0; start < longest - 1e-6; next = (next + 1) % notes.size()) {
      const double seconds = notes[next].Steps * track.Step * beat;
      for (const float pitch : notes[next].Pitches) {
        for (const SoundVoice& voice : _description.Instruments.at(track.Instrument)) {
          AddVoice(voice, {nullptr, start, seconds, pitch / 440, track.Volume, track.Pan});
        }
      }
      start += seconds;
    }
  }
  return longest;
}

void Synthesizer::AddVoice(const SoundVoice& voice, Tone tone) {
  Random chance(17);
  tone.Voice = &voice;
  tone.Start += voice.Start;
  tone.Pan = std::clamp(tone.Pan + voice.Pan, -1.0f, 1.0f);
  for (int i = 0; i < voice.Count; ++i) {
    Tone& added = _tones.emplace_back(tone);
    if (voice.Count == 1) continue;
    added.Start += voice.SpreadSeconds * chance.Value();
    added.PitchFactor *= std::exp2(voice.SpreadSemitones * chance.Range(-1.0f, 1.0f) / 12);
    added.Volume *= chance.Range(0.4f, 1.0f);
  }
}

double Synthesizer::EndOf(const Tone& tone) const {
  return tone.Start + tone.Voice->Volume.Points().back().At * (tone.Voice->IsHeld ? tone.NoteSeconds : 1);
}

std::vector<int16_t> Synthesizer::Render() const {
  size_t whole = _frameCount;
  for (const Tone& tone : _tones) whole = std::max(whole, ToFrames(EndOf(tone)));
  if (_description.IsLoop && _description.Room > 0) whole += ToFrames(_description.RoomSeconds);
  Mix mix(whole);
  for (const Tone& tone : _tones) {
    const float angle = (tone.Pan + 1) * std::numbers::pi_v<float> / 4;
    const float left = std::cos(angle) * tone.Volume, right = std::sin(angle) * tone.Volume;
    ToneGenerator generator(*tone.Voice, tone.NoteSeconds, tone.PitchFactor);
    const size_t begin = ToFrames(tone.Start), end = ToFrames(EndOf(tone));
    for (size_t i = begin; i < end; ++i) {
      const float value = generator.Next();
      mix.Left[i] += value * left;
      mix.Right[i] += value * right;
    }
  }
  if (_description.Room > 0) mix.AddRoom(_description.Room, _description.RoomSeconds);
  mix.Fold(_frameCount);
  return mix.ToSamples(_description.Peak);
}

}  // namespace Engine
