/*
 * Renders a sound description to 16-bit samples, writes them out as a stereo WAV file and prints
 * two measures of loudness. The header goes first, built from the size of the samples, then the
 * samples as they lie in memory, which gives the byte order WAV needs on a little-endian machine.
 * Wrong usage returns 2, a failure 1.
 */
#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>

#include "Engine/Audio/Sound.h"
#include "Engine/Audio/Synthesizer.h"

namespace {

// The average loudness of what a phone lets through: hardly anything below 300 Hz.
double DecibelsOnPhone(const std::vector<int16_t>& samples) {
  // The part of the remaining difference that a low follows with each sample. A first sample of 1
  // leaves 0.958 after the first pass and about 0.918 after the second.
  constexpr double LowShare = 0.042;
  // What is too low is taken away twice, for each ear.
  std::array<std::array<double, 2>, 2> lows = {};
  double energy = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    double heard = samples[i] / 32767.0;
    // Samples alternate between the ears, so i % 2 picks the pair of lows that belongs to this
    // one. The second pass works on what the first has left over.
    for (double& low : lows[i % 2]) {
      low += LowShare * (heard - low);
      heard -= low;
    }
    energy += heard * heard;
  }
  return 10 * std::log10(energy / static_cast<double>(samples.size()));
}

}  // namespace

// Lets a sound be heard, measured and edited in other programs.
int main(int count, char** arguments) {
  if (count != 3) {
    fmt::print("sound-to-wav SOUND.json OUT.wav\n");
    return 2;
  }
  try {
    const Engine::Sound sound(arguments[1]);
    const std::vector<int16_t> samples = sound.Samples();
    const uint32_t size = static_cast<uint32_t>(samples.size() * sizeof(int16_t));
    // Each packed number holds two 16-bit fields, the lower one first: PCM is 1 with 2 channels,
    // then a frame is 4 bytes with 16 bits a sample.
    const uint32_t format[] = {16, 2 << 16 | 1, Engine::SoundSampleRate, Engine::SoundSampleRate * 4,
                               16 << 16 | 4};
    // The RIFF size leaves out its own first 8 bytes: 4 for WAVE, 24 for the format chunk and 8
    // for the data chunk's header make 36.
    const uint32_t whole = size + 36;
    std::ofstream file(arguments[2], std::ios::binary);
    const auto write = [&](const void* data, size_t length) {
      file.write(static_cast<const char*>(data), length);
    };
    write("RIFF", 4);
    write(&whole, 4);
    write("WAVEfmt ", 8);
    write(format, sizeof(format));
    write("data", 4);
    write(&size, 4);
    write(samples.data(), size);
    // The signs below turn both values into int, so that even -32768 can be negated without
    // overflow.
    const auto [lowest, highest] = std::ranges::minmax(samples);
    fmt::print("Loudest moment: {:.2f}; on a phone {:.1f} dB\n", std::max(-lowest, +highest) / 32767.0,
               DecibelsOnPhone(samples));
    return file.flush() ? 0 : 1;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
  }
}
