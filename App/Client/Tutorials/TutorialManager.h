#pragma once

#include <memory>
#include <vector>

#include "App/Client/Tutorials/TutorialScenario.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Client {

// Gives one lesson at a time, in a fixed order, each once in a player's life. A lesson that was left in the
// middle begins anew the next time.
class TutorialManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  using Scenarios = std::vector<std::unique_ptr<TutorialScenario>>;

  TutorialManager();
  explicit TutorialManager(Scenarios scenarios) : _scenarios(std::move(scenarios)) {}

  void SetWorld(Engine::World& world);
  // To be called once a frame.
  void OnUpdate();
  void Reset() override;

 private:
  // Null when there is nothing to learn now.
  TutorialScenario* FindNext();
  void Begin();
  void Stop();
  void SetFinished(TutorialScenario& scenario);

  Scenarios _scenarios;
  Engine::World* _world = nullptr;
  TutorialScenario* _active = nullptr;
  Engine::Routine _lesson;
  Engine::Subscriptions _watched;
};

}  // namespace Varnholt::Client
