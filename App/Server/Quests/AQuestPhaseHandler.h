#pragma once

#include "App/Common/Events/EventManager.h"
#include "App/Common/Quests/IQuestPhaseHandler.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Server {

// What the phases of all kinds share.
class QuestPhaseHandler : public Common::IQuestPhaseHandler {
 public:
  void SetData(Engine::World& world, Engine::Entity quest) override {
    _world = &world;
    _quest = quest;
  }

  void OnStartPhase(bool) override {}
  void ProcessPhase() override {}
  void OnFinishPhase() override {}

 protected:
  virtual int FullProgress() const = 0;

  // The player sees the points at once. More than the phase asks for do not count, and with the last one most
  // phases are finished.
  void AddPoints(int points);
  void FinishPhase() { AddPoints(FullProgress()); }

  Engine::World& World() const { return *_world; }
  Engine::Entity Quest() const { return _quest; }

  template <class Service>
  Service& Need() const {
    return Common::ServicesOf(*_world).template Need<Service>();
  }

 private:
  virtual bool IsDone() const;

  Engine::World* _world = nullptr;
  Engine::Entity _quest;
};

// Plays the phases that have this design data.
template <class Config>
class AQuestPhaseHandler : public QuestPhaseHandler {
 public:
  using PhaseConfig = Config;
  void SetConfig(const Config& config) { _config = &config; }

 protected:
  const Config& Phase() const { return *_config; }
  int FullProgress() const override { return _config->FullProgress(); }

 private:
  const Config* _config = nullptr;
};

// Plays the phases that have this design data, and in which the player has to do something: each such event
// counts.
template <class Config, class Event>
class AEventBasedQuestPhaseHandler : public AQuestPhaseHandler<Config> {
 public:
  void OnStartPhase(bool) override {
    _subscription = this->template Need<Common::EventManager>().template Subscribe<Event>(
        [this](const Event& event) { OnEvent(event); });
  }

 private:
  virtual void OnEvent(const Event& event) = 0;

  Engine::Subscription _subscription;
};

}  // namespace Varnholt::Server
