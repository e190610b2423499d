#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Plays one phase of a scene. Each start of a phase has a handler of its own.
class IScenarioPhaseHandler {
 public:
  virtual ~IScenarioPhaseHandler() = default;

  // Called before everything else.
  virtual void SetData(Engine::World& world) = 0;
  virtual void OnStartPhase() = 0;
  // Called once a frame until it gives true: the phase is over.
  virtual bool ProcessPhase() = 0;
  virtual void OnFinishPhase() = 0;

  // What the phase comes to is there at once. Called in place of the functions above when the player has left
  // in the middle of the scene, for phases that leave something behind (SceneResult), and when he skips the
  // phase, which may have begun.
  virtual void ApplyPhaseResult() = 0;
};

}  // namespace Varnholt::Client
