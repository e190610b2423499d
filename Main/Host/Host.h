#pragma once

#include <filesystem>

namespace Engine {
class Application;
class Display;
}  // namespace Engine

namespace Varnholt {

// The device that the game runs on: gives it time, events and a screen.
class Host {
 public:
  virtual ~Host() = default;

  // Passes on what has happened to the device. Gives the seconds since the last frame.
  virtual double BeginFrame() = 0;
  // Whether all frames take the same time, however slow the machine is.
  virtual bool HasEvenFrames() const { return false; }
  // The next frame is drawn, and saved when it is done.
  virtual void SaveNextFrame(const std::filesystem::path& pngFile) = 0;
  // From now on, or no longer, all frames are drawn so that one can measure what they take.
  virtual Engine::Display& Measure(bool isMeasured) = 0;
  virtual void EndFrame() = 0;
};

}  // namespace Varnholt
