/*
 * Turns a sound description into samples, piece by piece. The constructor spreads voices and
 * tracks into a list of tones, fixes the length in frames and sorts the tones by their beginning.
 * Render then moves a window over time: BeginTonesUntil starts the tones that are due, they are
 * mixed, the room answers, and the sum is cut to 16 bits. Position, sounding tones and room carry
 * over, so each call goes on where the last one ended.
 */
#include "Engine/Audio/Synthesizer.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "Engine/Core/Random.h"

namespace Engine {
namespace {

size_t ToFrames(double seconds) {
  return static_cast<size_t>(std::llround(seconds * SoundSampleRate));
}

int16_t ToSample(float value) {
  return static_cast<int16_t>(std::lrint(std::clamp(value, -1.0f, 1.0f) * 32767));
}

}  // namespace

Synthesizer::Synthesizer(std::shared_ptr<const SoundDescription> description)
    : _description(std::move(description)) {
  for (const SoundVoice& voice : _description->Voices) AddVoice(voice, {nullptr, 0, 1, 1, 1, 0});
  double length = AddTracks();
  // A loop with tracks lasts exactly as long as the longest one, whatever rings on beyond it.
  // Anything else lasts until its last tone ends, and without a loop the room gets time to die
  // away.
  if (!_description->IsLoop || length == 0) {
    for (const Tone& tone : _tones) length = std::max(length, EndOf(tone));
    if (_description->Room > 0 && !_description->IsLoop) length += _description->RoomSeconds;
  }
  _frameCount = ToFrames(length);
  if (_frameCount == 0) throw std::runtime_error("The sound has no length");
  PlaceTones();
  if (_description->Room > 0) _room.emplace(_description->RoomSeconds, SoundSampleRate);
}

// Gives the length of the longest track in seconds.
double Synthesizer::AddTracks() {
  const double beat = 60 / _description->BeatsPerMinute;
  double longest = 0;
  for (const SoundTrack& track : _description->Tracks) {
    const double seconds = track.Notes.Steps() * track.Step * beat;
    if (seconds <= 0 || !_description->Instruments.contains(track.Instrument)) {
      throw std::runtime_error(
          fmt::format("A track lacks its notes or its instrument \"{}\"", track.Instrument));
    }
    longest = std::max(longest, seconds);
  }
  for (const SoundTrack& track : _description->Tracks) {
    const std::vector<NoteRow::Note>& notes = track.Notes.Notes();
    double start = 0;
    // The small allowance keeps rounding errors from starting one more note at the very end.
    for (size_t next = 0; start < longest - 1e-6; next = (next + 1) % notes.size()) {
      const double seconds = notes[next].Steps * track.Step * beat;
      for (const float pitch : notes[next].Pitches) {
        for (const SoundVoice& voice : _description->Instruments.at(track.Instrument)) {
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
  // Points into the description, which the shared pointer keeps alive.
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
  // For a held voice the last point is a share of the note: 0.5 of 2 seconds ends it after 1.
  return tone.Start + tone.Voice->Volume.Points().back().At * (tone.Voice->IsHeld ? tone.NoteSeconds : 1);
}

void Synthesizer::PlaceTones() {
  for (Tone& tone : _tones) {
    tone.Begin = ToFrames(tone.Start);
    tone.End = ToFrames(EndOf(tone));
    // What begins after the end of a loop is heard at its beginning.
    const size_t early = _description->IsLoop ? tone.Begin / _frameCount * _frameCount : 0;
    // In a loop of 1000 frames a tone from 2300 to 2600 moves to 300 to 600. An end that still
    // lies beyond the loop rings into the next round.
    tone.Begin -= early;
    tone.End -= early;
  }
  // BeginTonesUntil stops at the first tone that is not due yet.
  std::ranges::stable_sort(_tones, {}, &Tone::Begin);
}

void Synthesizer::Render(std::span<int16_t> samples) {
  std::vector<Room::Stereo> mix(samples.size() / 2);
  std::vector<float> sounding;
  const uint64_t end = _now + mix.size();
  BeginTonesUntil(end);
  for (SoundingTone& tone : _sounding) {
    const size_t first = static_cast<size_t>(std::max(tone.Begin, _now) - _now);
    // With _now at 1000, a tone from 1200 to 1500 and a window up to 2000, `first` is 200 and 300
    // samples are written.
    sounding.resize(static_cast<size_t>(std::min(tone.End, end) - _now) - first);
    tone.Generator.Write(sounding);
    for (size_t i = 0; i < sounding.size(); ++i) {
      mix[first + i].Left += sounding[i] * tone.Left;
      mix[first + i].Right += sounding[i] * tone.Right;
    }
  }
  // A tone kept beyond its end would make the size above wrap below zero at the next call.
  std::erase_if(_sounding, [&](const SoundingTone& tone) { return tone.End <= end; });
  _now = end;
  for (size_t i = 0; i < mix.size(); ++i) {
    Room::Stereo& heard = mix[i];
    if (_room) {
      const Room::Stereo answer = _room->Next((heard.Left + heard.Right) / 2);
      heard.Left += answer.Left * _description->Room;
      heard.Right += answer.Right * _description->Room;
    }
    samples[i * 2] = ToSample(heard.Left * _description->Volume);
    samples[i * 2 + 1] = ToSample(heard.Right * _description->Volume);
  }
}

void Synthesizer::BeginTonesUntil(uint64_t frame) {
  while (_nextTone < _tones.size() && _roundBegin + _tones[_nextTone].Begin < frame) {
    const Tone& tone = _tones[_nextTone];
    // A quarter turn from left to right: pan -1 gives 1 and 0, the middle some 0.71 for both, so
    // that the power stays the same.
    const float angle = (tone.Pan + 1) * std::numbers::pi_v<float> / 4;
    _sounding.push_back({ToneGenerator(*tone.Voice, tone.NoteSeconds, tone.PitchFactor),
                         _roundBegin + tone.Begin, _roundBegin + tone.End, std::cos(angle) * tone.Volume,
                         std::sin(angle) * tone.Volume});
    if (++_nextTone == _tones.size() && _description->IsLoop) {
      // All tones of this round have begun, and the next round starts _frameCount later. A long
      // window can begin several rounds.
      _nextTone = 0;
      _roundBegin += _frameCount;
    }
  }
}

}  // namespace Engine
