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

void SignInWindows::OpenLoading(std::function<void()> givenUp) {
  ManagerFactory::Get<UIManager>().Windows.Open<SignInLoadingWindow>({std::move(givenUp)});
}
void SignInWindows::CloseLoading() {
  ManagerFactory::Get<UIManager>().Windows.Close<SignInLoadingWindow>();
}

void SignInWindows::CloseSettings() {
  ManagerFactory::Get<UIManager>().Windows.Close<SettingsPopup>();
}

void SignInWindows::OpenChoice(const Choice& choice) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  const auto journey = [](const SaveSummary& save) {
    const Engine::Clock& clock = Engine::Application::Current().GetClock();
    const Engine::DateTime date = save.Date + (clock.Now() - clock.UtcNow());
    return SignInWarningPopup::Journey{
        .Number = save.Journey,
        .Level = save.Level,
        .Coins = save.Coins,
        .Date = save.Date.IsSet() ? TimeShowFormatUtil::GetDateString(date) : "",
        .IsDamaged = save.LacksRecords};
  };
  ManagerFactory::Get<UIManager>().Windows.Open<SignInWarningPopup>(
      SignInWarningPopup::Question({.Remote = journey(choice.Remote),
                                    .Local = journey(choice.Local),
                                    .AuthServiceName = localization.GetUIText("sign_in_service"),
                                    .OnRestore = choice.OnRestore,
                                    .OnSync = choice.OnSync,
                                    .OnClose = choice.OnClose}));
}

void SignInWindows::OpenDamagedCopy(bool hasSave, std::function<void()> replace,
                                    std::function<void()> leave) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<SignInWarningPopup>(
      {.Title = localization.GetUIText("error"),
       .Text = localization.GetUIText(hasSave ? "cloud_copy_damaged" : "cloud_copy_damaged_anew"),
       .Answers = {{localization.GetUIText("yes"), std::move(replace)},
                   {localization.GetUIText("no"), leave}},
       .Dismissed = leave});
}

void SignInWindows::OpenOtherAccount(std::function<void()> read) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<SignInWarningPopup>(
      {.Title = localization.GetUIText("info_title"),
       .Text = localization.GetUILocalizedSmartString(
           "sign_in_other_account", {localization.GetUIText("sign_out"), localization.GetUIText("sign_in")}),
       .Answers = {{localization.GetUIText("ok"), read}},
       .Dismissed = read});
}

void SignInWindows::Say(std::string_view textKey) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<ErrorPopup>(
      {.Title = localization.GetUIText("error"), .Text = localization.GetUIText(textKey)});
}

void SignInWindows::OpenNewerSave() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<TextInfoPopup>(
      {.Title = localization.GetUIText("forced_update_title"),
       .Text = localization.GetUIText("newer_save_description"),
       .Answers = {{localization.GetUIText("forced_update_button"), UpdateGame}}});
}

}  // namespace Varnholt
