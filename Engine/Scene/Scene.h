#pragma once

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

  // Runs OnStarted and OnFrame of all active components, in order of creation.
  void RunFrame();
  // Destroys what was marked during the frame.
  void DestroyMarked();

  void NotifyPause(bool isPaused);
  void NotifyFocus(bool hasFocus);
  void NotifyQuit();

  // For what belongs to an object without being a component: its routines end with the first, its tweens with
  // the second. Both come for each object of the subtree, after its components' OnDisabled and OnDestroyed, while
  // every Ref can still be read.
  Signal<SceneObject*> Deactivated{"Object deactivated"};
  Signal<SceneObject*> Ending{"Object ending"};

 private:
  std::unique_ptr<SceneObject> _root;
};

}  // namespace Engine
