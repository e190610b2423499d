#include "Engine/Audio/Sound.h"

#include <SDL2/SDL.h>
#include <fmt/core.h>

#include <memory>
#include <span>
#include <stdexcept>

#include "Engine/Assets/Assets.h"
#include "Engine/Audio/Synthesizer.h"
#include "Engine/Records/Json.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wall"
#pragma GCC diagnostic ignored "-Wextra"
#define STB_VORBIS_NO_PUSHDATA_API
#include <stb/stb_vorbis.h>
#pragma GCC diagnostic pop

namespace Engine {
namespace {

const bool areSoundsRegistered = RegisterAssetKind<Sound>(
    "sounds", [](Assets&, const auto& file) { return std::make_shared<Sound>(file); });

// Brings any recording into the form of all sounds.
std::vector<int16_t> Convert(std::span<const uint8_t> bytes, SDL_AudioFormat format, int channels, int rate) {
  SDL_AudioCVT conversion;
  if (SDL_BuildAudioCVT(&conversion, format, channels, rate, AUDIO_S16SYS, 2, SoundSampleRate) < 0) {
    throw std::runtime_error(SDL_GetError());
  }
  std::vector<uint8_t> buffer(bytes.size() * conversion.len_mult);
  std::copy(bytes.begin(), bytes.end(), buffer.begin());
  conversion.buf = buffer.data();
  conversion.len = static_cast<int>(bytes.size());
  if (conversion.needed) SDL_ConvertAudio(&conversion);
  const int length = conversion.needed ? conversion.len_cvt : conversion.len;
  std::vector<int16_t> samples(length / sizeof(int16_t));
  std::memcpy(samples.data(), buffer.data(), samples.size() * sizeof(int16_t));
  return samples;
}

std::vector<int16_t> ReadWav(const std::filesystem::path& file) {
  SDL_AudioSpec format;
  uint8_t* bytes = nullptr;
  uint32_t length = 0;
  if (!SDL_LoadWAV(file.c_str(), &format, &bytes, &length)) throw std::runtime_error(SDL_GetError());
  const std::unique_ptr<uint8_t, decltype(&SDL_FreeWAV)> owner(bytes, &SDL_FreeWAV);
  return Convert({bytes, length}, format.format, format.channels, format.freq);
}

std::vector<int16_t> ReadOgg(const std::filesystem::path& file) {
  int channels = 0, rate = 0;
  short* samples = nullptr;
  const int count = stb_vorbis_decode_filename(file.c_str(), &channels, &rate, &samples);
  if (count <= 0) throw std::runtime_error("This is no Ogg Vorbis recording");
  const std::unique_ptr<short, decltype(&std::free)> owner(samples, &std::free);
  const size_t length = static_cast<size_t>(count) * channels * sizeof(short);
  return Convert({reinterpret_cast<const uint8_t*>(samples), length}, AUDIO_S16SYS, channels, rate);
}

}  // namespace

Sound::Sound(const std::filesystem::path& file) {
  const std::string extension = file.extension();
  if (extension == ".json") {
    const std::shared_ptr<SoundDescription> description = std::make_shared<SoundDescription>();
    ReadJsonFile(file, *description);
    const std::shared_ptr<Synthesizer> synthesizer = std::make_shared<Synthesizer>(*description);
    _frameCount = synthesizer->FrameCount();
    _render = [description, synthesizer] { return synthesizer->Render(); };
  } else {
    _samples = extension == ".ogg" ? ReadOgg(file) : ReadWav(file);
    _frameCount = _samples.size() / 2;
  }
}

double Sound::Length() const {
  return static_cast<double>(_frameCount) / SoundSampleRate;
}

const std::vector<int16_t>& Sound::Samples() const {
  std::call_once(_isRendered, [this] {
    if (_render) _samples = _render();
    _isReady = true;
  });
  return _samples;
}

}  // namespace Engine
