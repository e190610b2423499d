#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "App/Client/Ui/IUIView.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Prefab;
class Record;
class SceneObject;
}  // namespace Engine

namespace Varnholt::Client {

// A button of the HUD that opens a window. Most need nothing but a line in Hud.json:
//
//   {"name": "Inventory", "prefab": "HudButton", "Rect": {"Top": 272},
//    "MenuItem": {"Window": "InventoryPopup"}, "overrides": {"Icon": {"Image": {"Sprite": "Bag"}}}}
//
// One that sometimes asks for attention, or is not always there, has a class of its own. On raids, where
// monsters come from all sides, only those are seen that state "StaysInRaids".
class MenuItem : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) final;
  void Reset() final;

 protected:
  virtual void OnWorldSet(Engine::World&) {}
  virtual void OnWorldReset() {}
  virtual void OnClick();
  // How the button shakes: every so many seconds it turns to each of the angles.
  struct Shake {
    float Frequency = 0, Duration = 0;
    const std::vector<glm::vec3>& Rotations;
  };
  virtual Shake GetShake() const;

  void SetShown(bool isShown);
  // How many things wait for the player behind the button. Without any, it has no mark.
  void SetBadge(int count);
  // Marks the button for things that are not counted.
  void SetBadge(bool isSomethingWaiting);
  bool HasBadge() const;
  // Every now and then the button shakes, until it is told to stop.
  void SetShaking(bool isShaking);

  // What the button listens to until the world ends.
  Engine::Subscriptions Subscriptions;

 private:
  void ShowBadge(bool isShown, const std::string& text);

  Engine::Ref<Engine::SceneObject> _badge;
  Engine::AssetRef<Engine::Prefab> _window;
  bool _staysInRaids = false;
  // Empty until SetShown is called: then the button is shown or hidden as its prefab says.
  std::optional<bool> _isShown;
  bool _isOnRaid = false;
  Engine::Tween _shaking;
};

}  // namespace Varnholt::Client
