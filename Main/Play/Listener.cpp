#include "Main/Play/Listener.h"

#include <fmt/core.h>

#include <stdexcept>

#include "App/Client/DailyRewards/DailyRewardWindow.h"
#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Raids/RaidPopups.h"
#include "App/Client/Raids/RaidsWindow.h"
#include "App/Client/RateUs/RateUsPopup.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/TimeRift/TimeRiftInfoWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/App/Application.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt {

namespace {

template <class... T>
bool IsAny(const Client::WindowBase* window) {
  return (dynamic_cast<const T*>(window) || ...);
}

}  // namespace

std::optional<glm::vec2> Listener::FindTalk() {
  const auto& ui = Common::ManagerFactory::Get<Client::UIManager>();
  // Of several notices, a player can only close the one on top.
  const Client::WindowBase* const latest = ui.Windows.Latest();
  if (IsAny<Client::DailyRewardWindow, Client::LeaveRaidPopup, Client::OfferPopup, Client::RaidBonusesPopup,
            Client::RaidUnlockPopup, Client::RateUsPopup, Client::SubscriptionWindow,
            Client::TimeRiftInfoWindow>(latest))
    return Engine::Rect::Of(*latest->Object().FindByPath("Panel/Close")).OnScreen().Center();
  const auto* const dialogs = ui.Find<Client::DialogViewController>();
  return dialogs ? dialogs->TapPlace() : std::nullopt;
}

bool Listener::HearOut() {
  // The number of a finger that no real hand has.
  constexpr int Finger = 103;
  constexpr double LongestTalk = 60;
  const double now = _game.GetClock().SecondsSinceStart();
  if (_tapped) {
    _game.GetTouches().Release(Finger, *_tapped);
    _tapped.reset();
    return false;
  }
  _tapped = FindTalk();
  if (!_tapped || !_quietTime) _quietTime = now;
  if (now - *_quietTime > LongestTalk)
    throw std::runtime_error(
        fmt::format("The talk does not end within {} s{}", LongestTalk, TellOpenWindow()));
  if (_tapped) _game.GetTouches().Press(Finger, *_tapped);
  return !_tapped;
}

std::string TellOpenWindow() {
  const auto& windows = Common::ManagerFactory::Get<Client::UIManager>().Windows;
  return windows.Latest() ? fmt::format(", while {} is open", windows.Latest()->Object().Name()) : "";
}

}  // namespace Varnholt
