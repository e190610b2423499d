#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "Engine/Audio/Synthesizer.h"

namespace Engine {

// Something that can be heard: a description (.json) that is turned into samples while it plays, or a
// recording (.wav, .ogg). Samples are left and right in turn, 44,100 pairs a second.
class Sound {
 public:
  static constexpr std::string_view AssetKind = "Sound";

  // Throws when the file is wrong.
  explicit Sound(const std::filesystem::path& file);

  // In seconds, exact, whether or not anybody can hear it.
  double Length() const;
  // All samples. Those of a loop are of its second round, which begins with what rings on from the first.
  std::vector<int16_t> Samples() const;

 private:
  friend class SoundStream;

  size_t _frameCount = 0;
  std::vector<int16_t> _recording;
  // Stands at the beginning of the sound. None for a recording.
  std::optional<Synthesizer> _synthesizer;
};

// A sound that plays, from its beginning on.
class SoundStream {
 public:
  SoundStream(std::shared_ptr<const Sound> sound, bool isLooping);

  // Writes the next samples and tells how many: less than there is room for once it has ended.
  size_t Read(std::span<int16_t> samples);
  bool IsLooping() const { return _isLooping; }

 private:
  void Rewind();

  std::shared_ptr<const Sound> _sound;
  bool _isLooping;
  size_t _next = 0;
  std::optional<Synthesizer> _synthesizer;
};

}  // namespace Engine
