#pragma once

#include <functional>
#include <memory>

#include "App/Client/Scenarios/IScenarioPhaseHandler.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

// Plays the phases that have this design data.
template <class Config>
class AScenarioPhaseHandler : public IScenarioPhaseHandler {
 public:
  using PhaseConfig = Config;
  void SetConfig(const Config& config) { _config = &config; }

  void SetData(Engine::World& world) override { _world = &world; }
  void OnStartPhase() override {}
  void OnFinishPhase() override {}
  void ApplyPhaseResult() override {}

 protected:
  const Config& Phase() const { return *_config; }
  Engine::World& World() const { return *_world; }

 private:
  const Config* _config = nullptr;
  Engine::World* _world = nullptr;
};

// What most phases do is a function, which is all that has to be written:
//
//   void GiveToken(Engine::World& world, const GiveToken_ScenarioPhaseConfig& phase);
//   void Fade(Engine::World& world, const Fade_ScenarioPhaseConfig& phase, std::function<void()> finished);
//
//   registry.Register<Act<&GiveToken>, AwaitedAct<&Fade>>();
template <class Config>
using PhaseAct = void (*)(Engine::World&, const Config&);
template <class Config>
using LongPhaseAct = void (*)(Engine::World&, const Config&, std::function<void()>);

template <class Config, PhaseAct<Config> Do>
class ActHandler final : public AScenarioPhaseHandler<Config> {
  bool ProcessPhase() override {
    Do(this->World(), this->Phase());
    return true;
  }
  void ApplyPhaseResult() override { Do(this->World(), this->Phase()); }
};

template <class Config, LongPhaseAct<Config> Begin, PhaseAct<Config> Result>
class LongActHandler final : public AScenarioPhaseHandler<Config> {
  bool ProcessPhase() override {
    if (!_isFinished) {
      _isFinished = std::make_shared<bool>(false);
      // What the phase waits for may end after the handler is gone.
      Begin(this->World(), this->Phase(), [isFinished = _isFinished] { *isFinished = true; });
    }
    return *_isFinished;
  }
  void ApplyPhaseResult() override {
    if constexpr (Result != nullptr) Result(this->World(), this->Phase());
  }

  std::shared_ptr<bool> _isFinished;
};

template <class Config>
Config ConfigOf(PhaseAct<Config>);
template <class Config>
Config ConfigOf(LongPhaseAct<Config>);

// For a phase that is over at once.
template <auto Do>
using Act = ActHandler<decltype(ConfigOf(Do)), Do>;
// For a phase that takes its time. `Result` does at once what such a phase leaves behind.
template <auto Begin, PhaseAct<decltype(ConfigOf(Begin))> Result = nullptr>
using AwaitedAct = LongActHandler<decltype(ConfigOf(Begin)), Begin, Result>;

}  // namespace Varnholt::Client
