#pragma once

#include <deque>
#include <memory>
#include <string>

#include "App/Client/Scenarios/IScenarioPhaseHandler.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {
struct IScenarioPhaseConfig;
struct ScenarioConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// Plays the scenes of the design data, one at a time and phase by phase. Those that are asked for meanwhile
// wait for their turn.
//
// The server knows which scenes have begun. One that the player has left in the middle is not played again:
// at the next start, what it leaves behind is there at once.
class ScenarioManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  using Scenario = std::shared_ptr<const Common::ScenarioConfig>;

  void SetWorld(Engine::World& world) { _world = &world; }

  // Does nothing with a null scenario.
  void RequestRunScenario(Scenario scenario);
  void RequestRunScenario(const std::string& id);
  bool HasActiveScenarios() const { return _actualScenario || !_scenariosQueue.empty(); }
  // Whether the player can only watch, or is about to. Other scenes wait for what he does.
  bool IsShowingSomething() const;

  // To be called once a frame. The scene stands still while the game rests.
  void OnUpdate();
  void TryCompleteStartedScenario();
  // If the running scene allows it, all that comes before its first word is there at once.
  void SkipToFirstWord();

  void Reset() override;

 private:
  void RunScenario(Scenario scenario);
  // Starts the first phase from this index on that can begin. Without any, the scene is over.
  void PlayFrom(size_t index);
  void FinishScenario();
  void ApplyResult(const Common::IScenarioPhaseConfig& phase);

  Engine::World* _world = nullptr;
  Scenario _actualScenario;
  std::unique_ptr<IScenarioPhaseHandler> _currentPhase;
  size_t _phaseIndex = 0;
  std::deque<Scenario> _scenariosQueue;
};

}  // namespace Varnholt::Client
