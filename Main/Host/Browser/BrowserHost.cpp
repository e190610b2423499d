#include "Main/Host/Browser/BrowserHost.h"

#include <emscripten.h>

#include <algorithm>
#include <array>
#include <utility>

#include "Engine/App/Application.h"
#include "Main/Host/Browser/App.h"
#include "Main/Host/Browser/AppSave.h"
#include "Main/Host/Browser/Page.h"
#include "Main/Host/Browser/PlayedFile.h"

namespace Varnholt {
namespace {

constexpr double SecondsBetweenCopies = 10;

// A browser can only be told how long to vibrate.
void Vibrate(Engine::Haptic haptic) {
  static constexpr std::array<int, 9> Milliseconds{0, 30, 50, 90, 10, 20, 40, 300, 8};
  PageVibrates(Milliseconds[static_cast<size_t>(haptic)]);
}

}  // namespace

BrowserHost::BrowserHost(Engine::Application& application)
    : DisplayHost(application, {}), _timeOfDay(std::chrono::system_clock::now()) {
  application.Info().HasKeptFiles = [this] { return HasKeptFiles(); };
  // The page's own bar ends there (Main/Page/page.js).
  application.Info().LoadedBefore = 0.5f;
  if (HasApp()) {
    application.Info().KeepsFilesOnLeaving = AppKeepsSaveAlone();
  } else {
    application.Info().Update = [&application] {
      PageShallBeLatest();
      application.Restart();
    };
  }
  application.GetLinks().SetOpener([](const std::string& link) { PageOpens(link.c_str()); });
  // Whoever pastes does it with the phone's keyboard, which writes the text.
  application.GetClipboard().UseThatOf({{}, [](const std::string& text) { PageCopies(text.c_str()); }});
  _subscriptions += application.GetHaptics().Felt.Subscribe(Vibrate);
  _subscriptions += application.GetLocalization().Changed.Subscribe(
      [](const std::string& language) { PageSpeaks(language.c_str()); });
}

double BrowserHost::BeginFrame() {
  PlayedFile::Current().BeginFrame(*this);
  PageState page;
  PageTells(&page);
  _isSeen = page.IsSeen;
  Game().Info().SecondsWithoutKeeping = page.SecondsWithoutKeeping;
  Game().Info().AreFilesOutOfReach = page.IsSaveOutOfReach != 0;
  Game().GetScreen() = {.Size = {page.Width, page.Height},
                        .SafeMin = {page.Left, page.Bottom},
                        .SafeMax = {page.Width - page.Right, page.Height - page.Top}};
  const double elapsed = DisplayHost::BeginFrame();
  const auto now = std::chrono::system_clock::now();
  const double byDay = std::chrono::duration<double>(now - std::exchange(_timeOfDay, now)).count();
  // Nothing but the time of day goes on while the phone sleeps.
  if (Game().IsPaused()) return std::max(elapsed, byDay);
  if (!_isSeen) {
    Game().Info().MayEndWhilePaused = !HasApp() || !AppIsAsking();
    Game().SetFocused(false);
    Game().SetPaused(true);
    // The phone may end the app without another word.
    if (HasApp()) KeepSaveCopy(Game().DataFolder());
  }
  return elapsed;
}

void BrowserHost::EndFrame() {
  DisplayHost::EndFrame();
  FollowKeyboard();
  // Only after the frame: the time that went by unseen belongs to the pause.
  if (_isSeen && Game().IsPaused() && !Game().HasQuit()) {
    Game().SetPaused(false);
    Game().SetFocused(true);
  }
  const bool keepsScreenOn = Game().Info().ScreenNeverSleeps && !Game().IsPaused();
  if (std::exchange(_keepsScreenOn, keepsScreenOn) < keepsScreenOn) PageKeepsScreenOn();
}

bool BrowserHost::HasKeptFiles() {
  if (PageHasKeptFiles()) return true;
  const double now = Game().GetClock().SecondsSinceStart();
  if (!HasApp() || Game().Info().SecondsWithoutKeeping == 0 || now < _nextCopy) return false;
  // A copy holds up the game for a moment, and on a full phone all of them fail.
  _nextCopy = now + SecondsBetweenCopies;
  return KeepSaveCopy(Game().DataFolder());
}

void BrowserHost::FollowKeyboard() {
  const std::optional<std::string>& text = Game().GetKeys().Edited();
  if (std::exchange(_hasKeyboard, text.has_value()) == text.has_value()) return;
  if (text) {
    PageShowsKeyboard(text->c_str());
  } else {
    PageHidesKeyboard();
  }
}

}  // namespace Varnholt

// What the page tells between two frames.
extern "C" {

EMSCRIPTEN_KEEPALIVE void TouchScreen(Engine::TouchPhase phase, int finger, float x, float y) {
  Engine::Application& game = Engine::Application::Current();
  const glm::vec2 place = glm::vec2(x, y) * game.GetScreen().Size;
  switch (phase) {
    case Engine::TouchPhase::Began: return game.GetTouches().Press(finger, place);
    case Engine::TouchPhase::Ended: return game.GetTouches().Release(finger, place);
    default: return game.GetTouches().Move(finger, place);
  }
}

EMSCRIPTEN_KEEPALIVE void Scroll(float fromX, float fromY, float toX, float toY) {
  Engine::Application& game = Engine::Application::Current();
  const glm::vec2 size = game.GetScreen().Size;
  game.GetInterface().Scroll(glm::vec2(fromX, fromY) * size, glm::vec2(toX, toY) * size);
}

EMSCRIPTEN_KEEPALIVE void LetGo() {
  Engine::Application& game = Engine::Application::Current();
  game.GetTouches().CancelAll();
  game.GetKeys().ReleaseAll();
}

EMSCRIPTEN_KEEPALIVE void PressKey(const char* key, bool isDown) {
  Engine::Keys& keys = Engine::Application::Current().GetKeys();
  if (isDown) {
    keys.Press(key);
  } else {
    keys.Release(key);
  }
}

// For the phone's back button. False when nothing on the screen can be closed.
EMSCRIPTEN_KEEPALIVE bool GoBack() {
  Engine::Application& game = Engine::Application::Current();
  return !game.IsPaused() && game.GetInterface().GoBack();
}

EMSCRIPTEN_KEEPALIVE void WriteText(const char* text) {
  Engine::Application::Current().GetKeys().Write(text);
}
}
