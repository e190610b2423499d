#include "Engine/Audio/ToneGenerator.h"

#include <cmath>
#include <numbers>

#include "Engine/Audio/Synthesizer.h"

namespace Engine {
namespace {

// Curves are followed in steps: nobody hears them change within a third of a millisecond.
constexpr int SamplesPerCurveStep = 16;

// Of one turn, from 0 to 1. Music asks for millions: std::sin takes longer, and differs by less than a sample
// can show.
float Sine(float turn) {
  const float x = turn < 0.25f ? turn : turn < 0.75f ? 0.5f - turn : turn - 1;
  const float square = x * x;
  return x * (6.2831853f +
              square * (-41.341702f + square * (81.605249f + square * (-76.705860f + square * 42.058694f))));
}

// Takes off the turn that is full.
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

float ToneGenerator::Next() {
  if (_index % SamplesPerCurveStep == 0) FollowCurves();
  ++_index;
  float value = Wave();
  if (_low.Limit > 0) value = _low.Split(value).Low;
  if (_high.Limit > 0) value = _high.Split(value).High;
  _loudness += _loudnessStep;
  return value * _loudness;
}

float ToneGenerator::Wave() {
  if (_wave == WaveForm::Noise) return _noise.Value() * 2 - 1;
  _phase = Wrapped(_phase + _step);
  float phase = _phase;
  if (_depth > 0) {
    _bendPhase = Wrapped(_bendPhase + _step * _bendRatio);
    phase += _depth * Sine(_bendPhase) / (2 * std::numbers::pi_v<float>);
    phase -= std::floor(phase);
  }
  switch (_wave) {
    case WaveForm::Triangle: return std::abs(phase * 4 - 2) - 1;
    case WaveForm::Square: {
      const float half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
      return (phase < 0.5f ? 1.0f : -1.0f) + RoundedEdge(phase, _step) - RoundedEdge(half, _step);
    }
    case WaveForm::Saw: return phase * 2 - 1 - RoundedEdge(phase, _step);
    default: return Sine(phase);
  }
}

// A state-variable filter: stays calm while its limit moves.
void ToneGenerator::Filter::SetLimit(float hertz, float resonance) {
  Limit = std::tan(std::numbers::pi_v<float> * std::min(hertz / SoundSampleRate, 0.45f));
  Damping = 2 - 1.9f * resonance;
  Share = 1 / (1 + Limit * (Limit + Damping));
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
