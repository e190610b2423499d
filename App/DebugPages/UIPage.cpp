#include "App/Client/DailyRewards/DailyRewardLastDayPopUp.h"
#include "App/Client/Dialogs/DialogManager.h"
#include "App/Client/Gears/EquipInventoryWindow.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/RateUs/RateUsPopup.h"
#include "App/Client/Subscription/SubscriptionActivatedWindow.h"
#include "App/Client/TimeRift/TimeRiftInfoWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/DebugPages/DebugPages.h"
#include "Configs/GameConfig.h"

namespace Varnholt {

using namespace Common;
using namespace Client;

namespace {

template <class T>
void Open() {
  ManagerFactory::Get<UIManager>().Windows.Open<T>();
}
template <class T>
void Open(Client::Message message) {
  ManagerFactory::Get<UIManager>().Windows.Open<T>(std::move(message));
}

std::function<void()> OpenError(const char* textKey) {
  return [textKey] {
    const auto& texts = ManagerFactory::Get<LocalizationManager>();
    Open<ErrorPopup>({.Title = texts.GetUIText("error"), .Text = texts.GetUIText(textKey)});
  };
}

}  // namespace

void AddUIPage(const KW::DebugElementsHandler& tabs) {
  const KW::DebugElementsHandler page = tabs.AddPage("UI");
  const KW::DebugElementsHandler dialogs = page.AddPanelGrid("Dialogs").SetFolded(true);
  for (const DialogConfig& dialog :
       ManagerFactory::Get<ConfigManager>().GetGameConfig().DialogsConfig.Dialogs) {
    if (dialog.Id.empty()) continue;
    dialogs.AddButton(dialog.Id, [id = dialog.Id] { ManagerFactory::Get<DialogManager>().ShowDialog(id); });
  }

  page.AddPanelGrid("Windows")
      .SetFolded(true)
      .AddButton("RateUsPopup", [] { Open<RateUsPopup>(); })
      .AddButton("TimeRiftInfoWindow", [] { Open<TimeRiftInfoWindow>(); })
      .AddButton("ErrorPopup_load_level", OpenError("level_load_fail_message"))
      .AddButton("ErrorPopup_description", OpenError("error_description"))
      .AddButton("ErrorPopup_occured_message", OpenError("error_occured_message"))
      .AddButton("SignInWarningPopup",
                 [] {
                   const std::string service =
                       ManagerFactory::Get<LocalizationManager>().GetUIText("sign_in_service");
                   Open<SignInWarningPopup>(
                       SignInWarningPopup::Question({.RemoteLevel = 1, .AuthServiceName = service}));
                 })
      .AddButton("ConfirmationPopup", [] { Open<ConfirmationPopup>(ConfirmationPopup::Question({})); })
      .AddButton("DailyRewardLastDayPopUp", [] { Open<DailyRewardLastDayPopUp>(); })
      .AddButton("WarningPopupWithConfirmation",
                 [] {
                   OpenForceUpdatePopup([] {
                     ManagerFactory::Get<UIManager>().Windows.Close<WarningPopupWithConfirmation>();
                   });
                 })
      .AddButton("Equipment inventory", [] { Open<EquipInventoryWindow>(); })
      .AddButton("Subscription Activated", [] { Open<SubscriptionActivatedWindow>(); });
}

}  // namespace Varnholt
