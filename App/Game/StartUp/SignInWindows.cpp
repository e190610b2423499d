#include "App/Game/StartUp/SignInWindows.h"

#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsPopup.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Game/StartUp/SaveOpening.h"
#include "Engine/App/Application.h"

namespace Varnholt {

using namespace Client;
using Common::ManagerFactory;

void SignInWindows::OpenLoading() {
  ManagerFactory::Get<UIManager>().Windows.Open<SignInLoadingWindow>();
}
void SignInWindows::CloseLoading() {
  ManagerFactory::Get<UIManager>().Windows.Close<SignInLoadingWindow>();
}

void SignInWindows::CloseSettings() {
  ManagerFactory::Get<UIManager>().Windows.Close<SettingsPopup>();
}

void SignInWindows::OpenChoice(const Choice& choice) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  const auto dateText = [](Engine::DateTime utc) {
    const Engine::Clock& clock = Engine::Application::Current().GetClock();
    return TimeShowFormatUtil::GetDateString(utc + (clock.Now() - clock.UtcNow()));
  };
  ManagerFactory::Get<UIManager>().Windows.Open<SignInWarningPopup>(
      SignInWarningPopup::Question({.RemoteLevel = choice.RemoteLevel,
                                    .LocalLevel = choice.LocalLevel,
                                    .RemoteDate = dateText(choice.RemoteDate),
                                    .LocalDate = dateText(choice.LocalDate),
                                    .AuthServiceName = localization.GetUIText("sign_in_service"),
                                    .OnRestore = choice.OnRestore,
                                    .OnSync = choice.OnSync,
                                    .OnClose = choice.OnClose}));
}

void SignInWindows::OpenError() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<ErrorPopup>(
      {.Title = localization.GetUIText("error"), .Text = localization.GetUIText("error_occured_message")});
}

void SignInWindows::OpenNewerSave() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<TextInfoPopup>(
      {.Title = localization.GetUIText("forced_update_title"),
       .Text = localization.GetUIText("newer_save_description"),
       .Answers = {{localization.GetUIText("forced_update_button"), OpenStorePage}}});
}

}  // namespace Varnholt
