/*
 * Reads a WAV or Ogg Vorbis file into 16-bit stereo at the rate of all sounds. ReadWav and ReadOgg
 * unpack the samples with the file's own rate and channels, and leave them empty when they find
 * nothing usable. ReadRecording checks the result of both in one place, then resamples along
 * straight lines between neighbouring frames.
 */
#include "Engine/Audio/Recording.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>
#include <string>

#include "Engine/Audio/Synthesizer.h"
#include "Engine/Storage/Files.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wall"
#pragma GCC diagnostic ignored "-Wextra"
#define STB_VORBIS_NO_PUSHDATA_API
#include <stb/stb_vorbis.h>
#pragma GCC diagnostic pop

namespace Engine {
namespace {

struct Recording {
  int Channels = 0, Rate = 0;
  std::vector<int16_t> Samples;
};

// Of the bits of each sample, the upper 16 count.
Recording ReadWav(const std::string& bytes) {
  // Takes up to 4 bytes, lowest first as WAV has them, which fits a little-endian machine. The
  // caller sees to it that they lie within the file.
  const auto numberAt = [&](size_t at, size_t size) {
    uint32_t number = 0;
    std::memcpy(&number, &bytes[at], size);
    return number;
  };
  Recording recording;
  size_t sampleSize = 0;
  for (size_t at = 12; at + 8 <= bytes.size();) {
    const std::string_view name(&bytes[at], 4);
    const size_t size = std::min<size_t>(numberAt(at + 4, 4), bytes.size() - at - 8);
    at += 8;
    if (name == "fmt " && size >= 16) {
      constexpr uint32_t Floats = 3;
      if (numberAt(at, 2) == Floats) throw std::runtime_error("Its samples must be whole numbers");
      recording.Channels = static_cast<int>(numberAt(at + 2, 2));
      recording.Rate = static_cast<int>(numberAt(at + 4, 4));
      sampleSize = numberAt(at + 14, 2) / 8;
    } else if (name == "data" && sampleSize > 0) {
      for (size_t next = at; next + sampleSize <= at + size; next += sampleSize) {
        // Samples of 8 bits are unsigned with their middle at 0x80, so 0xFF becomes 0x7F00. Of 24
        // bits the lowest byte is skipped.
        const uint32_t sample =
            sampleSize == 1 ? (numberAt(next, 1) ^ 0x80) << 8 : numberAt(next + sampleSize - 2, 2);
        recording.Samples.push_back(static_cast<int16_t>(sample));
      }
    }
    // Chunks are padded to an even length: after 5 bytes of content 6 are skipped.
    at += size + size % 2;
  }
  return recording;
}

Recording ReadOgg(const std::string& bytes) {
  Recording recording;
  short* samples = nullptr;
  const int count =
      stb_vorbis_decode_memory(reinterpret_cast<const uint8_t*>(bytes.data()), static_cast<int>(bytes.size()),
                               &recording.Channels, &recording.Rate, &samples);
  // The decoder allocates with malloc; this frees the memory even if the copy throws.
  const std::unique_ptr<short, decltype(&std::free)> owner(samples, &std::free);
  if (count > 0) recording.Samples.assign(samples, samples + static_cast<size_t>(count) * recording.Channels);
  return recording;
}

}  // namespace

std::vector<int16_t> ReadRecording(const std::filesystem::path& file) {
  const std::string bytes = ReadFile(file).value_or("");
  const Recording recording = file.extension() == ".ogg" ? ReadOgg(bytes) : ReadWav(bytes);
  const size_t frameCount = recording.Samples.size() / static_cast<size_t>(std::max(recording.Channels, 1));
  if (frameCount == 0 || recording.Channels < 1 || recording.Rate < 1) {
    throw std::runtime_error("This is no recording that the game can read");
  }
  const size_t last = frameCount - 1;
  // At 22,050 Hz the step is 0.5, so every other output frame lies midway between two of the file.
  const double step = static_cast<double>(recording.Rate) / SoundSampleRate;
  std::vector<int16_t> samples;
  for (double at = 0; at <= static_cast<double>(last); at += step) {
    const size_t frame = static_cast<size_t>(at);
    // Mono goes to both ears; of more than two channels the first two are taken.
    for (const int side : {0, std::min(1, recording.Channels - 1)}) {
      const auto sampleOf = [&](size_t of) { return recording.Samples[of * recording.Channels + side]; };
      const double share = at - static_cast<double>(frame);
      const double value = std::lerp(sampleOf(frame), sampleOf(std::min(frame + 1, last)), share);
      samples.push_back(static_cast<int16_t>(std::lround(value)));
    }
  }
  return samples;
}

}  // namespace Engine
