#pragma once

#include <memory>

#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Main/TestScene/TestHero.h"
#include "Main/TestScene/TestStick.h"

namespace Varnholt {

class TestBody;

// A small island on which everything that the engine can do works together: a hero on a joystick who chops
// trees, a world with its systems, and a window with the settings. Play scripts test the engine with it.
class TestIsland final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;

  void MakeWorld();
  void TellWhatIsPlayed();
  void MoveCamera();
  TestBody* FindBodyInReach() const;
  void Chop();

  void OpenSettings();
  void CloseSettings();
  void SpeakLanguage(const std::string& code);

  Engine::Ref<Engine::Camera> _camera;
  Engine::Ref<TestHero> _hero;
  Engine::Ref<TestStick> _stick;
  Engine::Ref<Engine::AudioSource> _chop;
  Engine::Ref<Engine::Text> _logs;
  Engine::Ref<Engine::SceneObject> _settings;
  Engine::Ref<Engine::Slider> _music;

  std::unique_ptr<Engine::World> _world;
  Engine::Entity _walker;
  int _logCount = 0;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt
