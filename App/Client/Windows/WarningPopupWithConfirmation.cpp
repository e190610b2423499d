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

std::string Describe(const SignInWarningPopup::Journey& journey) {
  const LocalizationManager& texts = ManagerFactory::Get<LocalizationManager>();
  std::string text = texts.GetUILocalizedSmartString("sign_in_warning_journey",
                                                     {journey.Number, journey.Level, journey.Coins});
  if (!journey.Date.empty()) text += "\n" + journey.Date;
  if (journey.IsDamaged) text += "\n" + texts.GetUIText("sign_in_warning_damaged");
  return text;
}

// Names the journey that the player is about to give up. Without a "yes" he is back at the choice.
void AskAgain(const SignInWarningPopup::Choice& choice, std::string_view textKey,
              const SignInWarningPopup::Journey& givenUp, std::function<void()> confirmed) {
  const auto goBack = [choice] {
    ManagerFactory::Get<UIManager>().Windows.Open<SignInWarningPopup>(SignInWarningPopup::Question(choice));
  };
  Message question = ConfirmationPopup::Question(std::move(confirmed));
  question.Text =
      ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(textKey, {Describe(givenUp)});
  question.Answers.back().Chosen = question.Dismissed = goBack;
  ManagerFactory::Get<UIManager>().Windows.Open<ConfirmationPopup>(std::move(question));
}

}  // namespace

DESCRIBE_COMPONENT_WITH(WarningPopupWithConfirmation, .Inherits<MessagePopup>());
DESCRIBE_COMPONENT_WITH(SignInWarningPopup, .Inherits<MessagePopup>());

void OpenNoInternetPopup(std::function<void()> onTryAgain) {
  OpenWarning("no_internet", "try_again_button", "NoConnection", std::move(onTryAgain), false);
}

void OpenForceUpdatePopup(std::function<void()> onUpdate) {
  // Whatever else was said concerns a game that cannot begin.
  ManagerFactory::Get<UIManager>().Windows.CloseAll(KW::Window::Leaving::AtOnce);
  OpenWarning("forced_update", "forced_update_button", "NewVersion", std::move(onUpdate), true);
}

void NoInternetPopup::Close() {
  ManagerFactory::Get<UIManager>().Windows.Close<WarningPopupWithConfirmation>();
}

Message SignInWarningPopup::Question(const Choice& choice) {
  const LocalizationManager& texts = ManagerFactory::Get<LocalizationManager>();
  return {
      .Title = texts.GetUIText("sign_in_warning_title"),
      .Text = texts.GetUILocalizedSmartString(
          "sign_in_warning_text", {choice.AuthServiceName, Describe(choice.Remote), Describe(choice.Local)}),
      .Answers =
          {{texts.GetUIText("sign_in_warning_restore"),
            [choice] { AskAgain(choice, "sign_in_warning_leave_local", choice.Local, choice.OnRestore); }},
           {texts.GetUIText("sign_in_warning_sync"),
            [choice] { AskAgain(choice, "sign_in_warning_leave_remote", choice.Remote, choice.OnSync); }}},
      .Dismissed = choice.OnClose};
}

}  // namespace Varnholt::Client
