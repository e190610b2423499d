#include "Engine/Audio/Mixer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Engine/Audio/AudioDevice.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr float SilentDecibels = -80;
// Up to the first distance a placed sound has its full volume, beyond the second it has none. The view is
// some 26 units high.
constexpr float FullDistance = 8, SilentDistance = 40;
// A sound so far to the side is heard mostly in one ear.
constexpr float PanDistance = 20, StrongestPan = 0.7f;

// The point that the player looks at: the camera itself stands far away.
glm::vec3 ListeningPoint(const Camera& camera) {
  const Ray ray = camera.RayThrough(camera.PixelSize() / 2.0f);
  return ray.Direction.y < 0 ? ray.At(-ray.Origin.y / ray.Direction.y) : ray.Origin;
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

Mixer::Mixer() = default;
Mixer::~Mixer() = default;

void Mixer::OpenDevice() {
  try {
    _device = std::make_unique<AudioDevice>();
  } catch (const std::exception& error) {
    Log::Warning("[Mixer] message: Nothing can be heard: {}", error.what());
  }
}

float Mixer::VolumeOf(const std::string& group) const {
  const auto found = _volumes.find(group);
  const float decibels = found != _volumes.end() ? found->second : 0;
  return decibels > SilentDecibels ? std::pow(10.0f, std::min(decibels, 0.0f) / 20) : 0;
}

void Mixer::Start(AudioSource& source) {
  if (_device) _device->Start(source);
}

void Mixer::Stop(AudioSource& source) {
  if (_device) _device->Stop(source);
}

void Mixer::SetPaused(bool isPaused) {
  if (_device) _device->SetPaused(isPaused);
}

void Mixer::RunFrame() {
  if (!_device) return;
  _device->RunFrame([this](const AudioSource& source) {
    const float loudness = std::clamp(source.Volume, 0.0f, 1.0f) * VolumeOf(source.Group);
    StereoVolume volume;
    if (source.IsPlaced) volume = VolumeFrom(source.Object().GetTransform().Position());
    return StereoVolume{volume.Left * loudness, volume.Right * loudness};
  });
}

}  // namespace Engine
