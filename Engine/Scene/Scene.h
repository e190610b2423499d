#pragma once

#include <memory>
#include <vector>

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

 private:
  std::unique_ptr<SceneObject> _root;
};

}  // namespace Engine
