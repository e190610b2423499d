/*
 * Runs the settings window and the window shown while a sign-in is under way. On opening, the
 * popup fetches the save manager, fills the switches, language and sign-in parts from their
 * managers, and then subscribes to events and buttons. Switches write straight through to the
 * settings manager. The sign-in part is redrawn when a login or logout event arrives, not when its
 * button is pressed.
 */
#include "App/Client/Settings/SettingsPopup.h"

#include "App/Client/Localization/LanguageSelectionPopup.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Saves/ICloudSaveManager.h"
#include "App/Client/Settings/InGameSettingsManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/Widgets/ToggleComponent.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/SessionEvents.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(SettingSwitchView, _onView, _offView, _toggle);
DESCRIBE_COMPONENT_WITH(SettingsPopup, .Inherits<WindowBase>(), _music, _sounds, _vibration, _language,
                        _signIn, _signOut, _copyUserId, _privacy, _terms, _user, _userId);
DESCRIBE_COMPONENT_WITH(SignInLoadingWindow, .Inherits<WindowBase>(), _close);

// Shows the state at once, then on each change swaps the pictures before passing the new value on.
void SettingSwitchView::SetData(bool isOn, std::function<void(bool)> onChanged) {
  Show(isOn);
  _toggle->SetData(isOn, [this, onChanged = std::move(onChanged)](bool isNowOn) {
    Show(isNowOn);
    onChanged(isNowOn);
  });
}

void SettingSwitchView::Show(bool isOn) {
  _onView->SetActive(isOn);
  _offView->SetActive(!isOn);
}

void SettingsPopup::OnOpened() {
  // This must precede ShowSignIn, which reads the pointer. It may be null, and then there is no
  // sign-in to offer.
  _saves = ManagerFactory::Get<CloudSaveAccess>().Manager;
  ShowSwitches(ManagerFactory::Get<InGameSettingsManager>());
  ShowLanguage();
  ShowSignIn();
  Listen();
}

void SettingsPopup::ShowSwitches(InGameSettingsManager& settings) {
  // The handlers keep a reference to the settings manager, so it has to outlive the switches.
  _music->SetData(settings.GetMusicSettings(), [&settings](bool isOn) { settings.SetMusicSettings(isOn); });
  _sounds->SetData(settings.GetSoundSettings(), [&settings](bool isOn) { settings.SetSoundSettings(isOn); });
  _vibration->SetData(settings.GetVibrationSettings(),
                      [&settings](bool isOn) { settings.SetVibrationSettings(isOn); });
  _vibration->Object().SetActive(ManagerFactory::Get<VibrationManager>().IsFeatureAvailable());
}

void SettingsPopup::ShowLanguage() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  // With a single locale there is nothing to choose, so the button is hidden.
  _language->Object().SetActive(localization.GetLocales().size() > 1);
  _language->SetData(localization.GetLocaleIndex());
}

void SettingsPopup::ShowSignIn() {
  // Without a save manager both buttons are hidden. With one, exactly one of them shows: sign-in
  // while logged out, sign-out while logged in.
  const bool isSignedIn = _saves && _saves->IsLoggedIn();
  _signIn->Object().SetActive(_saves && !isSignedIn);
  _signOut->Object().SetActive(isSignedIn);
  _user->SetActive(isSignedIn);
  if (isSignedIn) _userId->SetText(_saves->UserId());
}

void SettingsPopup::Listen() {
  auto& events = ManagerFactory::Get<ClientEventManager>();
  Subscriptions += events.Subscribe<LoggedInEvent>([this](const LoggedInEvent&) { ShowSignIn(); });
  Subscriptions += events.Subscribe<LoggedOutEvent>([this](const LoggedOutEvent&) { ShowSignIn(); });

  Subscriptions += _language->Clicked().Subscribe(
      [] { ManagerFactory::Get<UIManager>().Windows.Open<LanguageSelectionPopup>(); });
  // No null check is needed for these two: ShowSignIn activates neither button without a save
  // manager.
  Subscriptions += _signIn->Clicked.Subscribe([this] { _saves->Login(); });
  Subscriptions += _signOut->Clicked.Subscribe([this] { _saves->Logout(); });

  Engine::Application& application = Engine::Application::Current();
  Subscriptions += _copyUserId->Clicked.Subscribe(
      [this, &application] { application.GetClipboard().SetText(_saves->UserId()); });
  const UISettings& settings = ManagerFactory::Get<SettingsManager>().GetGameSettings().UISettings;
  // A link left empty in the settings hides its button.
  _privacy->Object().SetActive(!settings.PrivacyPolicyLink.empty());
  _terms->Object().SetActive(!settings.TermsLink.empty());
  Subscriptions +=
      _privacy->Clicked.Subscribe([&] { application.GetLinks().Open(settings.PrivacyPolicyLink); });
  Subscriptions += _terms->Clicked.Subscribe([&] { application.GetLinks().Open(settings.TermsLink); });
}

void SignInLoadingWindow::OnOpened() {
  _close->SetActive(false);
  // Without a GivenUp callback the routine never starts and the close button stays hidden.
  if (GetData().GivenUp) Engine::StartRoutine(Object(), OfferToGiveUp());
}

Engine::Routine SignInLoadingWindow::OfferToGiveUp() {
  constexpr double Patience = 8;
  co_await Engine::Seconds(Patience);
  _close->SetActive(true);
}

void SignInLoadingWindow::OnCloseClicked() {
  // An active button also proves that GivenUp is set, because the routine that activates it starts
  // only then.
  if (_close->IsActive()) GetData().GivenUp();
}

}  // namespace Varnholt::Client
