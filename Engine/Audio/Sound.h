#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <mutex>
#include <string_view>
#include <vector>

namespace Engine {

// Something that can be heard: a description (.json) that is turned into samples, or a recording (.wav,
// .ogg).
class Sound {
 public:
  static constexpr std::string_view AssetKind = "Sound";

  // Throws when the file is wrong.
  explicit Sound(const std::filesystem::path& file);

  // In seconds, exact, whether or not anybody can hear it.
  double Length() const;
  // Left and right in turn, 44,100 pairs a second. A described sound is rendered by the first call, which may
  // come from any thread.
  const std::vector<int16_t>& Samples() const;
  // Whether Samples() answers at once.
  bool IsReady() const { return _isReady; }

 private:
  size_t _frameCount = 0;
  std::function<std::vector<int16_t>()> _render;
  mutable std::once_flag _isRendered;
  mutable std::vector<int16_t> _samples;
  mutable std::atomic<bool> _isReady = false;
};

}  // namespace Engine
