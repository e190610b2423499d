/*
 * Loads sounds and hands out their samples. A Sound does not change after loading: it keeps either
 * finished samples or a synthesizer that stands at the start, and whoever plays it works on a copy
 * of that synthesizer. So several streams can share one Sound, each with a position of its own.
 */
#include "Engine/Audio/Sound.h"

#include <algorithm>
#include <memory>

#include "Engine/Assets/Assets.h"
#include "Engine/Audio/Recording.h"
#include "Engine/Records/Json.h"

namespace Engine {
namespace {

const bool areSoundsRegistered = RegisterAssetKind<Sound>(
    "sounds", [](Assets&, const auto& file) { return std::make_shared<Sound>(file); });

}  // namespace

Sound::Sound(const std::filesystem::path& file) {
  if (file.extension() == ".json") {
    const std::shared_ptr<SoundDescription> description = std::make_shared<SoundDescription>();
    ReadJsonFile(file, *description);
    _synthesizer.emplace(description);
    _frameCount = _synthesizer->FrameCount();
  } else {
    _recording = ReadRecording(file);
    _frameCount = _recording.size() / 2;
  }
}

double Sound::Length() const {
  return static_cast<double>(_frameCount) / SoundSampleRate;
}

std::vector<int16_t> Sound::Samples() const {
  if (!_synthesizer) return _recording;
  std::vector<int16_t> samples(_frameCount * 2);
  Synthesizer synthesizer = *_synthesizer;
  synthesizer.Render(samples);
  // The first round is there for the tails that ring over into the second, which overwrites it.
  if (synthesizer.IsLoop()) synthesizer.Render(samples);
  return samples;
}

SoundStream::SoundStream(std::shared_ptr<const Sound> sound, bool isLooping)
    : _sound(std::move(sound)), _isLooping(isLooping), _synthesizer(_sound->_synthesizer) {}

size_t SoundStream::Read(std::span<int16_t> samples) {
  size_t count = 0;
  while (count < samples.size()) {
    const size_t length = _sound->_frameCount * 2;
    // The length is never 0, as both ways of loading refuse that, so a looping stream always gets
    // on.
    if (_next == length && _isLooping) Rewind();
    const std::span<int16_t> part = samples.subspan(count, std::min(samples.size() - count, length - _next));
    if (part.empty()) break;
    if (_synthesizer) {
      _synthesizer->Render(part);
    } else {
      std::copy_n(&_sound->_recording[_next], part.size(), part.begin());
    }
    _next += part.size();
    count += part.size();
  }
  return count;
}

void SoundStream::Rewind() {
  _next = 0;
  // A synthesizer that loops goes round by itself and must keep its tails; others start over from
  // the copy in the sound.
  if (_synthesizer && !_synthesizer->IsLoop()) _synthesizer = _sound->_synthesizer;
}

}  // namespace Engine
