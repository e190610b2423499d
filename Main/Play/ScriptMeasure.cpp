#include <fmt/core.h>

#include <algorithm>
#include <ctime>
#include <vector>

#include "Engine/App/Display.h"
#include "Main/Host/Host.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt::ScriptCommands {
namespace {

// In milliseconds, of this thread alone: other programs make no difference.
double WorkTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

class Measurement {
 public:
  void Begin(Host& host) {
    _host = &host;
    _display = &host.Measure(true);
    _frameStart = WorkTime();
  }

  void EndFrame() {
    const double time = WorkTime() - _frameStart;
    const Engine::GpuWork& work = _display->Work();
    _times.push_back(time);
    _drawCalls.push_back(static_cast<double>(work.DrawCalls));
    _triangles.push_back(static_cast<double>(work.Triangles));
    _writes.push_back(_display->WritesPerPixel());
    _megabytes.push_back(static_cast<double>(work.Uploaded) * 1e-6);
    _frameStart = WorkTime();
  }

  void End(const std::string& what) {
    _host->Measure(false);
    if (_times.empty()) return;
    fmt::print("{}: {} frames, the middle one and the worst:{}{}{}{}{}\n", what, _times.size(),
               Describe(_drawCalls, 0, "draw calls"), Describe(_triangles, 0, "triangles"),
               Describe(_writes, 1, "writes a pixel"), Describe(_megabytes, 2, "MB uploaded"),
               Describe(_times, 1, "ms of the main thread"));
  }

 private:
  static std::string Describe(std::vector<double>& values, int digits, const char* unit) {
    std::sort(values.begin(), values.end());
    return fmt::format("\n  {:>8.{}f} {:>8.{}f} {}", values[values.size() / 2], digits, values.back(), digits,
                       unit);
  }

  Host* _host = nullptr;
  Engine::Display* _display = nullptr;
  double _frameStart = 0;
  std::vector<double> _times, _drawCalls, _triangles, _writes, _megabytes;
};

}  // namespace

ScriptStep Measure(ScriptWords& words, ScriptPlayer& player) {
  player.WantsPictures = true;
  const std::string what = words.Line();
  return [&player, what, step = MakeScriptStep(words, player), measurement = Measurement(),
          hasBegun = false]() mutable {
    if (std::exchange(hasBegun, true)) {
      measurement.EndFrame();
    } else {
      measurement.Begin(*player.Device);
    }
    const bool isDone = step();
    if (isDone) measurement.End(what);
    return isDone;
  };
}

}  // namespace Varnholt::ScriptCommands
