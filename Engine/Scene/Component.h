#pragma once

#include <functional>
#include <type_traits>

#include "Engine/Core/Ref.h"

namespace Engine {

class SceneObject;

// A part of a scene object. The hooks:
//
//   OnAdded      once, as soon as it has its object, in templates too, before data fill its fields
//   OnSwitched   each time the component's own switch is turned, on inactive objects too
//   OnCreated    once, when the object first becomes active in the tree
//   OnEnabled    at each activation, also through a parent
//   OnStarted    once, before the first frame step
//   OnFrame      each frame while active
//   OnDisabled   at each deactivation, also through a parent, and before destruction
//   OnDestroyed  once, and only if OnCreated has run
//
// 1. In a new copy of a prefab all fields are wired before the first OnCreated, and every OnCreated runs
//    before the first OnEnabled: parents before children, components in the order in which they were added.
// 2. An exception ends the hook that threw it, and nothing else.
// 3. A hook may destroy, move or switch anything, its own object included: what is destroyed keeps its memory
//    until the end of the frame.
class Component : public Referable {
 public:
  SceneObject& Object() const { return *_object; }

  // The component's own switch: off, it has no frame steps and counts as disabled.
  bool IsSwitchedOn() const { return _isSwitchedOn; }
  void SwitchOn(bool on = true);
  // Switched on, and its object active in the tree.
  bool IsActive() const;

 protected:
  virtual void OnAdded() {}
  virtual void OnSwitched() {}
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnStarted() {}
  virtual void OnFrame() {}
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}

  virtual void OnApplicationPause(bool /*isPaused*/) {}
  virtual void OnApplicationFocus(bool /*hasFocus*/) {}
  virtual void OnApplicationQuit() {}

 private:
  friend class SceneObject;
  friend class Scene;

  // Whether T has an OnFrame of its own: only those are called each frame.
  template <class T>
  static constexpr bool HasFrameSteps() {
    return !requires {
      requires std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
    };
  }

  // These bring the component to the state that its object has by now.
  void CreateIfDue();
  void EnableOrDisableIfDue();
  void StartIfDue();
  void DestroyIfDue();
  // Runs a hook and logs what it throws.
  void Run(const std::function<void()>& hook);

  SceneObject* _object = nullptr;
  bool _hasFrameSteps = false;
  bool _isSwitchedOn = true;
  bool _wasCreated = false;
  bool _wasStarted = false;
  bool _isEnabled = false;
};

}  // namespace Engine
