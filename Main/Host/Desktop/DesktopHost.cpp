#include "Main/Host/Desktop/DesktopHost.h"

#include <SDL.h>

#include <cmath>
#include <thread>

#include "App/Game/StartUp/SaveWarning.h"
#include "Engine/App/Application.h"

namespace Varnholt {
namespace {

// Desktops have little height: a window as slim as most phones would make everything in it small.
constexpr glm::vec2 WindowShape{9, 16};

// The window has the shape of the screen, and is as large as fits on the desktop.
glm::ivec2 WindowSize(const glm::vec2& screen) {
  SDL_Rect free{0, 0, 720, 1280};
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
    SDL_GetDisplayUsableBounds(0, &free);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  const int height = std::min(free.h * 9 / 10, 1280);
  return glm::ivec2(std::lround(height * screen.x / screen.y), height);
}

constexpr int MouseFinger = 0;

std::string NameOf(const SDL_KeyboardEvent& event) {
  const SDL_Keysym& key = event.keysym;
  // Keyboards of other languages write something else in the same place. Whoever has moved Escape, or V for pasting,
  // looks for them where he has them.
  const bool isMoved = key.sym == SDLK_ESCAPE || key.sym == SDLK_v;
  std::string name = isMoved ? SDL_GetKeyName(key.sym) : SDL_GetScancodeName(key.scancode);
  std::transform(name.begin(), name.end(), name.begin(),
                 [](unsigned char letter) { return std::tolower(letter); });
  return name;
}

std::string ReadClipboard() {
  char* const text = SDL_GetClipboardText();
  const std::string copy = text ? text : "";
  SDL_free(text);
  return copy;
}

}  // namespace

DesktopHost::DesktopHost(Engine::Application& application, bool hasOwnScreen)
    : DisplayHost(application, WindowSize(hasOwnScreen ? application.GetScreen().Size : WindowShape)),
      _hasOwnScreen(hasOwnScreen) {
  SDL_GL_SetSwapInterval(1);
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  application.GetLinks().SetOpener([](const std::string& link) { SDL_OpenURL(link.c_str()); });
  application.GetClipboard().UseThatOf(
      {ReadClipboard, [](const std::string& text) { SDL_SetClipboardText(text.c_str()); }});
  FollowScreen();
}

double DesktopHost::BeginFrame() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) Handle(event);
  return DisplayHost::BeginFrame();
}

void DesktopHost::Handle(const SDL_Event& event) {
  Engine::Touches& touches = Game().GetTouches();
  const auto mouse = [&] { return ToScreen(event.button.x, event.button.y); };
  const auto finger = [&] { return static_cast<int>(event.tfinger.fingerId & 0xFFFF) + 1; };
  const auto fingerPlace = [&] {
    return glm::vec2(event.tfinger.x, 1 - event.tfinger.y) * Game().GetScreen().Size;
  };
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT) touches.Press(MouseFinger, mouse());
      break;
    case SDL_MOUSEMOTION: touches.Move(MouseFinger, ToScreen(event.motion.x, event.motion.y)); break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) touches.Release(MouseFinger, mouse());
      break;
    case SDL_MOUSEWHEEL: Scroll(event.wheel); break;
    case SDL_FINGERDOWN: touches.Press(finger(), fingerPlace()); break;
    case SDL_FINGERMOTION: touches.Move(finger(), fingerPlace()); break;
    case SDL_FINGERUP: touches.Release(finger(), fingerPlace()); break;
    case SDL_KEYDOWN: HandleKey(event.key); break;
    case SDL_KEYUP: Game().GetKeys().Release(NameOf(event.key)); break;
    case SDL_TEXTINPUT: Game().GetKeys().Write(event.text.text); break;
    case SDL_QUIT: Leave(Game()); break;
    case SDL_APP_WILLENTERBACKGROUND: Game().SetPaused(true); break;
    case SDL_APP_DIDENTERFOREGROUND: Game().SetPaused(false); break;
    case SDL_WINDOWEVENT: HandleWindow(event.window.event); break;
  }
}

void DesktopHost::Scroll(const SDL_MouseWheelEvent& wheel) {
  // As far as in most browsers.
  constexpr float PointsPerNotch = 100;
  const float x = wheel.mouseX, y = wheel.mouseY;
  Game().GetInterface().Scroll(
      ToScreen(x, y), ToScreen(x - wheel.preciseX * PointsPerNotch, y + wheel.preciseY * PointsPerNotch));
}

void DesktopHost::HandleKey(const SDL_KeyboardEvent& event) {
  Game().GetKeys().Press(NameOf(event));
  // A held key repeats, and each time deletes one more letter.
  if (event.keysym.sym == SDLK_BACKSPACE) Game().GetKeys().Write("\b");
}

void DesktopHost::HandleWindow(int event) {
  switch (event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED: Game().SetFocused(true); break;
    case SDL_WINDOWEVENT_FOCUS_LOST: Game().SetFocused(false); break;
    case SDL_WINDOWEVENT_MINIMIZED: Game().SetPaused(true); break;
    case SDL_WINDOWEVENT_RESTORED: Game().SetPaused(false); break;
    case SDL_WINDOWEVENT_SIZE_CHANGED: FollowScreen(); break;
  }
}

glm::vec2 DesktopHost::ToScreen(float x, float y) const {
  glm::ivec2 points;
  SDL_GetWindowSize(Window().Handle(), &points.x, &points.y);
  return glm::vec2(x, points.y - y) * Game().GetScreen().Size / glm::vec2(points);
}

void DesktopHost::FollowScreen() {
  if (!_hasOwnScreen) Game().GetScreen().Resize(Window().PixelSize());
}

void DesktopHost::EndFrame() {
  DisplayHost::EndFrame();
  // Where Chinese, Japanese or Korean is typed, letters would otherwise never become keys.
  const bool isWriting = Game().GetKeys().Edited().has_value();
  if (isWriting && !SDL_IsTextInputActive()) SDL_StartTextInput();
  if (!isWriting && SDL_IsTextInputActive()) SDL_StopTextInput();
  if (Game().Info().ScreenNeverSleeps) {
    SDL_DisableScreenSaver();
  } else {
    SDL_EnableScreenSaver();
  }
  // Keeps the pace where the display does not set it, or nothing is drawn.
  const std::chrono::duration<double> frame(1.0 / Game().Info().TargetFrameRate);
  std::this_thread::sleep_until(FrameStart() +
                                std::chrono::duration_cast<SleeplessClock::duration>(frame * 0.95));
}

}  // namespace Varnholt
