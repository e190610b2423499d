#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "Engine/Core/Signal.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// The tree of all objects, and their life: hooks, frame steps, deferred destruction.
class Scene {
 public:
  Scene();
  ~Scene();
  Scene(const Scene&) = delete;
  Scene& operator=(const Scene&) = delete;

  SceneObject& Root() { return *_root; }

  // Runs OnStarted, then OnFrame of all active components, in order of creation. Components
  // that are made meanwhile have their first step in the next frame.
  void RunFrame();
  // Destroys what was marked during the frame, and frees what was destroyed in it.
  void DestroyMarked();

  void NotifyPause(bool isPaused);
  void NotifyFocus(bool hasFocus);
  void NotifyQuit();

  // For what belongs to an object without being a component: its routines end with the first, its tweens with
  // the second. They come for each object of the subtree after the hooks of all components, while every Ref
  // can still be read; in a destruction both come.
  Signal<SceneObject*> Deactivated{"Object deactivated"};
  Signal<SceneObject*> Ending{"Object ending"};

 private:
  friend class Component;
  friend class SceneObject;

  void Notify(const std::function<void(Component&)>& hook);

  std::unique_ptr<SceneObject> _root;
  std::vector<Component*> _starting;
  std::vector<Component*> _stepping;
  std::vector<SceneObject*> _marked;
  std::vector<std::unique_ptr<SceneObject>> _gone;
};

}  // namespace Engine
