#include "App/Client/Windows/WarningPopupWithConfirmation.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {
namespace {

using Common::ManagerFactory;

// Texts and picture follow from the kind of warning.
void OpenWarning(const std::string& kind, const std::string& buttonKey, const std::string& icon,
                 std::function<void()> onConfirmed, bool staysOpen) {
  const LocalizationManager& texts = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<WarningPopupWithConfirmation>(
      {.Title = texts.GetUIText(kind + "_title"),
       .Text = texts.GetUIText(kind + "_description"),
       .Icon = icon,
       .Answers = {{texts.GetUIText(buttonKey), std::move(onConfirmed), staysOpen}},
       .CanBeDismissed = false});
}

}  // namespace

DESCRIBE_COMPONENT_WITH(WarningPopupWithConfirmation, .Inherits<MessagePopup>());
DESCRIBE_COMPONENT_WITH(SignInWarningPopup, .Inherits<MessagePopup>());

void OpenNoInternetPopup(std::function<void()> onTryAgain) {
  OpenWarning("no_internet", "try_again_button", "NoConnection", std::move(onTryAgain), false);
}

void OpenForceUpdatePopup(std::function<void()> onUpdate) {
  OpenWarning("forced_update", "forced_update_button", "NewVersion", std::move(onUpdate), true);
}

void NoInternetPopup::Close() {
  ManagerFactory::Get<UIManager>().Windows.Close<WarningPopupWithConfirmation>();
}

Message SignInWarningPopup::Question(const Choice& choice) {
  const LocalizationManager& texts = ManagerFactory::Get<LocalizationManager>();
  const auto describe = [&texts](const Journey& journey) {
    std::string text = texts.GetUILocalizedSmartString("sign_in_warning_journey",
                                                       {journey.Number, journey.Level, journey.Coins});
    if (!journey.Date.empty()) text += "\n" + journey.Date;
    if (journey.IsDamaged) text += "\n" + texts.GetUIText("sign_in_warning_damaged");
    return text;
  };
  return {
      .Title = texts.GetUIText("sign_in_warning_title"),
      .Text = texts.GetUILocalizedSmartString(
          "sign_in_warning_text", {choice.AuthServiceName, describe(choice.Remote), describe(choice.Local)}),
      .Answers = {{texts.GetUIText("sign_in_warning_restore"), choice.OnRestore},
                  {texts.GetUIText("sign_in_warning_sync"), choice.OnSync}},
      .Dismissed = choice.OnClose};
}

}  // namespace Varnholt::Client
