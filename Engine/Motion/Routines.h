#pragma once

#include <vector>

#include "Engine/Core/Clock.h"
#include "Engine/Core/Ref.h"
#include "Engine/Motion/Routine.h"

namespace Engine {

// Steps all running routines in order of starting.
class Routines {
 public:
  explicit Routines(const Clock& clock) : _clock(clock) {}
  Routines(const Routines&) = delete;
  Routines& operator=(const Routines&) = delete;
  ~Routines();

  // Without a host, the routine lasts as long as the application.
  Routine Start(SceneObject* host, const Routine& routine);
  void StopThoseOf(const SceneObject& host);

  // One step for each routine that need not wait any longer. What starts meanwhile takes its second step in
  // the next frame.
  void RunFrame() { Step(false); }
  void RunEndOfFrame() { Step(true); }

 private:
  struct Entry {
    std::shared_ptr<Routine::Steps> Steps;
    Ref<SceneObject> Host;
  };

  void Step(bool isEndOfFrame);
  // After a step: notes what the routine waits for now, or logs what has ended it.
  void Settle(Routine::Steps& steps, const SceneObject* host);

  const Clock& _clock;
  std::vector<Entry> _entries;
};

}  // namespace Engine
