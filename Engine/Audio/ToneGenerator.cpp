#include "Engine/Audio/ToneGenerator.h"

#include <cmath>
#include <numbers>

#include "Engine/Audio/Synthesizer.h"

namespace Engine {
namespace {

// Curves are followed in steps: nobody hears them change within a third of a millisecond.
constexpr size_t SamplesPerCurveStep = 16;

// The sine of a share of a turn, from 0 to 1. Music asks for millions: std::sin takes longer, and differs by
// less than a sample can show.
float Sine(float turn) {
  const float x = turn < 0.25f ? turn : turn < 0.75f ? 0.5f - turn : turn - 1;
  const float square = x * x;
  return x * (6.2831853f +
              square * (-41.341702f + square * (81.605249f + square * (-76.705860f + square * 42.058694f))));
}

// Takes the full turn off a phase.
float Wrapped(float phase) {
  return phase < 1 ? phase : phase - std::floor(phase);
}

// Rounds the edge of a square or saw wave, which would otherwise ring with tones that are not in it.
float RoundedEdge(float phase, float step) {
  if (phase < step) {
    const float x = phase / step;
    return x + x - x * x - 1;
  }
  if (phase > 1 - step) {
    const float x = (phase - 1) / step;
    return x * x + x + x + 1;
  }
  return 0;
}

}  // namespace

ToneGenerator::ToneGenerator(const SoundVoice& voice, double noteSeconds, float pitchFactor)
    : _wave(voice.Wave),
      _pitchFactor(pitchFactor),
      _bendRatio(voice.BendRatio),
      _resonance(voice.Resonance),
      _pitch(voice.Pitch),
      _volume(voice.Volume, voice.IsHeld ? noteSeconds : 1),
      _bendDepth(voice.BendDepth),
      _lowPass(voice.LowPass),
      _highPass(voice.HighPass),
      _noise(5) {
  _loudness = _volume.At(0);
}

void ToneGenerator::FollowCurves() {
  const double now = static_cast<double>(_index) / SoundSampleRate;
  _step = _pitch.At(now) * _pitchFactor / SoundSampleRate;
  _depth = _bendDepth.At(now);
  const double next = now + static_cast<double>(SamplesPerCurveStep) / SoundSampleRate;
  _loudnessStep = (_volume.At(next) - _loudness) / SamplesPerCurveStep;
  if (!_lowPass.IsZero()) _low.SetLimit(_lowPass.At(now), _resonance);
  if (!_highPass.IsZero()) _high.SetLimit(_highPass.At(now), 0);
}

// Step by step and one thing after the other, with all that changes in registers: so music takes a third less
// time.
void ToneGenerator::Write(std::span<float> samples) {
  while (!samples.empty()) {
    const size_t done = _index % SamplesPerCurveStep;
    if (done == 0) FollowCurves();
    const std::span<float> step = samples.first(std::min(samples.size(), SamplesPerCurveStep - done));
    WriteWave(step);
    _low.Pass(step, &Filter::Parts::Low);
    _high.Pass(step, &Filter::Parts::High);
    float loudness = _loudness;
    for (float& sample : step) sample *= loudness += _loudnessStep;
    _loudness = loudness;
    _index += step.size();
    samples = samples.subspan(step.size());
  }
}

void ToneGenerator::WriteWave(std::span<float> samples) {
  if (_wave == WaveForm::Noise) {
    for (float& sample : samples) sample = _noise.Value() * 2 - 1;
    return;
  }
  float phase = _phase, bend = _bendPhase;
  const float step = _step, bendStep = _step * _bendRatio, depth = _depth / (2 * std::numbers::pi_v<float>);
  for (float& sample : samples) sample = phase = Wrapped(phase + step);
  if (depth > 0) {
    for (float& sample : samples) {
      bend = Wrapped(bend + bendStep);
      const float bent = sample + depth * Sine(bend);
      sample = bent - std::floor(bent);
    }
  }
  _phase = phase;
  _bendPhase = bend;
  switch (_wave) {
    case WaveForm::Triangle:
      for (float& sample : samples) sample = std::abs(sample * 4 - 2) - 1;
      break;
    case WaveForm::Square:
      for (float& sample : samples) {
        const float half = sample < 0.5f ? sample + 0.5f : sample - 0.5f;
        sample = (sample < 0.5f ? 1.0f : -1.0f) + RoundedEdge(sample, _step) - RoundedEdge(half, _step);
      }
      break;
    case WaveForm::Saw:
      for (float& sample : samples) sample = sample * 2 - 1 - RoundedEdge(sample, _step);
      break;
    default:
      for (float& sample : samples) sample = Sine(sample);
  }
}

// A state-variable filter: stays calm while its limit moves.
void ToneGenerator::Filter::SetLimit(float hertz, float resonance) {
  Limit = std::tan(std::numbers::pi_v<float> * std::min(hertz / SoundSampleRate, 0.45f));
  Damping = 2 - 1.9f * resonance;
  Share = 1 / (1 + Limit * (Limit + Damping));
}

void ToneGenerator::Filter::Pass(std::span<float> samples, float Parts::*part) {
  if (Limit == 0) return;
  // A copy, whose values stay in registers.
  Filter own = *this;
  for (float& sample : samples) sample = own.Split(sample).*part;
  *this = own;
}

ToneGenerator::Filter::Parts ToneGenerator::Filter::Split(float input) {
  const float high = (input - (Damping + Limit) * Band - Low) * Share;
  const float band = Limit * high + Band;
  const float low = Limit * band + Low;
  Band = Limit * high + band;
  Low = Limit * band + low;
  return {low, high};
}

}  // namespace Engine
