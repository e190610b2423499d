#pragma once

#include <filesystem>
#include <string>

#include "Engine/App/ApplicationInfo.h"
#include "Engine/App/Links.h"
#include "Engine/App/PlayedGame.h"
#include "Engine/App/Screen.h"
#include "Engine/App/WorldLoop.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Audio/Haptics.h"
#include "Engine/Audio/Mixer.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/MainThread.h"
#include "Engine/Core/Random.h"
#include "Engine/Core/Signal.h"
#include "Engine/Input/Clipboard.h"
#include "Engine/Input/Keys.h"
#include "Engine/Input/Touches.h"
#include "Engine/Motion/Routines.h"
#include "Engine/Motion/Tweens.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Services/ServiceCalls.h"
#include "Engine/Services/Services.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Text/Localization.h"
#include "Engine/Ui/UserInterface.h"

namespace Engine {

class Display;

// One of each thing that a running game has, and the order in which a frame uses them.
class Application {
 public:
  // Where the game's data come from, and where what the player did is kept.
  struct Folders {
    std::filesystem::path Content;
    std::filesystem::path Data;
  };

  explicit Application(Folders folders = {});
  ~Application();
  Application(const Application&) = delete;
  Application& operator=(const Application&) = delete;

  // The application that was made last and still lives. For those who are made without arguments: managers
  // and scene components. Everyone else gets handed what it needs.
  static Application& Current();

  ApplicationInfo& Info() { return _info; }
  const std::filesystem::path& DataFolder() const { return _dataFolder; }
  Clock& GetClock() { return _clock; }
  const MainThread& GetMainThread() const { return _mainThread; }
  Routines& GetRoutines() { return _routines; }
  Tweens& GetTweens() { return _tweens; }
  // One stream for the rules and one for the looks, so that a new sparkle never changes the loot.
  Random& GetRuleChance() { return _ruleChance; }
  Random& GetLookChance() { return _lookChance; }
  Screen& GetScreen() { return _screen; }
  Touches& GetTouches() { return _touches; }
  Keys& GetKeys() { return _keys; }
  Clipboard& GetClipboard() { return _clipboard; }
  Links& GetLinks() { return _links; }
  Assets& GetAssets() { return _assets; }
  Mixer& GetMixer() { return _mixer; }
  Haptics& GetHaptics() { return _haptics; }
  KeyValueStore& GetKeyValueStore() { return _keyValueStore; }
  Localization& GetLocalization() { return _localization; }
  Services& GetServices() { return _services; }
  // What the local services are doing, and how tests and scripts tell them what to do.
  ServiceCalls& GetServiceCalls() { return _serviceCalls; }
  Scene& GetScene() { return _scene; }
  WorldLoop& GetWorlds() { return _worlds; }
  PlayedGame& GetPlayedGame() { return _playedGame; }
  UserInterface& GetInterface() { return _interface; }

  // Moves the game on by `elapsed` seconds. While the device has paused it, only the clocks run.
  void RunFrame(double elapsed);
  // Shows each frame on this display, or on none.
  void ShowOn(Display* display) { _display = display; }

  // What the device does to the program. The host says it between two frames, in whatever order the device
  // does; saying what is already so tells nobody.
  void SetFocused(bool isFocused);
  void SetPaused(bool isPaused);
  bool IsFocused() const { return _isFocused; }
  bool IsPaused() const { return _isPaused; }
  Signal<bool> FocusChanged{"Application focus"};
  Signal<bool> PauseChanged{"Application pause"};

  // Ends the game with the next frame, as if the player had closed it: focus lost, paused, `Quitting`, the
  // scene and with it the worlds, `Closed`. What others may still need until then, such as the managers, ends
  // with `Closed`.
  void Quit() { _shallQuit = true; }
  bool HasQuit() const { return _hasQuit; }
  // For a game that cannot go on: ends it, and has the host tell the player why.
  void Fail(std::string message) {
    _failure = std::move(message);
    Quit();
  }
  // Empty when nothing has failed.
  const std::string& Failure() const { return _failure; }
  // Quits, and the host begins the program anew, for what only a new start can change.
  void Restart() { _shallQuit = _shallRestart = true; }
  bool ShallRestart() const { return _shallRestart; }
  Signal<> Quitting{"Application quitting"};
  Signal<> Closed{"Application closed"};

 private:
  void LetGoOfInput();
  void Close();
  void ClearScene();

  Application* _previous;
  ApplicationInfo _info;
  std::filesystem::path _dataFolder;
  Clock _clock;
  MainThread _mainThread;
  Routines _routines{_clock};
  Tweens _tweens;
  Random _ruleChance;
  Random _lookChance;
  Screen _screen;
  Touches _touches;
  Keys _keys;
  Clipboard _clipboard;
  Links _links;
  Assets _assets;
  Mixer _mixer;
  Haptics _haptics;
  KeyValueStore _keyValueStore;
  Localization _localization;
  ServiceCalls _serviceCalls;
  Services _services;
  Scene _scene;
  UserInterface _interface{_scene, _screen, _clock};
  WorldLoop _worlds;
  PlayedGame _playedGame;
  Subscriptions _subscriptions;
  Display* _display = nullptr;
  bool _isFocused = true;
  bool _isPaused = false;
  bool _shallQuit = false;
  std::string _failure;
  bool _shallRestart = false;
  bool _hasQuit = false;
};

}  // namespace Engine
