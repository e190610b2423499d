#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Ref.h"
#include "Engine/Core/Signal.h"
#include "Engine/Records/Enum.h"

namespace Varnholt::Client {

class FaderView;
class LoadingScreenView;
class SceneObjectsRegistry;

// The names of the members go to the analytics.
DESCRIBED_ENUM(LoadingType, GameLaunch = 0, MapTransition = 1, RestartAfterFailedLoading = 2);

// Hides the world while a map is built. The steps of a loading move its bar from 0 to 1.
class LoadingScreenManager final : public Common::IManager {
 public:
  Engine::Signal<LoadingType> Started{"Loading started"};
  Engine::Signal<> Ended{"Loading ended"};

  void Init(const SceneObjectsRegistry& sceneObjects);
  // Whether the screen is there. It stays for a while after the map has begun.
  bool IsShowed() const;
  // Whether the screen, or the fader after it, still lies over the world.
  bool IsCovering() const;

  // `shown` is called once the screen is seen in full. A loading that still goes on begins anew.
  void StartLoading(LoadingType type, std::function<void()> shown = {});
  // `hidden` is called when the screen is gone and the fader still covers the world, `completed` when the
  // world is seen.
  void EndLoading(std::function<void()> hidden = {}, std::function<void()> completed = {});

  // Moves the bar to this value in so many seconds.
  void SetProgress(float value, double seconds);
  void AddProgress(float amount, double seconds) { SetProgress(_currentProgress + amount, seconds); }
  float CurrentProgress() const { return _currentProgress; }
  void SetProgressText(const std::string& text);

 private:
  void HideScreen(const std::function<void()>& hidden, const std::function<void()>& completed);
  // Gives whether a loading runs, and warns of an operation that comes outside of one.
  bool IsLoading(std::string_view operation) const;

  Engine::Ref<LoadingScreenView> _view;
  Engine::Ref<FaderView> _fader;
  float _currentProgress = 0;
  bool _isLoading = false;
};

}  // namespace Varnholt::Client
