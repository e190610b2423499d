#pragma once

#include "App/Client/Ui/IUIView.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// Warns of the ad that is about to come by itself.
class InterstitialTimerView final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  // A cheat shows the whole countdown instead of its last seconds.
  bool IsShownAllTime() const { return _showAllTime; }
  void ShowAllTime(bool isShown) { _showAllTime = isShown; }

  void SetWorld(Engine::World& world) override { _world = world; }
  void Reset() override { _world = nullptr; }

 private:
  void OnFrame() override;

  Engine::Ref<Engine::Text> _timerText;
  bool _showAllTime = false;
  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Client
