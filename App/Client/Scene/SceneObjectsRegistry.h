#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class CanvasGroup;
class Record;
class SceneObject;
}  // namespace Engine

namespace KW {
class PrefabPoolInstaller;
}

namespace Varnholt::Client {

class FaderView;
class Joystick;
class LoadingScreenView;
class MapView;

// Stands at the root of the game's scene and knows its fixed objects.
class SceneObjectsRegistry final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  Engine::Ref<Client::MapView> MapView;
  Engine::Ref<KW::PrefabPoolInstaller> PrefabPoolInstaller;
  // The counters, panels and buttons that lie over the map, without the joystick.
  Engine::Ref<Engine::CanvasGroup> HUD;
  // The parent of all windows.
  Engine::Ref<Engine::SceneObject> Windows;
  // Rewards fly over everything else.
  Engine::Ref<Engine::SceneObject> FlyingRewards;
  // Where a line is shown that belongs to no element, such as an answer that comes late.
  Engine::Ref<Engine::SceneObject> Notices;
  // Active for as long as the player shall not act: it lies over the HUD and catches the touches.
  Engine::Ref<Engine::SceneObject> LockPanel;
  Engine::Ref<Client::Joystick> Joystick;
  Engine::Ref<LoadingScreenView> LoadingScreen;
  Engine::Ref<Client::FaderView> FaderView;
};

}  // namespace Varnholt::Client
