#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Engine/Motion/Routine.h"

namespace Engine {
class Button;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class ICloudSaveManager;
class InGameSettingsManager;
class LanguageButtonView;
class ToggleComponent;

// A line of the settings: a picture and a few words for each state, and the switch between them.
class SettingSwitchView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(bool isOn, std::function<void(bool)> onChanged);

 private:
  void Show(bool isOn);

  Engine::Ref<Engine::SceneObject> _onView, _offView;
  Engine::Ref<ToggleComponent> _toggle;
};

// The player's settings: sounds, language and the sign-in.
class SettingsPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void ShowSwitches(InGameSettingsManager& settings);
  void ShowLanguage();
  void ShowSignIn();
  void Listen();

  Engine::Ref<SettingSwitchView> _music, _sounds, _vibration;
  Engine::Ref<LanguageButtonView> _language;
  Engine::Ref<Engine::Button> _signIn, _signOut, _copyUserId, _privacy, _terms;
  Engine::Ref<Engine::SceneObject> _user;
  Engine::Ref<Engine::Text> _userId;

  ICloudSaveManager* _saves = nullptr;
};

struct SignInLoadingData {
  // Called when the player does not want to wait any more. Without this he has to.
  std::function<void()> GivenUp;
};
// Stays open while the player signs in. What takes long can be given up.
class SignInLoadingWindow final : public WindowWith<SignInLoadingData> {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void OnCloseClicked() override;
  Engine::Routine OfferToGiveUp();

  Engine::Ref<Engine::SceneObject> _close;
};

}  // namespace Varnholt::Client
