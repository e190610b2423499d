/*
 * Loads a set of assets and lends the loading screen's bar to the download. Start remembers the
 * bar's value, Update moves bar and text along with the bytes, and a success brings the old value
 * back with a fixed step on top.
 */
#include "App/Client/Session/ContentDownload.h"

#include <fmt/core.h>

#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/App/Application.h"

namespace Varnholt::Client {

constexpr float BarDuration = 0.1f;

std::string FormatBytes(int64_t bytes) {
  // Units go in steps of 1000, not 1024: 999999 gives "999.999 Kb" and 1000000 gives "1.000 Mb".
  if (bytes < 1'000) return fmt::format("{}b", bytes);
  if (bytes < 1'000'000) return fmt::format("{:.3f} Kb", static_cast<double>(bytes) / 1e3);
  return fmt::format("{:.3f} Mb", static_cast<double>(bytes) / 1e6);
}

void ContentDownload::Start(std::vector<std::string> keys) {
  auto& screen = Common::ManagerFactory::Get<LoadingScreenManager>();
  _progressBefore = screen.CurrentProgress();
  _load = Engine::Application::Current().GetAssets().LoadAll(std::move(keys));
  _isShown = _load->TotalBytes() > 1 && _load->DownloadedBytes() < _load->TotalBytes();
  if (_isShown) screen.SetProgress(0, BarDuration);
}

std::shared_ptr<Engine::CombinedLoad> ContentDownload::Update() {
  if (!_load) return nullptr;
  auto& screen = Common::ManagerFactory::Get<LoadingScreenManager>();
  if (!_load->IsDone()) {
    if (_isShown) {
      screen.SetProgress(_load->Fraction(), BarDuration);
      screen.SetProgressText(FormatBytes(_load->DownloadedBytes()) + "/" + FormatBytes(_load->TotalBytes()));
    }
    return nullptr;
  }
  screen.SetProgressText("");
  if (_load->Status() == Engine::LoadStatus::Succeeded) {
    // If the bar stood at 0.4 before the download, it is sent back there and then asked for 0.1
    // more. A failure leaves it as it is.
    screen.SetProgress(_progressBefore, BarDuration);
    screen.AddProgress(0.1f, BarDuration);
  }
  // Empties _load, so later calls give null until the next Start.
  return std::exchange(_load, nullptr);
}

}  // namespace Varnholt::Client
