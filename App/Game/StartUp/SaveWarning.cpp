#include "App/Game/StartUp/SaveWarning.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"

namespace Varnholt {
namespace {

using Client::ErrorPopup, Client::LocalizationManager, Client::TextInfoPopup, Client::UIManager;
using Common::ManagerFactory;

// If the disk refuses the save for a shorter time, the player need not know.
constexpr double SecondsOfPatience = 5;

double SecondsWithoutSaving() {
  return std::max(ManagerFactory::Get<Server::StorageManager>().SecondsWithoutSaving(),
                  Engine::Application::Current().Info().SecondsWithoutKeeping);
}

template <class Popup>
void Tell(std::string_view titleKey, std::string_view textKey) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<Popup>(
      {.Title = localization.GetUIText(titleKey), .Text = localization.GetUIText(textKey)});
}

}  // namespace

void SaveWarning::OnFrame() {
  const double seconds = SecondsWithoutSaving();
  if (seconds == 0) _wasShown = false;
  if (seconds < SecondsOfPatience || std::exchange(_wasShown, true)) return;
  const Engine::ApplicationInfo& device = Engine::Application::Current().Info();
  if (device.KeepsFilesOnLeaving) return Tell<TextInfoPopup>("info_title", "save_kept_on_leaving");
  Tell<ErrorPopup>("error", device.AreFilesOutOfReach ? "save_out_of_reach" : "save_fail_message");
}

bool Leave(Engine::Application& application) {
  if (SecondsWithoutSaving() > 0 && !ManagerFactory::Get<UIManager>().Windows.IsOpened<ErrorPopup>()) {
    Tell<ErrorPopup>("error", "save_fail_on_quit");
    return false;
  }
  application.Quit();
  return true;
}

}  // namespace Varnholt
