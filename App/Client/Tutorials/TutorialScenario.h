#pragma once

#include "App/Common/Components/Quests.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Motion/Routine.h"

namespace Varnholt::Client {

// How far the player has come with a lesson. Null where the map knows no such lesson.
Common::C_TutorialState* FindTutorialState(Engine::World& world, Common::TutorialType tutorial);

// A lesson: fingers point at what the player shall touch until he has done it.
//
//   Routine Tutorial_OpenShop::Play() {
//     TutorialFingerView::ShowFinger("shop_finger_id");
//     co_await Until([] { return Windows().IsOpened<ShopWindow>(); });
//   }
class TutorialScenario {
 public:
  virtual ~TutorialScenario() = default;

  virtual Common::TutorialType TutorialId() const = 0;
  virtual void SetWorld(Engine::World& world) { _world = &world; }

  // Asked in each frame in which no other lesson goes on.
  virtual bool CanStart() = 0;
  // False when the player has found out by himself: the lesson counts as learnt without being shown.
  virtual bool IsActual() { return true; }
  virtual void CompleteLikeNotActual() {}

  virtual Engine::Routine Play() = 0;
  // Subscribes to what makes the lesson begin anew or end early, for as long as it goes on.
  virtual Engine::Subscriptions Watch() { return {}; }

  enum class Turn { None, Restart, PutOff, End };
  // Whether the lesson has to begin anew, wait or end, because of something that it watches. Told once.
  Turn TakeTurn() { return std::exchange(_turn, Turn::None); }

 protected:
  Engine::World& World() const { return *_world; }
  void Restart() { _turn = Turn::Restart; }
  // Gives other lessons their turn until this one can start again.
  void PutOff() { _turn = Turn::PutOff; }
  void End() { _turn = Turn::End; }

 private:
  Engine::World* _world = nullptr;
  Turn _turn = Turn::None;
};

}  // namespace Varnholt::Client
