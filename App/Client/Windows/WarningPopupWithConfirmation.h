#pragma once

#include "App/Client/Connection/GameWithInternetManager.h"
#include "App/Client/Windows/MessagePopup.h"

namespace Varnholt::Client {

// Lies above all windows: the game cannot go on without an answer.
class WarningPopupWithConfirmation final : public MessagePopup {
 public:
  static const Engine::Record& Description();
  UILayer Layer() const override { return UILayer::Notification; }
};

void OpenNoInternetPopup(std::function<void()> onTryAgain);
// This popup stays open: without the update there is no game.
void OpenForceUpdatePopup(std::function<void()> onUpdate);

// OpenNoInternetPopup for the rules that watch the connection during play.
class NoInternetPopup final : public INoInternetPopup {
 public:
  void Open(std::function<void()> onTryAgain) override { OpenNoInternetPopup(std::move(onTryAgain)); }
  void Close() override;
};

// After signing in, the device and the cloud each have a save, and the player must say which one counts.
class SignInWarningPopup final : public MessagePopup {
 public:
  static const Engine::Record& Description();
  UILayer Layer() const override { return UILayer::Notification; }

  struct Journey {
    // The first journey is 1. Each time rift begins the next one.
    int Number = 1;
    int Level = 0;
    int Coins = 0;
    // When the journey was last played, if that is known.
    std::string Date;
    bool IsDamaged = false;
  };
  struct Choice {
    Journey Remote, Local;
    // Where the player has signed in.
    std::string AuthServiceName;
    // Take the cloud's save, or replace it by this one.
    std::function<void()> OnRestore, OnSync;
    // The player wants neither.
    std::function<void()> OnClose;
  };
  // Each answer gives up a journey, so it is asked for once more.
  static Message Question(const Choice& choice);
};

}  // namespace Varnholt::Client
