#include "Engine/Audio/Mixer.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <limits>
#include <numbers>

#include "Engine/Audio/AudioDevice.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr float SilentDecibels = -80;
constexpr size_t MostSounds = 64;
// How many seconds of sound are rendered ahead: the first in any case, beyond the time of one frame; the
// second as time allows, long enough for a map to load.
constexpr double LeastAhead = 0.2, MostAhead = 3;
// The share of its time that a frame spends on rendering sound. A frame that comes very late does not become
// longer still.
constexpr double TimeShare = 0.1, LongestFrame = 0.05, LatestFrame = 1;
constexpr size_t FramesPerStep = 4096;
// A device that rests at once would later begin with the last moment of what was switched off.
constexpr double SecondsBeforeRest = 0.1;
// Up to the first distance a placed sound has its full volume, beyond the second it has none. The view is
// some 26 units high.
constexpr float FullDistance = 8, SilentDistance = 40;
// A sound so far to the side is heard mostly in one ear.
constexpr float PanDistance = 20, StrongestPan = 0.7f;

double Now() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// The point that the player looks at: the camera itself stands far away.
glm::vec3 ListeningPoint(const Camera& camera) {
  const Ray ray = camera.RayThrough(camera.PixelSize() / 2.0f);
  return ray.Direction.y < 0 ? ray.At(-ray.Origin.y / ray.Direction.y) : ray.Origin;
}

StereoVolume operator*(const StereoVolume& volume, float factor) {
  return {volume.Left * factor, volume.Right * factor};
}

StereoVolume VolumeFrom(const glm::vec3& place) {
  const Camera* const camera = Camera::Main();
  if (!camera) return {};
  const glm::vec3 offset = place - ListeningPoint(*camera);
  const float nearness =
      std::clamp((SilentDistance - glm::length(offset)) / (SilentDistance - FullDistance), 0.0f, 1.0f);
  const float side = glm::dot(offset, camera->Object().GetTransform().Right()) / PanDistance;
  const float pan = std::clamp(side, -StrongestPan, StrongestPan);
  // Both ears together stay as loud as they are in the middle.
  const float angle = (pan + 1) * std::numbers::pi_v<float> / 4;
  const float loudness = nearness * nearness;
  return {loudness * std::min(1.0f, std::cos(angle) * std::numbers::sqrt2_v<float>),
          loudness * std::min(1.0f, std::sin(angle) * std::numbers::sqrt2_v<float>)};
}

}  // namespace

struct Mixer::Playing {
  // None while a loop that was stopped fades, or a sound goes on to its end whose source is destroyed.
  Ref<AudioSource> Source;
  std::string Group;
  float FadeSeconds = 0;
  SoundStream Stream;
  StereoVolume Volume = {};
  // From 0 to 1: how much of its volume the sound has while it fades.
  float Presence = 0;
  // None until the sound can be heard.
  std::unique_ptr<AudioChannel> Channel = {};

  bool IsLeaving() const { return !Source && Stream.IsLooping(); }
  void Fade(double passed);
  // Whether there was something left to add.
  bool AddNext();
};

Mixer::Mixer() = default;
Mixer::~Mixer() = default;

void Mixer::OpenDevice() {
  try {
    _device = AudioDevice::Open();
  } catch (const std::exception& error) {
    Log::Warning("[Mixer] message: Nothing can be heard: {}", error.what());
  }
}

float Mixer::VolumeOf(const std::string& group) const {
  if (_isMuted) return 0;
  const auto found = _volumes.find(group);
  const float decibels = found != _volumes.end() ? found->second : 0;
  return decibels > SilentDecibels ? std::pow(10.0f, std::min(decibels, 0.0f) / 20) : 0;
}

StereoVolume Mixer::VolumeOf(const AudioSource& source) const {
  const float loudness = std::clamp(source.Volume, 0.0f, 1.0f) * VolumeOf(source.Group);
  StereoVolume volume;
  if (source.IsPlaced) volume = VolumeFrom(source.Object().GetTransform().Position());
  return volume * loudness;
}

void Mixer::Start(AudioSource& source) {
  // Music may wait until it can be heard.
  if (!_device || (!source.IsLooping && !_device->IsOn())) return;
  Stop(source);
  if (_playing.size() == MostSounds) {
    const auto oldest =
        std::ranges::find_if(_playing, [](const Playing& playing) { return !playing.Stream.IsLooping(); });
    if (oldest == _playing.end()) return;
    _playing.erase(oldest);
  }
  _volumes.try_emplace(source.Group);
  _playing.push_back(
      {source, source.Group, source.FadeSeconds, SoundStream(source.Clip.Share(), source.IsLooping)});
}

void Mixer::Stop(const AudioSource& source) {
  std::erase_if(_playing, [&](Playing& playing) {
    if (playing.Source != &source) return false;
    playing.Source = nullptr;
    return !playing.IsLeaving() || playing.FadeSeconds == 0;
  });
}

void Mixer::SetPaused(bool isPaused) {
  if (_device) _device->SetPaused(isPaused || _isResting);
}

void Mixer::RunFrame() {
  if (!_device) return;
  const double now = Now();
  const double passed = now - std::exchange(_lastFrame, now);
  RestWhileSilent(now);
  Follow(passed);
  RenderAhead(now, passed);
}

void Mixer::RestWhileSilent(double now) {
  const bool isSilent = !_volumes.empty() && std::ranges::none_of(_volumes, [this](const auto& group) {
    return VolumeOf(group.first) > 0;
  });
  _silentSince = isSilent ? std::min(_silentSince, now) : std::numeric_limits<double>::infinity();
  const bool shallRest = now > _silentSince + SecondsBeforeRest;
  if (std::exchange(_isResting, shallRest) != shallRest) _device->SetPaused(shallRest);
}

void Mixer::Follow(double passed) {
  std::erase_if(_playing, [&](Playing& playing) {
    if (playing.Source) playing.Volume = VolumeOf(*playing.Source);
    playing.Fade(passed);
    // A loop waits until it can be heard again. By then anything else would come too late.
    if (VolumeOf(playing.Group) == 0) return !playing.Source || !playing.Stream.IsLooping();
    return playing.IsLeaving() && playing.Presence == 0;
  });
}

void Mixer::Playing::Fade(double passed) {
  const float step = FadeSeconds > 0 ? static_cast<float>(passed / FadeSeconds) : 1;
  Presence = std::clamp(Presence + (IsLeaving() ? -step : step), 0.0f, 1.0f);
  if (Channel) Channel->SetVolume(Volume * Presence);
}

void Mixer::RenderAhead(double now, double passed) {
  const double end = now + TimeShare * std::min(passed, LongestFrame);
  const double least = LeastAhead + std::min(passed, LatestFrame);
  std::erase_if(_playing, [&](Playing& playing) {
    if (VolumeOf(playing.Group) == 0) return false;
    if (!playing.Channel) playing.Channel = _device->AddChannel(playing.Volume * playing.Presence);
    const AudioChannel& channel = *playing.Channel;
    while (channel.Waiting() < least || (channel.Waiting() < MostAhead && Now() < end)) {
      if (!playing.AddNext()) return channel.Waiting() == 0;
    }
    return false;
  });
}

bool Mixer::Playing::AddNext() {
  std::array<int16_t, FramesPerStep * 2> samples;
  const size_t count = Stream.Read(samples);
  if (count > 0) Channel->Add(std::span(samples).first(count));
  return count > 0;
}

}  // namespace Engine
